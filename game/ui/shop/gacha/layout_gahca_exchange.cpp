#include "game/ui/shop/gacha/layout_gahca_exchange.h"

#include "game/ui/shop/gacha/ui_get_hero.h"

namespace game {

REGISTER(LayoutGahcaExchange)

void LayoutGahcaExchange::Set(GachaPool pool) {
    auto item = GameTable::ItemData(pool->chooseItemId);
    if (item->Info03 < 1) {
        LogError(Format("兌換道具: {0} 比率數值錯誤: {1}", item->Index, item->Info03));  // wrong exchange rate
        return;
    }
    if (gachaData && gachaData->id == pool->id) return;
    exchangeItem = item;
    gachaData = std::move(pool);
    Refresh();
}

void LayoutGahcaExchange::Show(Action<> closed) {
    onClosed = std::move(closed);
    Refresh();
    GetObject().SetActive(true);
}

void LayoutGahcaExchange::Close() {
    GetObject().SetActive(false);
    onClosed();
}

void LayoutGahcaExchange::Refresh() {
    exchangeDesText->SetText(Game::GetMessage(std::to_string(gachaData->chooseMessageId)));
    itemExchange->Set(exchangeItem->Index);
    exchangeCardIdHash.clear();
    exchangeItemIdHash.clear();
    ShowChoice(0);
    ClearEntries(*contentRoot);
    for (auto& reward : gachaData->chooseReward)
        AddEntry(badgeGachaRef, *contentRoot).Set(reward, {this, &LayoutGahcaExchange::OnValueChangeChoose});
}

void LayoutGahcaExchange::OnValueChangeChoose(bool isSelect, const ChooseData& data) {
    auto& chosen = data.rewardType == itemRewardType ? exchangeItemIdHash : exchangeCardIdHash;
    if (isSelect) chosen.insert(data.rewardId);
    else chosen.erase(data.rewardId);
    ShowChoice(int(exchangeCardIdHash.size() + exchangeItemIdHash.size()));
}

void LayoutGahcaExchange::ShowChoice(int chosen) {
    auto held = HeldAmount(exchangeItem->Index), picks = held / exchangeItem->Info03;
    bool isAffordable = picks >= chosen;
    exchangeCountText->SetText(Game::GetMessage("402", chosen, picks));
    exchangeCountText->SetTextColor(isAffordable ? ETextColor::Black : ETextColor::Red);
    exchangeRequireText->SetText(Format("{0}/{1}", held, std::int64_t(chosen) * exchangeItem->Info03));
    exchangeRequireText->SetTextColor(isAffordable ? ETextColor::White : ETextColor::Red);
    exchangeButton->SetInteractable(chosen > 0 && isAffordable);
}

void LayoutGahcaExchange::OnButtonClickExchange() {
    // "Exchange for the chosen rewards?"
    Game::ShowMessageBox("407", Action<>(this, &LayoutGahcaExchange::SendExchange), Action<>([] {}));
}

void LayoutGahcaExchange::SendExchange() {
    auto& items = Game::PlayerData()->items->itemList;
    auto stack = std::ranges::find_if(items, [this](auto& item) { return item->itemId == exchangeItem->Index; });
    USummonHero request;
    request.ItemUid(stack == items.end() ? "" : (*stack)->uid);
    request.GachaId(gachaData->id);
    request.CardList({exchangeCardIdHash.begin(), exchangeCardIdHash.end()});
    request.ItemList({exchangeItemIdHash.begin(), exchangeItemIdHash.end()});
    ServerAPI::RequestSummonHero(request, {this, &LayoutGahcaExchange::OnResponse});
}

void LayoutGahcaExchange::OnResponse(DSummonHero& response) {
    if (response.Succeeded()) {
        auto present = [this, rewards = response.RewardUi] {
            StartRoutine(this, "present", IfRunning::Queue, StopWhen::Destroyed, UIGetHero::PerformGet(rewards));
        };
        Game::UIManager().GetUICanvas<UIGetHero>(UIGetHero::AssetName, {this, present});
        Game::PromptGachaExchange.AddOrUpdateNode(gachaData->id);
    }
    Refresh();
    Close();
}

}  // namespace game
