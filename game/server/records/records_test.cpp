#include "game/server/records/d_base.h"
#include "game/server/records/u_base.h"

#include <gtest/gtest.h>

namespace game {
namespace {

struct USample : UBase {
    USample() : UBase(MessageMode::U_UPGRADE_HERO) {}
    PARAM(0, CardUid, std::string)
    PARAM(1, count, int)
    PARAM(2, PositionsMap, OrderedMap<int, int>)
    PARAM(3, Kind, EReturnCodeCommon)
};

TEST(CommandRecordsTest, ParametersKeepTheOrderInWhichTheyWereSet) {
    USample command;
    command.count(7);
    command.Kind(EReturnCodeCommon::RETURN_SUCCESS);
    command.CardUid("a\"7");
    command.count(8);
    EXPECT_EQ(Request(command).ToString(), R"({"mode":910601,"params":{"1":8,"3":200,"0":"a\"7"}})");
    EXPECT_EQ(command.CardUid(), "a\"7");
    EXPECT_EQ(command.Kind(), EReturnCodeCommon::RETURN_SUCCESS);
    EXPECT_THROW(command.PositionsMap(), std::out_of_range);
    command.SetParams("1", std::string("text"));
    EXPECT_THROW(command.count(), DataError);
}

TEST(CommandRecordsTest, RepliesTellCommonCodesFromTheGamesOwn) {
    struct {
        int code;
        const char* text;
    } cases[] = {{200, "RETURN_SUCCESS"}, {1006, "WRONG_PARAMETER_NUM"}, {1401, "NOT_ENOUGH_ITEM_ERROR"}, {4711, "4711"}};
    for (auto& c : cases) {
        DBase reply(MessageMode::D_UPGRADE_HERO);
        reply.SetReturnInfo(c.code, "why");
        EXPECT_EQ(reply.ErrorMsg(), "Mode:920601,ReturnCode:" + std::string(c.text) + ",ReturnMsg:why");
        EXPECT_EQ(reply.ReturnCode() == ReturnCode(EReturnCodeCommon(c.code)), c.code < 1100);
    }
}

}  // namespace
}  // namespace game
