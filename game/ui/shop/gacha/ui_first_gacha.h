// The summon of a player who has no character yet. It draws on the client, as often as the player likes, and sends no command.
#pragma once
#include "game/ui/shop/gacha/ui_gacha.h"

namespace game {

class UIFirstGacha : public UIGacha {
    COMPONENT(UIFirstGacha, UIGacha)
    FIELDS()

public:
    static constexpr const char* AssetName = "ui_first_gacha";
    using UnitIds = std::vector<int>;

    void Open(Action<> closed = {}) override;
    // onChosen runs once: with the draw that the player confirms, or with an empty list if the screen closes without one.
    void OpenToChoose(Action<const UnitIds&> onChosen);
    void Close() override;

    // One special unit by weight, then one hero each of the orders 1 to 3 from other groups.
    static UnitIds Draw(const std::vector<ShowData>& special, const std::vector<ShowData>& heroes, Random& random);

    void OnClickBtnSummon(int count) override;
    void OnClickBtnResultOk() override;
    void OnClickBtnInfo() override;
    void OnClickBtnProbility() override;

protected:
    void Awake() override;
    bool IsNewCard(int) const override { return true; }
    EGachaItemQuality QualityOf(const GachaRewardUIData& result) const override;
    Routine ShowResultHints(Summon) override { co_return; }
    void AfterSummon() override {}

private:
    void SetupFirstGachaContent(DNewbieList& lists);
    bool CheckHasLists() const;

    Action<const UnitIds&> onChosen;
    std::vector<ShowData> ListGachaHero, listSpecialGacha;  // both empty until the lists arrive
    std::vector<ShowData> listShowDataOther;                // the part of every result that is not drawn
    UnitIds currentGachaListBattleUnitId;
    int tutorialId = -1;
};

}  // namespace game
