// The part of summoning that other features call.
#pragma once
#include "localserver/transaction.h"

namespace localserver::summons {

// SummonHero with a pool id: trades the pool's exchange items for the chosen rewards.
void Exchange(Transaction& t);

}  // namespace localserver::summons
