#include "localserver/test_rules.h"

namespace localserver {
namespace {

class HeroRulesTest : public RulesTest {
protected:
    Json& Card(const char* uid) { return *Player()["cards"]["cardList"].Find("uid", uid); }
    Json& Weapon(const char* uid) { return *Player()["items"]["itemList"].Find("uid", uid); }
};

TEST_F(HeroRulesTest, AFailedStarUpIsPaidCountedAndCompensated) {
    Edit().Grant(4012, 100'000);
    Edit().Grant(items::money, 10'000'000);
    for (int attempt = 0; attempt < 100 && code != Code::HeroUpgradeFail; ++attempt) {
        Card("h12")["cardId"] = 1208;
        auto fragments = Amount(4012);
        auto response = Send(Cmd::UpgradeHero, R"("h12")");
        bool failed = code == Code::HeroUpgradeFail;
        EXPECT_LT(Amount(4012), fragments);
        EXPECT_EQ(response["cardData"]["cardId"].Int(), failed ? 1208 : 1209);
        EXPECT_EQ(response["cardData"]["upgradeCount"].Int(), failed);
        EXPECT_EQ(response["DiffItems"]["1004"].Int(), failed ? 3 : 0);
    }
    EXPECT_EQ(code, Code::HeroUpgradeFail);
}

TEST_F(HeroRulesTest, DuplicatesAndBondsLeadBeyondTheLastGoldStar) {
    constexpr int wishToken = 10020;
    Edit().Grant(wishToken, 10'000);
    Edit().Grant(items::diamond, 1'000'000);
    Edit().Grant(4013, 100'000);
    Edit().Grant(items::money, 100'000'000);
    Card("h13")["cardId"] = 1310;
    for (int step = 1; step <= 5; ++step) Card("h13")["link"]["link_" + std::to_string(step)] = true;
    for (int plus = 1; plus <= 5; ++plus) {
        EXPECT_EQ(CodeOf(Cmd::UpgradeHero, R"("h13")"), Code::NotCorrect);
        EXPECT_EQ(Send(Cmd::SummonHero, R"("s10020", 1003, [1301], [])")["RewardUi"].All().at(0)["quantity"].Int(), plus);
    }
    while (CodeOf(Cmd::UpgradeHero, R"("h13")") == Code::HeroUpgradeFail) {}
    EXPECT_EQ(Card("h13")["cardId"].Int(), 1311);
}

TEST_F(HeroRulesTest, AWeaponArrivesAtTheFirstLevelOfItsRarity) {
    Edit().Grant(22031, 1);
    EXPECT_EQ(Player()["items"]["itemList"].All().back()["talentList"].All()[0]["groupLv"].Int(), 7);
}

TEST_F(HeroRulesTest, AWeaponEvolvesAndBindsToItsWearer) {
    Weapon("w124")["talentList"].All()[0]["groupLv"] = 16;
    Weapon("w200")["exp"] = 1600;
    auto response = Send(Cmd::UpgradeWeapon, R"("w124", ["w200"])");
    EXPECT_EQ(response["item"]["itemId"].Int(), 22051);
    EXPECT_EQ(response["item"]["exp"].Int(), 50);
    EXPECT_EQ(response["item"]["bind"].String(), "h24");
    EXPECT_FALSE(Player()["items"]["itemList"].Find("uid", "w200"));
}

TEST_F(HeroRulesTest, PowerCountsTheLevelsOfWeaponsAndOnlyBondsInUse) {
    auto before = Edit().CorpsScore();
    Weapon("w2")["talentList"].All()[0]["groupLv"] += 1;
    auto raised = Edit().CorpsScore();
    EXPECT_GT(raised, before);
    Card("h12")["link"]["link_1"] = true;  // its hero lacks gold stars, as after a reset
    EXPECT_EQ(Edit().CorpsScore(), raised);
}

TEST_F(HeroRulesTest, LettersOfAHeroWhoHasJoinedBecomeFragments) {
    Edit().Grant(6011, 7);
    auto fragments = Amount(4011), callingAnother = Amount(6029);
    Send(Cmd::GetUserData);
    EXPECT_EQ(Amount(6011), 0);
    EXPECT_EQ(Amount(4011), fragments + 7);
    EXPECT_EQ(Amount(6029), callingAnother);
}

TEST_F(HeroRulesTest, ASkinMayComeBeforeItsHero) { EXPECT_EQ(CodeOf(Cmd::ExchangeSkin, "1801"), Code::Success); }

TEST_F(HeroRulesTest, InvalidCommandsAreRefused) {
    const std::tuple<Cmd, const char*, Code> cases[] = {
        {Cmd::UpgradeHero, R"("h11")", Code::NotCorrect},  // the last golden star needs every bond
        {Cmd::UpgradeWeapon, R"("w203", ["w200", "w200"])", Code::WeaponMaterialError},
        {Cmd::UpgradeWeapon, R"("w203", ["w204"])", Code::WeaponMaterialError},
        {Cmd::ChgEquipment, R"("h14", ["w2"], "")", Code::EquipmentTypeError},  // it is bound to another hero
        {Cmd::ResolveWeapon, R"("w203")", Code::NotCorrect},
        {Cmd::ResolveItem, R"(2, {"w124": 1})", Code::NotCorrect},
        {Cmd::SummonHero, R"("s6029")", Code::NotEnoughItems},
        {Cmd::LinkEnable, R"("h11", "link_1")", Code::RepeatOperation},
        {Cmd::LinkEnable, R"("h11", "link_3")", Code::NotCorrect},
        {Cmd::UseSkin, R"("h11", 1102)", Code::DataNotFound},
        {Cmd::ReceiveBadgeReward, "11, [1209]", Code::CareerQuestNotFinish},
        {Cmd::ReceiveCollectReward, "104", Code::CareerQuestNotFinish}};
    for (auto& [command, parameters, expected] : cases) EXPECT_EQ(CodeOf(command, parameters), expected) << parameters;
}

}  // namespace
}  // namespace localserver
