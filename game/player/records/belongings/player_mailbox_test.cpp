/*
 * Checks which mail is listed and in what order after a merge, and which text a news ticker takes
 * from a chat message.
 */
#include "game/player/records/belongings/player_mailbox.h"

#include "game/player/records/news_ticker_data.h"
#include "game/server/chat/chat_data.h"
#include "game/test_game.h"

namespace game {
namespace {

class PlayerMailboxTest : public GameTest {};

TEST_F(PlayerMailboxTest, IsShownNewFirstThenLatest) {
    PlayerMailbox mailbox, more;
    // "b" has no status and so counts as New; the null "e" must be skipped.
    FromJson(R"({"mailMap": {"a": {"messageId": "a", "status": 1, "obtainTime": 100}, "b": {"obtainTime": 50},
                             "c": {"messageId": "c", "status": 2}, "e": null}})",
             mailbox);
    // "c" returns from Deleted to New. "d" arrives deleted: it is not listed, yet it still gets a
    // node.
    FromJson(R"({"mailMap": {"c": {"messageId": "c", "obtainTime": 80}, "d": {"messageId": "d", "status": 2}}})", more);
    mailbox.UpdateMailData(more.mailMap);
    EXPECT_EQ(mailbox.GetShowIdList(), (std::vector<std::string>{"c", "b", "a"}));
    EXPECT_TRUE(Game::GetMailNode("d"));
}

TEST_F(PlayerMailboxTest, NewsTickerUsesThePlayersLanguage) {
    Player(R"({"lang": "kr"})");
    ChatData said;
    FromJson(R"({"type": 2, "message": "plain", "ext": {"kr": "local"}})", said);
    EXPECT_EQ(NewsTickerData(said).Message, "local");
    EXPECT_EQ(NewsTickerData(said).Type, ENewsTickerType::Normal);
    // Without an entry for the player's language, the plain message is used.
    said.ext->Erase("kr");
    EXPECT_EQ(NewsTickerData(said).Message, "plain");
}

}  // namespace
}  // namespace game
