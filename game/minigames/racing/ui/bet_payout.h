// What a bet on a chicken pays. The screens only display it; the reward that is credited comes from the server.
#pragma once
#include "game/ui/screen.h"

namespace game {

inline constexpr int betCurrency = Currency::FreeDiamond;

// The parameter that scales the payout of rank 2, 3 or 4.
inline Decimal RankRate(int rank) { return Decimal(Game::GetParameterTableValue(Format("CHICKEN_RACING_RATE_{0}", rank))); }

// Rounded down. The odds only count for the first two ranks; a bet of 100 gives the percentage.
inline std::int64_t BetPayout(int bet, Decimal odds, int rank) {
    return (bet * (rank <= 2 ? odds : Decimal(1)) * (rank >= 2 ? RankRate(rank) : Decimal(1))).Floor();
}

}  // namespace game
