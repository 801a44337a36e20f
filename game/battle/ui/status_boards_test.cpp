#include "game/battle/skills/skill_output_result.h"
#include "game/battle/skills/test_duel.h"
#include "game/battle/ui/overlays/ui_battle_unit_status_board_controller.h"
#include "runtime/layouts/layout_reader.h"

namespace game {
namespace {

class StatusBoards : public DuelTest {
protected:
    StatusBoards() {
        constexpr auto layout = R"(<node class="UIBattleMainBase" omit="*"><battle_overlays/></node>)";
        overlays = &Instantiate(*ReadLayout(layout, "test"));
        boards = overlays->GetInChildren<UIBattleUnitStatusBoardController>();
        boards->Init(SceneMainCamera::Instance()->Cam());
    }

    // The units whose boards are shown, in drawing order.
    std::vector<int> Order() const {
        std::vector<int> ids;
        for (auto* board : overlays->GetAllInChildren<UIBattleUnitStatusBoard>(false)) ids.push_back(board->UnitInstanceID);
        return ids;
    }

    Ref<Object> overlays;
    Ref<UIBattleUnitStatusBoardController> boards;
};

TEST_F(StatusBoards, NearerUnitsAreDrawnOverThoseBehind) {
    for (auto& unit : {caster, target, ally, bystander}) boards->AppendStatusBoard(*unit);
    StepFrames(0.2);
    std::vector<int> fromFarToNear;
    for (auto& unit : {bystander, target, caster, ally}) fromFarToNear.push_back(unit->GetObject().Id());
    EXPECT_EQ(Order(), fromFarToNear);

    boards->RemoveStatusBoard(*bystander);
    StepFrames(1);
    boards->AppendStatusBoard(*bystander);
    StepFrames(0.2);
    EXPECT_EQ(Order(), fromFarToNear) << "after a board was reused";
}

TEST_F(StatusBoards, ASmallHitGetsASmallNumberThatIsSoonGone) {
    boards->AppendStatusBoard(*target);
    StepFrame();
    auto numbers = [this] { return overlays->GetAllInChildren<UIBattleOutputPopup>(false); };
    target->SkillOutputHandler({true, target->HpInfo().HpMax * 0.002f});
    target->SkillOutputHandler({true, target->HpInfo().HpMax * 0.2f});
    ASSERT_EQ(numbers().size(), 2u);
    EXPECT_LT(numbers()[0]->GetTransform().LocalScale().x, numbers()[1]->GetTransform().LocalScale().x);
    StepFrames(1.2);
    EXPECT_EQ(numbers().size(), 1u);
}

}  // namespace
}  // namespace game
