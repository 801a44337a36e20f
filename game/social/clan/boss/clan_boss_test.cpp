#include "game/social/clan/boss/clan_boss_reward.h"
#include "game/social/clan/boss/clan_boss_samples.h"
#include "game/social/clan/boss/ui_clan_boss.h"
#include "game/ui/test_screens.h"

namespace game {
namespace {

class ClanBossTest : public ScreensTest {
protected:
    static Object& OpenBossScreen() {
        WithScreen<UIClanBoss>([](UIClanBoss& screen) { screen.UseCommand("open"); });
        Until([] { return Top<UIClanBoss>(); });
        return Top<UIClanBoss>()->GetObject();
    }
};

TEST_F(ClanBossTest, EveryClaimIsPublishedAndTheStoredDifficultyIsCapped) {
    Preferences::SetInt(PlayerPrefsKey::CLAN_BOSS_DIFFUCULTY, 9);
    auto model = MakeShared<ClanBossTestModel>();
    ClanBossViewModel viewModel;
    viewModel.SetTest(model, MakeShared<ClanBossTestServer>(model));
    viewModel.Init();
    EXPECT_EQ(viewModel.CurrentQuest()->Index, 70505);

    int claims = 0;
    viewModel.ClanBossGetReward.OnValueChanged += {this, [&] { ++claims; }};
    for (int id : {3051, 3052}) viewModel.GetReward(id);  // both hold the same items
    EXPECT_EQ(claims, 2);
    EXPECT_EQ(viewModel.ClanBossReward.Value()[1].Status, EClanBossRewardStatus::Got);
}

TEST_F(ClanBossTest, TheTrackFillsHalfWayToTheNextReward) {
    auto& screen = OpenBossScreen();
    auto& chests = *Part(screen, "chests").Get<HorizontalLayoutGroup>();
    float margin = chests.Padding().x, spacing = chests.Spacing(), length = 2 * margin + 6 * spacing;
    std::pair<std::int64_t, float> cases[] = {{0, 0.35f * margin}, {300'000, margin + 1.5f * spacing}, {30'000'000, length}};
    for (auto [damage, filled] : cases) {
        screen.GetInChildren<ClanBossReward>()->OnReward({}, ClanBossModel::RewardsOf(305, damage, {}));
        EXPECT_FLOAT_EQ(Part(screen, "barFill").Get<Image>()->FillAmount(), filled / length) << damage;
    }
}

TEST_F(ClanBossTest, WithoutABossTheScreenOffersNoFight) {
    Game::PlayerData()->clan->boss = nullptr;
    auto& screen = OpenBossScreen();
    Top<UIClanBoss>()->SwitchLevel(1);
    Top<UIClanBoss>()->OpenQuestInfo();
    EXPECT_EQ(TextIn(screen, "levelText"), "---");
    EXPECT_TRUE(Part(screen, "gotoBtnDisable").IsActive());
    EXPECT_EQ(Part(screen, "barFill").Get<Image>()->FillAmount(), 0);
}

}  // namespace
}  // namespace game
