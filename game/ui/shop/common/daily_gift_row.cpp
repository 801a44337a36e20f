#include "game/ui/shop/common/daily_gift_row.h"

namespace game {

REGISTER(DailyGiftRow)

DailyRewardRows DaysOfRewardGroup(int group) {
    auto* found = GameTable::DailyReward->DataGroupMap.Find(group);
    auto days = found ? *found : DailyRewardRows();
    SortBy(days, &DailyRewardData::Day);
    return days;
}

void FillGiftSlots(const std::vector<Ref<ItemReward>>& slots, std::span<const ItemCount> gifts, bool isReceived) {
    for (std::size_t i = 0; i < slots.size(); ++i) {
        bool isUsed = i < gifts.size() && ItemReward::IsKnown(gifts[i].id);
        SetShown(slots[i], isUsed);
        if (!isUsed) continue;
        auto [id, count] = gifts[i];
        slots[i]->Init(id, count);
        slots[i]->SetCheckerActive(isReceived);
        auto& item = *GameTable::ItemData(id);
        if (item.Limit > 0 && HeldAmount(id) >= item.Limit) slots[i]->MarkAsExceedLimit();
    }
}

void DailyGiftRow::Fill(std::string_view dayFormat, const DailyRewardData& data, bool isGet) {
    day->SetText(Format(dayFormat, data.Day));
    FillGiftSlots(rewards, data.Rewards, isGet);
}

void DailyGiftRow::SetCheck() {
    for (auto& slot : rewards) slot->SetCheckerActive(true);
    DestroyEffects();
}

void DailyGiftRow::SetReceiveEfx() {
    DestroyEffects();
    for (auto& slot : rewards) receiveEfxs.emplace_back(&AddEntry(receiveEfxRef, *slot))->Play();
}

void DailyGiftRow::DestroyEffects() {
    for (auto& effect : std::exchange(receiveEfxs, {}))
        if (effect) effect->GetObject().Destroy();
}

}  // namespace game
