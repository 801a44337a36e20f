/*
 * Checks the generated figures, effects and images against the tables in content/tables, which the
 * fixture loads before a test runs. Appearances are compared and clips posed without drawing, and
 * effects are played by stepping frames. The last two tests draw: they start drawing first and
 * call ClearAll before StopDrawing. Where a test loops over a table, a new row is covered without
 * a change here.
 */
#include "placeholders/figures/figure.h"

#include "game/tables/battle/battle_unit_table.h"
#include "game/tables/battle/buff_table.h"
#include "game/tables/battle/skill_table.h"
#include "game/tables/game_table.h"
#include "game/tables/growth/item_table.h"
#include "placeholders/effects/effect_plans.h"
#include "placeholders/figures/figure_rig.h"
#include "runtime/base/json.h"
#include "runtime/draw/device.h"
#include "runtime/draw/painter.h"
#include "runtime/draw/texture.h"
#include "runtime/files/files.h"
#include "runtime/loop/main_loop.h"
#include "runtime/motion/animator.h"
#include "runtime/motion/particles.h"

#include <gtest/gtest.h>

namespace rt::models {
namespace {

using game::GameTable;

class FiguresTest : public testing::Test {
protected:
    void SetUp() override {
        for (std::string table : {"BattleUnit", "HeroSkin", "Skill", "Buff", "Item"})
            GameTable::FillTable(table, *ReadFile("content/tables/" + table + ".json"));
    }
};

TEST_F(FiguresTest, ModelAndImagesShowTheSameCharacter) {
    // Appearances are compared through their JSON, so a field that ToJson leaves out is not
    // compared.
    auto model = ToJson(AppearanceOfModel("h011").value());
    for (auto* image : {"card_h011", "cg_h011", "head_h011", "ic_skill_h011_b", "h011_figure"})
        EXPECT_EQ(ToJson(AppearanceOfImage(image).value()), model) << image;
    auto costume = ToJson(AppearanceOfModel("h011_s1").value());
    // Without this check the next one would also pass if the skin suffix were ignored.
    EXPECT_NE(costume, model);
    EXPECT_EQ(ToJson(AppearanceOfImage("card_h011_s1").value()), costume);
    for (auto* unknown : {"h011_s9", "h011_camera", "h01"}) EXPECT_FALSE(AppearanceOfModel(unknown)) << unknown;
}

TEST_F(FiguresTest, EveryClipOfEveryUnitKeepsItsMeshNearItsFeet) {
    std::set<std::string> seen;
    for (auto& [id, unit] : GameTable::BattleUnit->DataMap) {
        // Units can share a model, so a ModelIndex is tested once. Buildings are dropped before
        // the insert and so don't mark their model as seen.
        if (!unit->IsNotBuilding() || !seen.insert(unit->ModelIndex).second) continue;
        Appearance appearance = UnitAppearance(*unit);
        auto mesh = FigureMesh(appearance, FigureDetail::Battle);
        auto motions = UnitMotions(appearance);
        for (auto& clip : motions->value.clips) {
            AffineTransform joints[FigureJoints];
            mesh->rig->Pose(clip.name, clip.length * 0.4f, joints);
            // Moves a vertex by its first joint alone. The negated comparison also catches NaN,
            // which a test for 6 or more would let through.
            auto strays = [&](const Vertex& v) { return !(joints[v.joints[0]].Point(v.position).Length() < 6); };
            EXPECT_TRUE(std::ranges::none_of(mesh->vertices, strays)) << unit->ModelIndex << " " << clip.name;
        }
    }
}

TEST_F(FiguresTest, EffectsOfTheTablesLoopOrEndAsTheirNamesSay) {
    std::set<std::string> names{"e_death_24", "e_summon_01", "h011_summon", "h011_s1_cutscene", "e70030"};
    for (auto& [id, skill] : GameTable::Skill->DataMap)
        names.insert({skill->InvokeVfxId, skill->AreaVfxId, skill->ApplyVfxId, skill->ExtraVfxId});
    for (auto& [id, buff] : GameTable::Buff->DataMap) names.insert({buff->EffectName, buff->commands[0].triggerEffect});
    names.erase("");
    for (auto& name : names) {
        auto& effect = Instantiate(*MakeEffect(name, PlanEffect(name).value()));
        StepFrame(effect.Get<ParticleSystem>()->Length() + 0.7);
        // A system named after the effect has to be empty in both cases. Other systems have to be
        // empty after a one-shot and still hold particles in a looping effect.
        for (auto* system : effect.GetAllInChildren<ParticleSystem>())
            EXPECT_EQ(system->Particles().empty(), UseOfEffect(name) == EffectUse::OneShot || system->Name() == name) << name;
        effect.Destroy();
    }
    EXPECT_FALSE(PlanEffect("egg"));
}

TEST_F(FiguresTest, PortraitsAndIconsRenderOnATransparentBackground) {
    ASSERT_TRUE(StartDrawing());
    for (auto* address : {"card_h011", "cg_s036", "item_101", "soul_h012"}) {
        auto image = CopyPixels(*GetContent<Sprite>(address));
        EXPECT_EQ(image->Pixel(image->width / 2, image->height / 2).a, 1) << address;
        EXPECT_EQ(image->Pixel(0, image->height).a, 0) << address;
    }
    ClearAll();
    StopDrawing();
}

TEST_F(FiguresTest, AnIdlingIllustrationRendersEachPoseOnce) {
    ASSERT_TRUE(StartDrawing());
    auto illustration = GetContent<Sprite>("cg_h011");
    Painter painter;
    auto newImagesOfOneLoop = [&] {
        // Texture numbers serve as a counter: with probes numbered 40 and 56, the 15 numbers
        // between them are new images, and the 1 taken off is the second probe.
        auto before = Texture(1, 1).number;
        for (int i = 0; i < 96; ++i) {
            StepFrame(1 / 30.);
            painter.Begin({100, 100}, 1);
            illustration->Paint(painter, {0, 0, 900, 1000}, {});
        }
        return Texture(1, 1).number - before - 1;
    };
    // 96 frames may give 11 to 23 images, so frames share them; the second pass has to reuse them
    // all.
    auto count = newImagesOfOneLoop();
    EXPECT_GT(count, 10u);
    EXPECT_LT(count, 24u);
    EXPECT_EQ(newImagesOfOneLoop(), 0u);
    ClearAll();
    StopDrawing();
}

}  // namespace
}  // namespace rt::models
