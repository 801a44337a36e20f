/*
 * Checks the rules behind the hero screens against sample player data, then the hero list on an
 * opened screen. The first tests call the models directly: weapon growth, reset refunds, album
 * status and batched red dots. Some of them change the loaded player before they look at the
 * result. The last test fills the player's cards with copies of one hero and scrolls the list, to
 * show that cells in view are filled while far fewer cards than heroes exist.
 */
#include "game/ui/heroes/list/ui_hero.h"

#include "game/shell/prompt_batch.h"
#include "game/ui/heroes/album/album_model.h"
#include "game/ui/heroes/equipment/weapon_levels.h"
#include "game/ui/heroes/info/hero_reset.h"
#include "game/ui/test_screens.h"

namespace game {
namespace {

class HeroScreensTest : public GameTest {
protected:
    // GoogleTest constructs a new fixture for each test, so the sample player is loaded before
    // every test body that uses this class.
    HeroScreensTest() { SamplePlayer(); }
};

TEST_F(HeroScreensTest, ExperienceCarriesAWeaponThroughItsLevels) {
    struct Case {
        int itemId, level, added, reached, becomes;
        bool binds, full;
    };
    // The cases sit on the edges of the rules. With 1599 points a level 16 weapon stays where it
    // is, and with 1600 it reaches 17, turns into row 22051 and binds. At level 19, 99,999 points
    // stop at 20 and report full instead of going further.
    const Case cases[] = {{22001, 1, 99, 1, 22001, false, false},    {22001, 1, 300, 3, 22001, false, false},
                          {22001, 1, 4500, 10, 22031, false, false}, {22041, 16, 1599, 16, 22041, false, false},
                          {22041, 16, 1600, 17, 22051, true, false}, {22051, 19, 99'999, 20, 22051, false, true}};
    for (auto& one : cases) {
        // The starting level is passed in as entry 1 of the talent list.
        PlayerItemData weapon{.itemId = one.itemId, .talentList = {{1, one.level}}};
        heroes::WeaponGrowth growth(weapon, one.added);
        // Comparing tuples shows all four results in one failure, and the added amount tells which
        // case it was.
        EXPECT_EQ(std::tuple(growth.level, growth.row->Index, growth.binds, growth.full),
                  std::tuple(one.reached, one.becomes, one.binds, one.full))
            << one.added;
    }
}

TEST_F(HeroScreensTest, AResetRefundsOnlyThePreviousStars) {
    EXPECT_TRUE(HeroReset::Refund(HeroData(GameTable::BattleUnitData(1101), 1)).empty());
    EXPECT_EQ(HeroReset::Refund(HeroData(GameTable::BattleUnitData(1102), 1)), (Amounts{{4011, 8}, {Currency::Money, 800}}));
}

TEST_F(HeroScreensTest, AlbumCardsFollowTheirRecords) {
    using enum EAlbumCardStatus;
    // Card 101 has no count but is in the reward list, so it is unlocked. Card 302 is ready with a
    // count of 3 while 301 is still locked with 4, so the needed count must come from each card's
    // row and not from a shared limit.
    Player(R"({"record": {"collectMap": {"recordMap": {"102": 1, "301": 4, "302": 3, "304": 9}, "rewardList": [101]}}})");
    for (auto [id, status] : {std::pair(101, Unlocked), {102, Unlockable}, {301, Locked}, {302, Unlockable}, {304, Locked}})
        EXPECT_EQ(AlbumModel::StatusOf(*GameTable::Collection->Get(id)), status) << id;
}

TEST_F(HeroScreensTest, ABatchChecksRedDotsWhenItEnds) {
    auto node = Game::Prompt::AddOrUpdateNode(heroes::PromptType::heroCardSummon, 18);
    EXPECT_TRUE(node->Status());  // exactly enough fragments
    // Takes one fragment from the owned stack itself, which leaves the node one short of its
    // threshold.
    --heroes::OwnedItems().Find("s6018")->amount;
    {
        // The inner scope matters: the node keeps its old status while the batch lives, and the
        // new one appears once the batch is destroyed at the closing brace.
        PromptBatch batch;
        Game::Prompt::UpdateAllHeroSummonNode();
        EXPECT_TRUE(node->Status());
    }
    EXPECT_FALSE(node->Status());
}

class HeroListTest : public ScreensTest {};

TEST_F(HeroListTest, EveryHeroInViewHasACard) {
    auto player = Game::PlayerData();
    auto& cards = player->cards->cardList;
    // Copies the shared pointer, since a reference into the list would dangle when push_back
    // reallocates it. The sample player must own at least one hero.
    auto hero = *std::ranges::find_if(cards, [](auto& card) { return card->UnitData()->IsHero(); });
    for (int i = 0; i < 300; ++i) {
        // Makes a separate card object, so that the new uid on the next line does not change the
        // original hero.
        cards.push_back(MakeShared<PlayerCardData>(*hero));
        cards.back()->uid = Format("copy{0}", i);
    }
    auto& screen = Fetch<UIHero>();
    screen.Open();
    auto& view = *Part(screen, "cardScroll").Get<ScrollView>();
    for (float position : {1.f, 0.5f, 0.1f}) {
        view.SetNormalizedPosition(Axis::Vertical, position);
        // Gives the list time to react to the new position before its cells are examined.
        StepFrames(0.1);
        int inView = 0;
        for (auto& cell : Part(screen, "heroContent").Children()) {
            if (!cell->IsActive()) continue;
            // A cell may be active yet lie outside the viewport; an empty intersection excludes
            // it, so it may lack a card.
            Rect seen = Intersection(cell->GetTransform().AsRect()->WorldBox(), rt::RectTransform::Of(view).WorldBox());
            if (seen.width <= 0 || seen.height <= 0) continue;
            EXPECT_TRUE(cell->GetInChildren<HeroCard>(false));
            ++inView;
        }
        // Keeps the loop above from passing merely because no cell was in view.
        EXPECT_GT(inView, 10) << position;
    }
    // The player owns at least 301 heroes here, so a list that built a card for each of them would
    // fail.
    EXPECT_LT(Part(screen, "heroContent").GetAllInChildren<HeroCard>(false).size(), 250u);
}

}  // namespace
}  // namespace game
