#include "game/ui/common/items/amount_layouts.h"
#include "game/ui/shop/mall/ui_mart.h"

namespace game {

REGISTER(AmountLayoutBase)
REGISTER(ItemLayout)
REGISTER(ItemRequireLayout)
REGISTER(DiamondLayout)
REGISTER(DiamondRequireLayout)
REGISTER(CombatPowerLayout)

namespace {

constexpr auto allDiamonds = "ic_item_106";

PlayerItemInventory& Inventory() { return *Game::PlayerData()->items; }

}  // namespace

void AmountLayoutBase::Awake() {
    Game::EventManager().AddEventHandler(EPlayerDataEvent::UpdateItem, {this, &AmountLayoutBase::OnUpdateItem},
                                         CacheMethod::CacheUntilSceneExit);
}

void AmountLayoutBase::OnDestroy() {
    if (auto* events = Engine::GetService<IEventManager>())
        events->RemoveHandler(EPlayerDataEvent::UpdateItem, {this, &AmountLayoutBase::OnUpdateItem});
}

void AmountLayoutBase::OnUpdateItem(const EventArguments& arguments) {
    auto* changed = arguments.Get<std::vector<Shared<PlayerItemData>>>(0);
    if (!changed || std::ranges::any_of(*changed, [&](auto& item) { return Follows(item->itemId); })) RefreshCount();
}

void AmountLayoutBase::SetBigNumberFormat(bool on) {
    bigNumberFormat = on;
    RefreshCount();
}

void AmountLayoutBase::Show(std::int64_t amount, std::optional<std::int64_t> other, ETextColor color) {
    auto text = [&](std::int64_t number) {
        return bigNumberFormat ? GeneralUtilities::ToBigNumberString(number) : ToText(number);
    };
    count->Label().SetMarkup(true);
    count->SetText(other ? text(amount) + "/" + text(*other) : text(amount));
    count->SetTextColor(color);
}

bool AmountLayoutBase::ShowRequirement(std::int64_t amount, int required, ETextColor normal, ETextColor shortage) {
    bool enough = required < 1 || amount >= required;
    Show(amount, required < 1 ? std::nullopt : std::optional<std::int64_t>(required), enough ? normal : shortage);
    return enough;
}

void ItemLayout::Set(int id) {
    itemId = id;
    Refresh();
}

void ItemLayout::Refresh() {
    if (itemId <= 0) return;
    icon->Set(itemId);
    RefreshCount();
}

void ItemLayout::RefreshCount() {
    if (!count || itemId <= 0) return;
    auto amount = Inventory().GetItemAmount(itemId), limit = GameTable::ItemData(itemId)->LimitAmount();
    Show(amount, showLimitAmount ? std::optional(limit) : std::nullopt, amount >= limit ? ETextColor::Red : baseColor);
}

void ItemRequireLayout::Set(int id, int required) {
    itemId = id;
    requireCount = required;
    Refresh();
}

void ItemRequireLayout::Refresh() {
    if (itemId <= 0) return;
    icon->Set(itemId);
    RefreshCount();
}

void ItemRequireLayout::RefreshCount() {
    if (count && itemId > 0)
        IsEnough = ShowRequirement(Inventory().GetItemAmount(itemId), requireCount, normalColor, shortageColor);
}

void DiamondLayout::Awake() {
    AmountLayoutBase::Awake();
    if (infoButton)
        infoButton->OnClick += [] {
            Game::UIManager().GetUICanvas<UICanvasBase>("ui_diamond_detail", [](UICanvasBase& details) { details.Open(); });
        };
    if (addButton)
        addButton->OnClick += [] { WithScreen<UIMart>([](UIMart& mart) { mart.OpenMall(UIMart::MallType::Deposit); }); };
}

void DiamondLayout::SetDiamondMode(DiamondMode to) {
    mode = to;
    if (mode == DiamondMode::DiamondAll) icon->Set(allDiamonds);
    else icon->Set(mode == DiamondMode::DiamondFree ? Currency::FreeDiamond : Currency::Diamond);
    RefreshCount();
}

void DiamondLayout::Set(int required) {
    requireCount = required;
    RefreshCount();
}

void DiamondLayout::RefreshCount() {
    if (!count) return;
    auto amount = mode == DiamondMode::DiamondFree   ? Inventory().DiamondFree()
                  : mode == DiamondMode::DiamondPaid ? Inventory().Diamond()
                                                     : Inventory().DiamondAll();
    if (requireCount >= 1) {
        ShowRequirement(amount, requireCount, ETextColor::White, ETextColor::Red);
        return;
    }
    auto limit = std::int64_t(GameTable::ItemData(Currency::Diamond)->Limit) + GameTable::ItemData(Currency::FreeDiamond)->Limit;
    Show(amount, std::nullopt, amount >= limit ? ETextColor::Red : ETextColor::White);
}

void DiamondRequireLayout::Start() {
    icon->Set(allDiamonds);
    RefreshCount();
}

void DiamondRequireLayout::Set(int required) {
    requireCount = required;
    RefreshCount();
}

void DiamondRequireLayout::RefreshCount() {
    if (count) ShowRequirement(Inventory().DiamondAll(), requireCount, normalColor, shortageColor);
}

void CombatPowerLayout::Awake() {
    Game::EventManager().AddEventHandler(EPlayerDataEvent::UpdateCombatPower, {this, &CombatPowerLayout::Refresh},
                                         CacheMethod::CacheUntilSceneExit);
}

void CombatPowerLayout::OnDestroy() {
    if (auto* events = Engine::GetService<IEventManager>())
        events->RemoveHandler(EPlayerDataEvent::UpdateCombatPower, {this, &CombatPowerLayout::Refresh});
}

void CombatPowerLayout::Refresh() { cpText->SetText(GeneralUtilities::ToAmountString(Game::PlayerData()->cards->corpsScore)); }

}  // namespace game
