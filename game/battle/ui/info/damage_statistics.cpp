#include "game/battle/ui/info/damage_statistics.h"

#include "game/battle/camps/battle_camp_base.h"
#include "game/battle/camps/battle_unit_service.h"
#include "game/battle/records/unit_damage_record.h"
#include "game/battle/ui/battle_ui_utils.h"

namespace game {

REGISTER(UIBattleUnitDamageStatistics)
REGISTER(UIBattleUnitDamageStatisticsBoard)

namespace {

struct StatisticsStyle {
    const char* title;
    Color top, bottom, bar;
    int UnitDamageRecord::* amount;
};

// By EStatisticsMode.
const StatisticsStyle statisticsStyles[] = {
    {"2734", Color::Hex(0xFFFFFF), Color::Hex(0xDBBCDC), Color::Hex(0xDBBCDC), &UnitDamageRecord::Total},
    {"2735", Color::Hex(0xD84637), Color::Hex(0xF7B22E), Color::Hex(0xDBBCDC), &UnitDamageRecord::DamageTaken},
    {"2736", Color::Hex(0xDAF055), Color::Hex(0x2CD754), Color::Hex(0xDBBCDC), &UnitDamageRecord::Heal}};

}  // namespace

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
        SetShown(anchors.at(i), true);
        auto& row = AddEntry(statisticsElement, *anchors[i]);
        row.SetUnit(*battleCards[i]);
        row.Set(0, 0);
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
    if (!toggle.IsOn()) return;
    mode = to;
    ShowMode();
    OnUpdate();
}

void UIBattleUnitDamageStatisticsBoard::ShowMode() {
    auto& style = statisticsStyles[int(mode)];
    modeText->SetText(Game::GetMessage(style.title));
    for (auto& [id, row] : statisticsDics) row->SetColor(style.top, style.bottom, style.bar);
}

int UIBattleUnitDamageStatisticsBoard::PerSecond(const UnitDamageRecord& record) const {
    int seconds = record.TotalSurvieTime();
    return seconds < 1 ? 0 : record.*statisticsStyles[int(mode)].amount / seconds;
}

void UIBattleUnitDamageStatisticsBoard::OnUpdate() {
    auto& records = *Game::BattleUnitManager->PlayerCamp()->UnitDamageRecords();
    std::int64_t sum = 0;  // includes units without a row, such as summoned ones
    for (auto& [id, record] : records) sum += PerSecond(*record);
    for (auto& [id, record] : records) {
        int value = PerSecond(*record);
        if (auto* row = statisticsDics.Find(record->Id)) (*row)->Set(value, Percentage(value, sum));
    }
}

}  // namespace game
