// The full-screen reveal of a hero whom the player has just obtained.
#pragma once
#include "game/ui/common/models/hero_cg.h"
#include "game/ui/common/models/ui_battle_unit_model.h"
#include "game/ui/common/widgets.h"
#include "game/ui/heroes/forward.h"
#include "game/ui/screen.h"

namespace game {

// Always shows the model as owned.
class UnitModelGacha : public UIBattleUnitModel {
    COMPONENT(UnitModelGacha, UIBattleUnitModel)
    FIELDS()

public:
    using UIBattleUnitModel::Set;
    void Set(const HeroModelData& data, bool isSummoned, Action<> onFinish) override;
};

// Run Prepare and then StartGetHeroPerform, both through Run, so that EndPerform can stop them.
class LayoutGetHero : public Component {
    COMPONENT(LayoutGetHero, Component)
    FIELDS(animatorGetHero, layoutGetHero, textGetheroName, textGetheroDes, imageTypeicon, spImage, imageStarIcon, imageQuality,
           textGetheroNew, textGetheroPlus, e80054_01_1, spineModel, bgLeftEffects, bgRightEffects, e80451Root, e80451,
           e80454Root, e80454, e80854, e80864, cpValue, hpValue, attackValue, unitModelGacha)
    METHODS(PerformBtnOnClick)

public:
    using UnitRow = Shared<const BattleUnitData>;

    RoutineHandle Run(Routine step) {
        return StartRoutine(this, "reveal", IfRunning::Replace, StopWhen::Destroyed, std::move(step));
    }
    // Ends when the art and the model are loaded. `plus` is the plus level that a duplicate has just reached, or 0.
    Routine Prepare(std::string cardUid, UnitRow data, bool isNew, int plus, Action<> onEnd);
    Routine StartGetHeroPerform();  // ends when the player has tapped past the reveal
    void EndPerform();              // without the callback
    void PerformBtnOnClick() { isNext = true; }

private:
    struct Rise {
        int before = 0, after = 0;
    };

    void ShowUnit(const BattleUnitData& unit, bool isNew, int plus);
    void CaculateStats(const std::string& uid, const UnitRow& unitData, int plus);  // i.e. calculate
    Routine StartLoadCg(std::string spineKey, std::string cgKey);
    Routine InitUnitModelGacha(UnitRow data);
    void HidePanel();

    Ref<Animator> animatorGetHero;
    Ref<Object> layoutGetHero, spImage;
    Ref<Object> e80451Root, e80454Root, e80854, e80864;  // effects that the reveal animation activates
    Ref<NorvaneText> textGetheroName, textGetheroDes, textGetheroNew, textGetheroPlus;
    Ref<Image> imageTypeicon, imageQuality, e80054_01_1;
    std::vector<Ref<Image>> imageStarIcon;
    Ref<UISpineModel> spineModel;
    std::vector<Ref<Object>> bgLeftEffects, bgRightEffects;  // by quality
    std::vector<Ref<Object>> e80451, e80454;                 // the sparkles and the glow of each star
    Ref<HeroUpgradeValuePopup> cpValue, hpValue, attackValue;
    Ref<UnitModelGacha> unitModelGacha;

    bool isNext = false, showStatUp = false;
    Action<> onPerformEnd;
    std::string voiceKey;
    Rise unitCombat, unitHp, unitAtk;
};

// One reveal outside the summon screens: call Init, then Open. The screen closes itself.
class UIGetHero : public UIPopupBase {
    COMPONENT(UIGetHero, UIPopupBase)
    FIELDS(layoutGetHero, layoutTransfer, transferItemIcon, transferHintText)

public:
    static constexpr const char* AssetName = "ui_gethero";
    using ItemList = std::vector<std::pair<int, int>>;  // item id and quantity

    // Presents the items together and then each hero. Ends when the last window has closed.
    static Routine PerformGet(std::vector<GachaRewardUIData> datas);

    // itemList holds what a duplicate was converted into.
    void Init(std::string uid, int id, bool isNew, ItemList itemList, int plus);
    void SetItem(const ItemList& itemList);
    void Open(Action<> closed = {}) override;
    void Close() override;

private:
    Routine Perform();

    Ref<LayoutGetHero> layoutGetHero;
    Ref<RectTransform> layoutTransfer;
    Ref<Image> transferItemIcon;
    Ref<NorvaneText> transferHintText;
    RoutineHandle preparing;
    bool hasHero = false;
};

}  // namespace game
