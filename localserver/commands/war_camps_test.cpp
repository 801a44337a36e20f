#include "localserver/test_rules.h"

namespace localserver {
namespace {

class WarCampRulesTest : public RulesTest {
protected:
    WarCampRulesTest() { Player()["worldwar"]["campId"] = 2; }
};

TEST_F(WarCampRulesTest, AtMostFiveTilesAreTracked) {
    for (auto* tile : {"1", "2", "3", "4", "5", "5"})
        EXPECT_EQ(CodeOf(Cmd::TileTrack, tile + std::string(", true")), Code::Success);
    EXPECT_EQ(CodeOf(Cmd::TileTrack, "6, true"), Code::WorldwarUsertagLimit);
    Send(Cmd::TileTrack, "1, false");
    EXPECT_EQ(CodeOf(Cmd::TileTrack, "6, true"), Code::Success);
}

TEST_F(WarCampRulesTest, OnlyAPendingApplicationCanBeCancelled) {
    EXPECT_EQ(Send(Cmd::ChangeGuild, R"("apply", 3)")["apply"].Int(), 3);
    EXPECT_EQ(CodeOf(Cmd::ChangeGuild, R"("cancel")"), Code::Success);
    EXPECT_EQ(CodeOf(Cmd::ChangeGuild, R"("cancel")"), Code::DataNotFound);
}

}  // namespace
}  // namespace localserver
