// One kind of soldier: its traits, stats and skills beside its model.
#pragma once

#include "game/ui/heroes/common/unit_display.h"

namespace game {

// A screen that keeps its list and position between calls: showIndex is the position in showList,
// and -1 means that no soldier is shown.
class UITroopInfo : public UICanvasBase {
    COMPONENT(UITroopInfo, UICanvasBase)
    FIELDS(exitBtn, previousTroopBtn, nextTroopBtn, characterBg, unitModelRef, modelCtrler, starLayout, qualityBannerImage,
           nameText, traits, stats, cityText, descriptionText, cityIcon, cityIconSprites, skillItem, skillScroll, lockPanel)

public:
    static constexpr const char* AssetName = "ui_troop_info";
    using Troops = std::vector<Shared<TroopData>>;

    void Set(Shared<Troops> list);
    using UICanvasBase::Open;
    // Declaring this overload would hide the inherited ones, hence the using line above.
    void Open(int index);

protected:
    void Awake() override;
    // After this, Set merely stores a new list and draws nothing until the next Open(index).
    void OnDisable() override { showIndex = -1; }

private:
    // From the first soldier this passes -1, and OnRight passes the list size from the last, so
    // both rely on Wrapped to return a valid index.
    void OnLeft() { Show(heroes::Wrapped(showIndex - 1, showList->size())); }
    void OnRight() { Show(heroes::Wrapped(showIndex + 1, showList->size())); }
    void Show(int index);
    void SetTroop(Shared<TroopData> troopData);
    void CloseUI();
    void HideUnitModel();

    Ref<NorvaneButton> exitBtn, previousTroopBtn, nextTroopBtn;
    Ref<HeroCharacterBg> characterBg;
    Ref<UIBattleUnitModel> unitModelRef;
    Ref<ModelDragArea> modelCtrler;
    Ref<StarLayout> starLayout;
    Ref<Image> qualityBannerImage, cityIcon;
    Ref<NorvaneText> nameText, cityText, descriptionText;
    UnitTraits traits;
    UnitStatTexts stats;
    std::vector<SpritePtr> cityIconSprites;  // by ECity, from Lancelot
    Ref<WingmanSkillItem> skillItem;
    Ref<ScrollView> skillScroll;
    Ref<Object> lockPanel;

    // Instantiated from unitModelRef by the first SetTroop; null until then.
    Ref<UIBattleUnitModel> unitModelCloneObj;
    Shared<TroopData> curTroopData;
    std::set<int> ownedIdxs;
    Shared<Troops> showList;
    int showIndex = -1;
};

}  // namespace game
