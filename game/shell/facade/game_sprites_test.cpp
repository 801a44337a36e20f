/*
 * Tests sprite lookup in two ways: directly, by comparing the names returned for a range of
 * values, and through a layout whose component names an atlas and an index. The second test also
 * covers an atlas that does not exist.
 */
#include "game/shell/facade/game_sprites.h"

#include "game/test_game.h"
#include "runtime/content/template.h"
#include "runtime/draw/sprite.h"
#include "runtime/layouts/layout_reader.h"
#include "runtime/object/object.h"
#include "runtime/ui/image.h"

namespace game {
namespace {

class SpritesTest : public GameTest {};

// Placeholder atlases contain every name, so a sprite's name shows what was requested.
TEST_F(SpritesTest, SpriteNamesFollowTheirValues) {
    // Several rows sit on the edges of the numbering. With five stars a tier, 6 is the first star
    // of tier 2 and 15 is the fifth star of tier 3, not the start of tier 4, while 0 is tier 1
    // with no star.
    struct {
        SpritePtr sprite;
        const char* name;
    } cases[] = {
        {Game::GetBgItemASprite(EItemColor::Green), "bg_item_a_02"},
        {Game::GetBgItemASprite(EQualityColor::Green), "bg_item_a_02"},
        {Game::GetBgItemASprite(EItemColor::Grey), "bg_item_a_01"},
        {Game::GetTitleWeaponSprite(EItemColor::Green), "title_weapon_01"},
        {Game::GetTitleWeaponSprite(EQualityColor::Green), "title_weapon_01"},
        {Game::GetCardRaritySprite(EQualityColor::White), "ic_quality_cardtext_00"},
        {Game::GetRaceIcon(ERace::Hero), "ic_attr_11"},
        {Game::GetBodySizeIcon(EBodySize::Small), "ic_attr_31"},
        {Game::GetBattleJob(EJob::Magic, EWeapon::Ranged), "ic_job_03_04"},
        {Game::GetPvpTierIcon(0), "ic_rank_1_00"},
        {Game::GetPvpTierIcon(6), "ic_rank_2_01"},
        {Game::GetPvpTierIcon(15), "ic_rank_3_05"},
        {Game::GetCollabBuildingDecoBar(57), "bar_paradise_5"},
        {Game::GetChickenSprite(7), "ic_ch00701"},
        {Game::GetChickenBurnSprite(EEggType::Blue), "ic_labchick_03_c"},
    };
    // A null sprite is compared as "none", so a failed lookup shows up as a wrong name instead of
    // ending the loop with a crash.
    for (auto& [sprite, name] : cases) EXPECT_EQ(sprite ? sprite->name : "none", name);
}

TEST_F(SpritesTest, DynamicImageLoadsFromItsAtlas) {
    auto sample = ReadLayout(R"(
        <node name="flag" at="center" size="100">
          <Image/>
          <DynamicUIImage m_Image="." m_DynamicSpriteSetting.m_Key="icon_badge" m_DynamicSpriteSetting.m_Index="collect_07"/>
        </node>)",
                             "flag");
    auto& flag = Instantiate(*sample);
    StepFrame();
    ASSERT_TRUE(flag.Get<Image>()->GetSprite());
    EXPECT_EQ(flag.Get<Image>()->GetSprite()->name, "collect_07");
    // An unknown atlas must give null and leave a log line with both arguments, so that the bad
    // key can be traced.
    EXPECT_FALSE(Game::GetDynamicSprite("no_atlas", "collect_07"));
    EXPECT_TRUE(log.Has("GetDynamicSprite(no_atlas,collect_07)"));
}

}  // namespace
}  // namespace game
