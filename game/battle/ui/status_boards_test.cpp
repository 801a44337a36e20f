/*
 * Checks the overlays above battle units: the drawing order of status boards, and the size and
 * lifetime of damage and heal numbers. The fixture builds the overlay layout on top of a duel and
 * points the board controller at the scene camera. The tests then append boards or feed in skill
 * results, step the frames, and read back what is shown.
 */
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

    // The damage and heal numbers that are shown, in the order in which they appeared.
    std::vector<UIBattleOutputPopup*> Numbers() const { return overlays->GetAllInChildren<UIBattleOutputPopup>(false); }
    // Multiplies the scale of the popup by that of its label, so the size is right whichever of
    // them was scaled: 1.5 on the popup and 2 on the label give 3.
    static float Size(const UIBattleOutputPopup& number) {
        return number.GetTransform().LocalScale().x * number.GetObject().GetInChildren<Label>()->GetTransform().LocalScale().x;
    }

    Ref<Object> overlays;
    Ref<UIBattleUnitStatusBoardController> boards;
};

TEST_F(StatusBoards, NearerUnitsAreDrawnOverThoseBehind) {
    // This order differs from the expected bystander, target, caster, ally, so drawing boards in
    // the order of appending would fail.
    for (auto& unit : {caster, target, ally, bystander}) boards->AppendStatusBoard(*unit);
    StepFrames(0.2);
    std::vector<int> fromFarToNear;
    for (auto& unit : {bystander, target, caster, ally}) fromFarToNear.push_back(unit->GetObject().Id());
    EXPECT_EQ(Order(), fromFarToNear);

    boards->RemoveStatusBoard(*bystander);
    StepFrames(1);
    // Bystander is now appended last and must still come out first, as the farthest unit.
    boards->AppendStatusBoard(*bystander);
    StepFrames(0.2);
    EXPECT_EQ(Order(), fromFarToNear) << "after a board was reused";
}

TEST_F(StatusBoards, NumbersShowHowMuchAHitMatters) {
    boards->AppendStatusBoard(*target);
    StepFrame();
    float hp = target->HpInfo().HpMax;
    SkillOutputResult critical(true, hp * 0.2f);
    critical.CriticalHit = true;
    // With 1000 maximum HP the amounts are 2, 200, a critical 200 and 10. Numbers() keeps this
    // order, so the indices below match it.
    for (auto& result : {SkillOutputResult(true, hp * 0.002f), {true, hp * 0.2f}, critical, {false, hp * 0.01f}})
        target->SkillOutputHandler(result);
    StepFrames(0.8);
    auto numbers = Numbers();
    // Asserts instead of expecting, because the lines below index up to 3.
    ASSERT_EQ(numbers.size(), 4u);
    float hit = Size(*numbers[1]);
    EXPECT_LT(Size(*numbers[0]), hit);
    EXPECT_FLOAT_EQ(Size(*numbers[2]), hit * 1.5f);
    EXPECT_LT(Size(*numbers[3]), hit);
    // Brings the time since the hits to 1.2 seconds.
    StepFrames(0.4);
    EXPECT_EQ(Numbers().size(), 3u) << "only the number of a small hit is gone sooner";
}

}  // namespace
}  // namespace game
