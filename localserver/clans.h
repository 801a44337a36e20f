// The clans as one player's save sees them. The world's clans are fixed; the player's own lives in the save, and a clan that the
// player has left keeps its changes there.
#pragma once
#include "localserver/rules.h"

namespace localserver::clans {

enum Position { NoPosition, Leader, SubLeader, Member = 4 };

bool HasClan(const Transaction& t);
Json& OwnClan(Transaction& t);    // refuses a player without a clan
Json& OwnMember(Transaction& t);  // the player's entry among its members

Json OtherClans(Transaction& t);                 // every clan but the player's, with its members
Json SuggestionOf(const Json& clan);             // as shown to a player who could join
Json MemberOf(Json profile, Position position);  // the entry of a new member
void Enter(Transaction& t, Json clan, Position position);
void Leave(Transaction& t, bool disbands);
// Recomputes what follows from the members: the headcount, the ranks, and the player's profile.
void UpdateOwnClan(Transaction& t);

}  // namespace localserver::clans
