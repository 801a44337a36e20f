// Progress toward the album's cards, for rules that change heroes, weapons or item totals.
#pragma once

#include "localserver/transaction.h"

namespace localserver {

// Derives the progress from the player's state, and adds it to the response if it has grown.
void UpdateAlbum(Transaction& t);
std::int64_t BondCount(const Json& card);

}  // namespace localserver
