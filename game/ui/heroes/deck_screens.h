// Where a deck's cards are chosen, and what its heroes take along. For now these screens keep what they are told, and can be
// closed.
#pragma once
#include "framework/ui/ui_canvas_base.h"
#include "game/common.h"
#include "game/tables/enums/units.h"

namespace game {

struct HeroData;

class UICardDeckEditor : public UICanvasBase {
    COMPONENT(UICardDeckEditor, UICanvasBase)
    FIELDS()

public:
    static constexpr const char *AssetName = "ui_deck_editor", *BossAssetName = "ui_deck_editor_worldBoss";
    void Init(std::string key, int level, EWeapon banned) {
        deckKey = std::move(key);
        fixedLevel = level;
        bannedType = banned;
    }

    std::string deckKey;
    int fixedLevel = 0;
    EWeapon bannedType{};
    Action<int> onSwitchDeck;  // by the deck's place among those that are offered
};

class UIHeroWingman : public UICanvasBase {
    COMPONENT(UIHeroWingman, UICanvasBase)
    FIELDS()

public:
    static constexpr const char* AssetName = "ui_hero_wingman";
    std::shared_ptr<HeroData> heroData;
};

class HeroBag : public UICanvasBase {
    COMPONENT(HeroBag, UICanvasBase)
    FIELDS()

public:
    static constexpr const char* AssetName = "ui_hero_bag";
    std::shared_ptr<HeroData> heroData;
};

}  // namespace game
