/*
 * Builds one row for each battle card and keeps the rows' figures up to date. Init creates the
 * rows and files them by card id. Each update then reads the player camp's damage records, turns
 * them into rates per second and gives every matching row its rate and its share of the sum. The
 * current mode picks the figure, the heading and the colours, so a switch of mode repaints the
 * rows and refreshes their numbers in one go.
 */
#include "game/battle/ui/info/damage_statistics.h"

#include "game/battle/camps/battle_camp_base.h"
#include "game/battle/camps/battle_unit_service.h"
#include "game/battle/records/unit_damage_record.h"
#include "game/battle/ui/battle_ui_utils.h"

namespace game {

REGISTER(UIBattleUnitDamageStatistics)
REGISTER(UIBattleUnitDamageStatisticsBoard)

void UIBattleUnitDamageStatistics::SetUnit(const PlayerCardData& card) {
    portrait->SetSprite(Game::GetHeadIcon("head_pic_" + card.UnitData()->UnitResPrefix));
}

void UIBattleUnitDamageStatistics::Set(int value, int percentage) {
    valueText->SetText(ToText(value));
    percentageText->SetText(ToText(value < 1 ? 0 : percentage));
    slider->SetValue(float(percentage));
}

void UIBattleUnitDamageStatistics::SetColor(Color top, Color bottom, Color barColor) {
    SetVerticalGradient(percentageText->Label(), top, bottom);
    SetVerticalGradient(percentageMarkText->Label(), top, bottom);
    slider->barImage->SetColor(barColor);
}

void UIBattleUnitDamageStatisticsBoard::Init(const std::vector<Shared<PlayerCardData>>& battleCards) {
    ShowBoard(false);
    for (std::size_t i = 0; i < battleCards.size(); ++i) {
        // There must be an anchor for each card. The checked access here also covers the unchecked
        // one below.
        SetShown(anchors.at(i), true);
        auto& row = AddEntry(statisticsElement, *anchors[i]);
        row.SetUnit(*battleCards[i]);
        row.Set(0, 0);
        // The key has to equal the Id of the unit's damage record, since OnUpdate finds the row by
        // it.
        statisticsDics[battleCards[i]->cardId] = &row;
    }
    ShowMode();
}

void UIBattleUnitDamageStatisticsBoard::SetBoardActive(NorvaneToggle& toggle) { ShowBoard(toggle.IsOn()); }

void UIBattleUnitDamageStatisticsBoard::ShowBoard(bool shown) {
    boardCanvasGroup->SetAlpha(shown ? 1 : 0);
    SetShown(boardCanvasGroup, shown);  // so that its toggles take no touches
}

void UIBattleUnitDamageStatisticsBoard::SwitchMode(const NorvaneToggle& toggle, EStatisticsMode to) {
    // The toggle that goes off is ignored, so the board changes just for the one that goes on.
    if (!toggle.IsOn()) return;
    mode = to;
    ShowMode();
    // ShowMode changes the heading and colours but not the numbers, which would otherwise stay
    // those of the old mode until the next update.
    OnUpdate();
}

void UIBattleUnitDamageStatisticsBoard::ShowMode() {
    using enum EStatisticsMode;
    // "Damage taken per second", "Healing per second", "Damage per second"
    modeText->SetText(Game::GetMessage(mode == Taken ? "2735" : mode == Heal ? "2736" : "2734"));
    for (auto& [id, row] : statisticsDics) {
        if (mode == Taken) row->SetColor(takenDamageColorTop, takenDamageColorBottom, takenDamageColorBar);
        else if (mode == Heal) row->SetColor(healColorTop, healColorBottom, healColorBar);
        else row->SetColor(damageColorTop, damageColorBottom, damageColorBar);
    }
}

int UIBattleUnitDamageStatisticsBoard::PerSecond(const UnitDamageRecord& record) const {
    using enum EStatisticsMode;
    int seconds = record.TotalSurvieTime();
    int amount = mode == Taken ? record.DamageTaken : mode == Heal ? record.Heal : record.Total;
    // Whole-number division: 950 damage in 4 seconds gives 237. A life under one second gives 0,
    // which also avoids dividing by zero.
    return seconds < 1 ? 0 : amount / seconds;
}

void UIBattleUnitDamageStatisticsBoard::OnUpdate() {
    auto& records = *Game::BattleUnitManager->PlayerCamp()->UnitDamageRecords();
    std::int64_t sum = 0;  // includes units without a row, such as summoned ones
    for (auto& [id, record] : records) sum += PerSecond(*record);
    // The shares need the complete sum, hence a second pass. With rates of 300 and 100 and a unit
    // without a row at 100, the rows show 60 and 20 percent.
    for (auto& [id, record] : records) {
        int value = PerSecond(*record);
        if (auto* row = statisticsDics.Find(record->Id)) (*row)->Set(value, Percentage(value, sum));
    }
}

}  // namespace game
