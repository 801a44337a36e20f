/*
 * Checks which bodies the viewer shows after overlapping requests, after a return to a cached
 * model and after Clear. Set only starts a load, so the tests step frames to let it complete.
 */
#include "game/ui/common/models/ui_battle_unit_model.h"
#include "game/test_game.h"
#include "runtime/layouts/layout_reader.h"

namespace game {

namespace {

class UnitModelTest : public GameTest {
protected:
    std::string Shown() const {
        std::string all;
        for (auto* body : viewer.GetObject().GetAllInChildren<BattleUnitAnimatorController>(false)) all += body->Name() + " ";
        return all;
    }
    UIBattleUnitModel& viewer = *Instantiate(*ReadLayout("<unit_model/>", "test")).Get<UIBattleUnitModel>();
};

TEST_F(UnitModelTest, ShowsOnlyTheLastRequestAndCachesTheOthers) {
    viewer.Set(1101);
    viewer.Set(1201);
    StepFrames(0.3);
    EXPECT_EQ(Shown(), "h012 ");
    bool finished = false;
    viewer.Set(1101, false, {this, [&] { finished = true; }});
    // No frames are stepped after the third Set, so this holds only if the model came from the
    // cache.
    EXPECT_TRUE(finished);
    EXPECT_EQ(Shown(), "h011 ");
    EXPECT_EQ(viewer.CurrentModels().at(0)->renderMaterials.at(0).renderer->SharedMaterial().GetNumber("_GreyScale"), 1);
}

TEST_F(UnitModelTest, AModelThatArrivesAfterClearIsNotPlaced) {
    viewer.Set(1101);
    // Comes before any frame is stepped, while the load is still pending.
    viewer.Clear();
    StepFrames(0.3);
    EXPECT_EQ(Shown(), "");
}

}  // namespace

}  // namespace game
