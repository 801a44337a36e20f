#include "game/server/requests/deck_requests.h"
#include "game/server/requests/user_data_requests.h"

#include <gtest/gtest.h>

namespace game {
namespace {

std::string Sent(const IRequest& command) { return Request(command).ToString(); }

TEST(RequestsTest, ADeckIsSentAsItIsStored) {
    PlayerDeckData deck;
    FromJson(R"({"id":"101","cardMap":{"heroes":["a","","b"],"soldiers":[]},"lockMap":{"heroes":[true,false]}})", deck);
    UChgDeckCard command;
    command.DeckMapId(deck.id);
    command.CardMap(deck.cardMap);
    command.LockMap(deck.lockMap);
    EXPECT_EQ(Sent(command), R"({"mode":910401,"params":{"0":"101","1":{"heroes":["a","","b"],"soldiers":[]},)"
                             R"("2":{"heroes":[true,false]}}})");
}

TEST(RequestsTest, WhatIsNotSetIsNotSent) {
    UUpdateMail command;
    command.Type(0);
    EXPECT_EQ(Sent(command), R"({"mode":910304,"params":{"0":0}})");
    command.MailId("m7");
    EXPECT_EQ(Sent(command), R"({"mode":910304,"params":{"0":0,"1":"m7"}})");
}

}  // namespace
}  // namespace game
