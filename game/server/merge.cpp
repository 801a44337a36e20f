#include "game/server/merge.h"

#include "game/player/records/belongings/player_item_inventory.h"
#include "game/player/records/belongings/player_mailbox.h"
#include "game/player/records/cards/player_card_inventory.h"
#include "game/player/records/progress/player_records.h"
#include "game/player/records/server_general_data.h"
#include "game/server/records/rank_data.h"
#include "game/shell/game.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"

namespace game::merge {

void ReportMissing(const rt::Type& record) {
    LogWarning(std::string("a response changes a record that the player lacks: ") + record.name);
}

PlayerData& Player() {
    if (!Game::PlayerData()) throw std::logic_error("cannot merge a response before login");
    return *Game::PlayerData();
}

void Items(const ChangedItems& changed) {
    if (auto* items = changed.empty() ? nullptr : Into(Player().items)) items->UpdateItems(changed);
}

void Item(const Shared<PlayerItemData>& changed) {
    if (changed) Items({changed});
}

void Cards(const ChangedCards& changed) {
    if (auto* cards = changed.empty() ? nullptr : Into(Player().cards)) cards->UpdateCards(changed);
}

void Card(const Shared<PlayerCardData>& changed) {
    if (auto* cards = changed ? Into(Player().cards) : nullptr) cards->UpdateCard(changed);
}

void Decks(const ChangedDecks& changed) {
    if (auto* cards = Into(Player().cards)) cards->UpdateDecks(changed);
}

void Mails(const ChangedMails& changed) {
    if (auto* mailbox = changed.empty() ? nullptr : Into(Player().mailbox)) mailbox->UpdateMailData(changed);
}

void FirstPackage(const Maybe<PackageData>& changed) {
    if (auto* purchase = changed ? Into(Player().purchase) : nullptr) purchase->UpdateFirstPackage(*changed);
}

// The leaderboards are fetched at the login. Until the next one, the player's own row follows the score.
void CurrentScore(int corpsScore) {
    auto* cards = corpsScore ? Into(Player().cards) : nullptr;
    if (!cards) return;
    if (auto& board = Game::ServerGeneralData()->corpsLeaderboardData; !board.empty()) UpdateOwnRow(board, corpsScore);
    cards->UpdateCorpsScore(corpsScore);
}

void HighestScore(int corpsScore) {
    if (auto* records = Into(Player().records)) records->UpdateCorpsScore(corpsScore);
}

void Progress(const DBase& response) {
    bool isPresent = response.careerRecordMap || !response.diffItemCollection.empty() || !response.diffCardCollection.empty();
    auto* records = isPresent ? Into(Player().records) : nullptr;
    if (!records) return;
    records->UpdateAddItemCollection(response.diffItemCollection);
    records->UpdateAddCardCollection(response.diffCardCollection);
    if (response.careerRecordMap) records->UpdateCareerRecord(*response.careerRecordMap);
}

}  // namespace game::merge
