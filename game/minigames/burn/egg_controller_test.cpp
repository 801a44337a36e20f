/*
 * Checks the egg's touch steps and its push on neighbors by running frames of the real physics.
 * Large static triggers stand in for the finger, and the callbacks given to Init count births and
 * deaths.
 */
#include "game/minigames/burn/egg_controller.h"
#include "game/test_game.h"
#include "runtime/layouts/layout_reader.h"

namespace game {

namespace {

class EggTest : public GameTest {
protected:
    // Without gravity, the eggs move only by the forces under test.
    EggTest() { Physics2D::gravity = {}; }

    EggController& AddEgg(Vector2 position) {
        auto& egg = *Instantiate(*ReadLayout("<burn_egg/>", "egg")).Get<EggController>();
        egg.Init(EEggType::Pink, {this, [this] { ++born; }}, {this, [this] { ++died; }});
        egg.GetTransform().SetPosition(position);
        return egg;
    }
    // So large that a jumping chick stays inside.
    static Object& AddTrigger(const std::string& components) {
        return Instantiate(*ReadLayout("<node at='center' size='0'>" + components +
                                           "<Body2D isStatic='true'/><CircleCollider2D radius='5000' isTrigger='true'/></node>",
                                       "trigger"));
    }

    int born = 0, died = 0;
};

TEST_F(EggTest, AHeldFingerHatchesAndBurnsItOnce) {
    auto& egg = AddEgg({});
    // A trigger without a MouseTrigger must not count as a finger.
    auto& otherTrigger = AddTrigger("");
    StepFrames(0.5);
    EXPECT_TRUE(egg.IsEgg());

    AddTrigger("<MouseTrigger/>");
    // The contact cracks the egg at once. Repeats follow every 0.2: hatched at 0.2, unharmed at
    // 0.4, scorched at 0.6 and dead at 0.8. The checks at 0.1, 0.3, 0.7 and 0.9 lie between these
    // steps.
    StepFrames(0.1);
    EXPECT_EQ(born, 0);
    otherTrigger.SetActive(false);  // only the finger's exit ends the repeat
    StepFrames(0.2);
    EXPECT_EQ(born, 1);
    StepFrames(0.4);
    EXPECT_EQ(died, 0);
    StepFrames(0.2);
    EXPECT_EQ(died, 1);

    // A dead egg ignores touches, and the wait outlasts its feather animation.
    egg.OnMouseTrigger();
    StepFrames(1.3);
    EXPECT_EQ(born + died, 2);
    EXPECT_FALSE(egg.GetObject().ActiveSelf());
}

TEST_F(EggTest, LiftingTheFingerEndsTheRepeat) {
    auto& egg = AddEgg({});
    auto& finger = AddTrigger("<MouseTrigger/>");
    StepFrames(0.1);
    EXPECT_TRUE(egg.IsTriggering());
    finger.SetActive(false);
    // Long enough for several repeats, of which one would have hatched the cracked egg.
    StepFrames(1);
    EXPECT_FALSE(egg.IsTriggering());
    EXPECT_EQ(born, 0);
}

TEST_F(EggTest, HatchingPushesTheChickUpAndItsNeighborsAway) {
    // One neighbor is 150 away, inside the default radius of 200. The other is 260 away, where the
    // force is 0 even if its collider reaches into the circle.
    auto &egg = AddEgg({}), &near = AddEgg({-150, 0}), &far = AddEgg({0, -260});
    egg.OnMouseTrigger();
    egg.OnMouseTrigger();
    StepFrames(0.05);
    EXPECT_GT(egg.Rigidbody().Velocity().x, 0);
    EXPECT_GT(egg.Rigidbody().Velocity().y, 0);
    EXPECT_LT(near.Rigidbody().Velocity().x, 0);
    EXPECT_EQ(far.Rigidbody().Velocity(), Vector2());
}

}  // namespace

}  // namespace game
