/*
 * Checks the shared widgets against game data: stars, cards, amounts, a gated button, emblems,
 * skill images and arena medals. Each test makes a widget from a small layout, feeds it through
 * its setters or by changing player data, and reads back sprites, texts and colors. Frames are
 * stepped where a widget needs time to start or to load. Several tests reuse one widget on
 * purpose, so that state left from the previous call would show.
 */
#include "game/ui/common/widgets.h"
#include "game/competitive/widgets/pvp_icons.h"
#include "game/ui/common/cards/ui_legion_symbol.h"
#include "game/ui/common/models/hero_cg.h"
#include "game/ui/test_screens.h"

namespace game {

namespace {

class WidgetTest : public ScreensTest {
protected:
    static bool IsRed(const Label& label) { return label.GetColor() == Color::Hex(0xE53C39); }
    // Edits a copy and passes it to UpdateItem, so the change takes the inventory's own update
    // path rather than altering the shared item unnoticed. The item must already exist, as the
    // result of Find is dereferenced.
    static void SetAmount(int id, std::int64_t amount) {
        auto item = MakeShared<PlayerItemData>(*Game::PlayerData()->items->Find(std::to_string(id)));
        item->amount = amount;
        Game::PlayerData()->items->UpdateItem(item);
    }
};

TEST_F(WidgetTest, StarsFollowQualityAndBonds) {
    auto& row = Make<StarLayout>("<star_row/>");
    const LinkData noBond(std::array<bool, 5>{}), twoBonds(std::array{true, false, true, false, false});
    // With two bonds, five golden stars show two sprites ending in 7, but four golden stars show
    // none. Rainbow with 3 stars still fills five places: three end in 8 and two in 7.
    struct {
        EQualityColor quality;
        int star;
        LinkData bonds;
        std::string sprites;  // the last digit of each visible star's sprite
    } cases[] = {{EQualityColor::Blue, 3, {}, "333"},
                 {EQualityColor::Golden, 5, noBond, "66666"},
                 {EQualityColor::Golden, 5, twoBonds, "77666"},
                 {EQualityColor::Golden, 4, twoBonds, "6666"},
                 {EQualityColor::Rainbow, 3, {}, "88877"}};
    for (auto& c : cases) {
        // A copy of the row, so the changes to quality and stars do not reach the table.
        auto unit = *GameTable::BattleUnitData(1101);
        unit.Quality = c.quality;
        unit.Star = c.star;
        row.Set(unit, c.bonds);
        std::string shown;
        for (auto* star : row.GetObject().GetAllInChildren<Image>(false)) shown += star->GetSprite()->name.back();
        EXPECT_EQ(shown, c.sprites);
    }
}

TEST_F(WidgetTest, CardFormsShowThePlusByDifferentRules) {
    auto& card = Make<UICard>("<unit_card/>");
    auto purple = GameTable::BattleUnitData(1101), golden = GameTable::BattleUnitData(1110);
    // Without a costume id the call picks the form that shows any plus above 0. The 0 in the next
    // call picks the costume form, which hides the plus of a purple card.
    card.Set(purple, {}, 2, true);
    EXPECT_TRUE(Part(card, "plusObj").ActiveSelf());
    card.Set(purple, 0, {}, 2, true);
    EXPECT_FALSE(Part(card, "plusObj").ActiveSelf());
    card.Set(golden, 0, std::array{true, false, false, false, false}, 2, true);
    EXPECT_EQ(TextIn(card, "plusText"), "+2");
    EXPECT_EQ(card.Frame().GetSprite()->name, "bg_card_frame_07");
    // The same card was golden with a plus just before, so this also proves that a card not owned
    // drops the earlier frame, stars and plus.
    card.Set(golden, {}, 0, false);
    EXPECT_EQ(card.Frame().GetSprite()->name, "bg_card_frame_01");
    EXPECT_TRUE(card.Stars().GetObject().GetAllInChildren<Image>(false).empty());
    EXPECT_FALSE(Part(card, "plusObj").ActiveSelf());
}

TEST_F(WidgetTest, AmountsFollowTheInventory) {
    auto& cost = Make<ItemRequireLayout>("<item_cost/>");
    auto& diamonds = Make<DiamondLayout>("<diamond_amount/>");
    cost.Set(Currency::Money, 100000);
    StepFrame();
    SetAmount(Currency::Money, 120000);
    EXPECT_EQ(cost.Count().Text(), "120K/100K");
    EXPECT_TRUE(cost.IsEnough);
    // One short of the price: the amount is written in full, since a rounded 100K/100K would look
    // like enough.
    SetAmount(Currency::Money, 99999);
    EXPECT_EQ(cost.Count().Text(), "99999/100K");
    EXPECT_TRUE(!cost.IsEnough && IsRed(cost.Count().Label()));

    // Each amount fits in 32 bits, but the sum of 3,000,000,000 is above 2,147,483,647.
    SetAmount(Currency::FreeDiamond, 2'000'000'000);
    SetAmount(Currency::Diamond, 1'000'000'000);
    EXPECT_EQ(diamonds.Count().Text(), "3000M");
    EXPECT_FALSE(IsRed(diamonds.Count().Label())) << "the summed limit needs 64 bits";
}

TEST_F(WidgetTest, GatedButtonExplainsItsLockUntilItOpens) {
    auto& gate = *Game::PlayerUnlock()->Item("PVP");
    // Set before the button is made, so that it starts out locked.
    gate.Status = PlayerUnlockStatus::Maintain;
    auto& button = Make<GameProgressButton>(R"(<gated_button key="PVP"/>)");
    int clicks = 0;
    button.OnClick += {this, [&] { ++clicks; }};
    StepFrame();
    EXPECT_TRUE(Part(button, "lockIcon").ActiveSelf());
    // A click on the locked button opens a message box and must not reach OnClick.
    button.OnPointerClick({});
    EXPECT_EQ(TopBox(), Game::GetMessage("3709"));
    EXPECT_EQ(clicks, 0);

    gate.Status = PlayerUnlockStatus::Unlock;
    // The status was written directly into the item, so the event that makes the button look again
    // has to be sent by hand.
    Game::EventManager().SendEvent(EUIEvent::UpdatePlayerUnlock, std::vector<std::string>{"PVP"});
    EXPECT_FALSE(Part(button, "lockIcon").ActiveSelf() || button.TargetImage().GetMaterial());
    button.OnPointerClick({});
    EXPECT_EQ(clicks, 1);
}

TEST_F(WidgetTest, IncompleteSymbolUsesDefaults) {
    auto& symbol = Make<UILegionSymbol>("<legion_symbol/>");
    // Only the board has an entry, and its color cannot be parsed: the board turns white, while
    // the other two layers take their defaults.
    symbol.UpdateSymbolData({{"board", 2, "not a colour"}});
    EXPECT_EQ(symbol.BoardColor(), Color());
    EXPECT_TRUE(symbol.IsDefaultColor(1) && symbol.IsDefaultColor(2));
    // 20005 sets pattern 5 on the icon layer. 40000 names no layer, so it is logged and leaves all
    // three patterns alone.
    symbol.ChangeSymbolPattern(20005);
    symbol.ChangeSymbolPattern(40000);
    EXPECT_TRUE(log.Has("領徽索引的代號錯誤"));
    EXPECT_EQ(std::tuple(symbol.BoardPatternIdx(), symbol.IconPatternIdx(), symbol.FramePatternIdx()), std::tuple(2, 5, 0));
}

TEST_F(WidgetTest, OwnSymbolFollowsItsRedesign) {
    auto& symbol = Make<UILegionSymbol>(R"(<legion_symbol own="true"/>)");
    // Gives Start time to run, since it is what subscribes to the stats. No frame is stepped after
    // the change, so the event itself must update the symbol.
    StepFrames(0.1);
    Game::PlayerData()->stats->UpdateSymbolData({{"board", 2, "default"}, {"icon", 3, "default"}});
    EXPECT_EQ(symbol.BoardPatternIdx(), 2);
    EXPECT_EQ(symbol.IconPatternIdx(), 3);
}

TEST_F(WidgetTest, LastRequestedImageWins) {
    auto& skill = Make<ImageSkill>("<skill_image/>");
    skill.Set(1101, false);
    StepFrames(0.2);
    skill.Set(1201, false);
    // The image of 1101 is still on display while 1201 loads, so this call returns without a load
    // of its own. It must still make the pending one stale, or 1201 would replace the image during
    // the next frames.
    skill.Set(1101, false);
    StepFrames(0.2);
    EXPECT_EQ(skill.Icon().GetSprite()->name, "ic_skill_h011_b");
}

TEST_F(WidgetTest, EveryArenaMedalHasItsRow) {
    auto& medal = Make<PVPBadgeIcon>("<pvp_badge_icon/>");
    for (auto& bracket : GameTable::LeaderboardReward->PvpData) EXPECT_NO_THROW(medal.Set(bracket->badgeId));
    // A rank this low earns no medal, and the image is switched off.
    medal.SetByRank(100000);
    EXPECT_FALSE(medal.Get<Image>()->Enabled());
}

}  // namespace

}  // namespace game
