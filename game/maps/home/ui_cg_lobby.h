// The hero on the home screen, and the small window in which the player chooses the hero and a daily random costume.
#pragma once
#include "game/ui/common/forward.h"
#include "game/ui/screen.h"

namespace game {

class UICGLobby : public Component {
    COMPONENT(UICGLobby, Component)
    FIELDS(cgSpine, cgImage, hideUIButton, emptyButton, cgSetButton, cgSetContain, cgSetCloseButton, scroll, heroToggleGroup,
           heroToggleModule, heroBtnDisableModule, randomCostumeToggle, normalBg, alterBgImage, alterBgVfx)

public:
    static constexpr int RANDOM_COSTUME_ID_DEFAULT = -1;

    void Init(Action<bool> onSet, Action<bool> onHide);
    void OnShow();
    void SetUIHide(bool hide);
    bool GoBack();  // from the settings, or to the hidden interface; false if there is nothing to leave

    bool showCGLobby = true;

protected:
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void BuildZoom();
    void ShowHero();
    void DrawCostumeOfToday();
    void SetNextCheckTime();
    void ClearRandomCostume();
    void ApplyCostume(int id);
    void ShowFigure(const std::string& cgName, const std::string& spineName);
    void ShowBackground(const std::string& bgName, const std::string& vfxName);
    void SetBackground(const SpritePtr& sprite);
    // Loads a sprite for the current choice; it is dropped if the choice changes in the meantime.
    template <class F> void LoadSprite(const std::string& name, F use);
    void OpenSettings();
    void CloseSettings();
    void AddHeroToggle(const LegionSymbolData& symbol, const BattleUnitData& hero);
    void AddMissingHero(const LegionSymbolData& symbol, const BattleUnitData& hero);
    void ChooseHero(int groupId);
    void OnUpdateHeroCostume(const EventArguments& arguments);

    Ref<UISpineModel> cgSpine;
    Ref<Image> cgImage, alterBgImage;
    Ref<NorvaneEmptyButton> hideUIButton, emptyButton;
    Ref<NorvaneButton> cgSetButton, cgSetCloseButton, heroBtnDisableModule;
    Ref<Object> cgSetContain, normalBg, alterBgVfx;
    Ref<ScrollView> scroll;
    Ref<NorvaneToggleGroup> heroToggleGroup;
    Ref<NorvaneToggle> heroToggleModule, randomCostumeToggle;

    Action<bool> onSetCGLobby, onSetUIHide;
    int heroGroupId = 0, costumeId = 0;
    bool randomCostume = false, hideUI = false;
    std::int64_t randomCostumeTime = 0;  // of the next draw
    int randomCostumeId = RANDOM_COSTUME_ID_DEFAULT;
    int choice = 0;  // incremented whenever the hero or the costume changes
    Ref<Object> heroBgVfx;
    Sequence cgSeq;

public:
    // Unused interface (docs/architecture.md)
    void SetShow(bool show, bool playVoice);
};

}  // namespace game
