// The fixed world's part in the chat: what was said before the player joined, the announcements, and reports to the camp
// and the guild. The texts are in content/served/chat.json.
#pragma once
#include "localserver/player_server.h"
#include "localserver/transaction.h"

namespace localserver {

void ServeSampleChat(GameServer& server, const rt::Shared<PlayerServer>& players);

// Reports to the player's camp that the player has captured a boss tile.
void ReportCapture(Transaction& t, const Json& quest);

// Reports a purchase in the war shop to the player's guild: {"add": {"key": item, "value": amount}, "minus": the price}.
void ReportPurchase(Transaction& t, const Json& bill);

}  // namespace localserver
