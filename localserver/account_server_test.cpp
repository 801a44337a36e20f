#include "localserver/account_server.h"

#include <gtest/gtest.h>

namespace localserver {
namespace {

Request Form(const std::string& body) { return {.body = body}; }

TEST(AccountServer, FindsAccountByDeviceOrBoundId) {
    AccountServer accounts;
    auto isKnown = [&](const std::string& who) { return accounts.Check(Form(who))["hasAccount"].IsTrue(); };
    auto enter = [&](const std::string& who) { return accounts.LogIn(Form(who), "")["accountId"].String(); };
    EXPECT_FALSE(isKnown("device_id=phone"));
    auto first = enter("device_id=phone"), second = enter("device_id=tablet");
    EXPECT_NE(first, second);
    EXPECT_EQ(enter("device_id=phone"), first);

    auto bind = Form("commandLine=bind&google_id=g7");
    EXPECT_EQ(accounts.Modify(bind, first).returnCode, 200);
    EXPECT_EQ(accounts.Modify(bind, second).returnCode, 1105);
    EXPECT_EQ(enter("device_id=tablet&google_id=g7"), first);

    EXPECT_EQ(accounts.Modify(Form("commandLine=delete"), first).returnCode, 200);
    EXPECT_FALSE(isKnown("google_id=g7"));
    EXPECT_TRUE(isKnown("device_id=tablet"));
}

}  // namespace
}  // namespace localserver
