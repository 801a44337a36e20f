// The parts that the patrol screen and its hero window share: a hero slot and the banners.
#pragma once
#include "game/ui/common/widgets.h"
#include "game/ui/screen.h"

namespace game {

// The player's current record of a patrol slot, or null. Responses replace these records, so screens keep the index.
Shared<PlayerPatrolData> FindPatrol(int index);

struct PatrolBannerSprite {
    int ItemId = 0;
    SpritePtr BannerSprite;
    FIELDS(ItemId, BannerSprite)
};

// The banner of each item that a patrol can produce.
class PatrolBannerGroup : public Component {
    COMPONENT(PatrolBannerGroup, Component)
    FIELDS(patrolBannerSprites)

public:
    SpritePtr GetBannerSprite(int itemId) const;  // null if the item has no banner

private:
    std::vector<PatrolBannerSprite> patrolBannerSprites;
};

// One hero position of a patrol: a hero's badge, or empty.
class PatrolHero : public Component {
    COMPONENT(PatrolHero, Component)
    FIELDS(patrolHeroBadge, noHeroObj, heroBtn)

public:
    void Set(EPatrolState curState, std::string cardUid);  // an empty uid shows an empty position
    void SetHeroButtonEvent(Action<const std::string&> onButtonClicked);

private:
    Ref<UIBadgeCardSimple> patrolHeroBadge;
    Ref<Object> noHeroObj;
    Ref<NorvaneButton> heroBtn;  // optional
    std::string uid;

public:
    // Unused interface (docs/architecture.md)
    const std::string& Uid() const { return uid; }
};

}  // namespace game
