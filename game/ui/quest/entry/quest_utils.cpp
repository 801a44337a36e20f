/*
 * Gathers stateless helpers: lookups in the player's data and the game tables, texts and message
 * boxes that offer purchases, the purchase request for entries, and the copy shown during a drag.
 * Lookups read the player data anew on each call, so they reflect its current state. TicketOffer
 * and DungeonOffer only build text; BuyCount sends the request. In a drag, CreateDragCopy makes
 * the object that FollowPointer then moves.
 */
#include "game/ui/quest/entry/quest_utils.h"

#include "game/ui/shop/mall/ui_mart.h"

namespace game {

bool QuestUtils::IsCardCooldown(EDeckType deck, int questGroup, const std::string& uid) {
    auto& player = *Game::PlayerData();
    // The player's competition records may be null, which counts as no cooldown. Only the world
    // boss lookup uses questGroup.
    if (EDeckTypeExtension::IsWorldBoss(deck)) return player.worldboss && player.worldboss->IsCardCooldown(questGroup, uid);
    if (deck == EDeckType::WorldWar_Attack) return player.worldwar && player.worldwar->IsCardCooldown(uid);
    return deck == EDeckType::ClanBoss && player.clan && player.clan->boss && player.clan->boss->IsCardCooldown(uid);
}

QuestStars QuestUtils::StarsOf(const OrderedMap<int, QuestStars>& records, int questId) {
    auto* stars = records.Find(questId);
    return stars ? *stars : QuestStars{false, false, false};
}

std::string QuestUtils::HexOf(ETextColor color) { return EnumUtils::Attribute<TextColorAttribute>(color)->GetHexString(); }

void QuestUtils::OpenMartUI() {
    WithScreen<UIMart>([](UIMart& mart) { mart.OpenMall(UIMart::MallType::Diamond); });
}

void QuestUtils::OfferMart(const char* shortageId) {
    MessageBoxTable box(shortageId, &QuestUtils::OpenMartUI, [] {});
    box.ConfirmBtnMessage = Game::GetMessage("first_package_go");  // "Go to the shop"
    Game::ShowMessageBox(box);
}

void QuestUtils::OfferEnergy() { OfferMart("2403"); }  // "You do not have enough energy"

int QuestUtils::ToCount(double parameter) { return ToInt(std::isinf(parameter) ? -std::abs(parameter) : parameter); }

// A type without a record counts as 0.
int QuestUtils::BoughtCount(EQuestType type) {
    auto* bought = Game::PlayerData()->purchase->questMap.Find(type);
    return bought ? *bought : 0;
}

// The first purchase has its own price and later ones share the second: for Collab, 0 purchases
// reads COLLAB_COUNT_BUY_1, while 1 or 5 reads COLLAB_COUNT_BUY_2. The row must exist, since the
// result is dereferenced.
const ChargeData& QuestUtils::TicketCharge(EQuestType type, int purchasesMade) {
    auto* kind = type == EQuestType::Collab ? "COLLAB" : "MAINQUEST";
    return *GameTable::ChargeData(Format("{0}_COUNT_BUY_{1}", kind, purchasesMade < 1 ? 1 : 2));
}

std::string QuestUtils::TicketOffer(EQuestType type, const ChargeData& price, const std::string& currencyName, int entries) {
    constexpr auto buyStoryEntries = "3707", buyCollabEntries = "3708";
    return Game::GetMessage(type == EQuestType::Collab ? buyCollabEntries : buyStoryEntries, price.value, currencyName,
                            Game::PlayerData()->items->GetItemAmount(price.Type), entries);
}

std::string QuestUtils::DungeonOffer(int boughtCount, int buyLimit) {
    constexpr auto buyDungeonEntry = "2613";
    auto& items = *Game::PlayerData()->items;
    // The message gets the entries still for sale before the limit: 1 bought of 3 gives 2 and 3.
    // The argument order has to match the placeholders in the text.
    return Game::GetMessage(buyDungeonEntry, GameTable::ChargeData("CHALLENGE_CHARGE")->value, buyLimit - boughtCount, buyLimit,
                            items.Diamond(), items.DiamondFree());
}

void QuestUtils::BuyCount(EQuestType type, int count, Action<DBuyCount&> onResponse) {
    UBuyCount command;
    command.QuestType(type);
    command.Count(count);
    ServerAPI::RequestBuyCount(command, std::move(onResponse));
}

Object& QuestUtils::CreateDragCopy(const Object& view, Object& parent) {
    constexpr int aboveScreen = 99;
    auto& copy = Instantiate(view, &parent);
    copy.GetTransform().SetPosition(view.GetTransform().Position());
    // Otherwise the copy under the pointer would catch the raycasts meant for the drop target.
    copy.GetOrAdd<CanvasGroup>().SetBlocksRaycasts(false);
    auto* top = Game::UIManager().GetLastUICanvas();
    auto& canvas = copy.GetOrAdd<CanvasLayer>();
    // A nested canvas ignores its own sorting order unless overriding is switched on.
    canvas.SetOverrideSorting(true);
    // A top canvas at order 200 puts the copy at 299; without one it gets 99.
    canvas.SetSortingOrder((top ? top->InitialOrderInLayer() : 0) + aboveScreen);
    return copy;
}

void QuestUtils::FollowPointer(Object& copy, const PointerEvent& e) {
    UIUtils::ProjectorFromScreenPosition(*copy.GetTransform().AsRect(), e.position, Game::UIManager().UICamera());
}

}  // namespace game
