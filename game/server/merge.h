// Shared steps that merge responses into the logged-in player's data. A field absent from the response changes nothing.
// If the player lacks the target record, the step is skipped and logged.
#pragma once
#include "game/player/records/belongings/player_purchase_data.h"
#include "game/player/records/player_data.h"
#include "game/server/responses/d_base.h"

namespace game::merge {

void ReportMissing(const rt::Type& record);

// For other records:  if (auto* temple = merge::Into(merge::Player().temple)) temple->UpdateMana(response.mana);
template <class T> T* Into(const Shared<T>& record) {
    if (!record) ReportMissing(T::rtType);
    return record.get();
}
PlayerData& Player();  // throws before a login

void Items(const ChangedItems& changed);
void Item(const Shared<PlayerItemData>& changed);
void Cards(const ChangedCards& changed);
void Card(const Shared<PlayerCardData>& changed);
void Decks(const ChangedDecks& changed);
void Mails(const ChangedMails& changed);
void FirstPackage(const Maybe<PackageData>& changed);
void CurrentScore(int corpsScore);
void HighestScore(int corpsScore);
void Progress(const DBase& response);  // of missions and collections; called for every response

}  // namespace game::merge
