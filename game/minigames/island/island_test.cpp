/*
 * Opens the island screen with sample player data and drives its model directly, with no server
 * request. It checks that a flip runs its callback exactly once and gives the sound effects their
 * normal speed back.
 */
#include "game/minigames/island/island_explore_model.h"
#include "game/minigames/island/ui_island_explore.h"
#include "game/test_game.h"
#include "runtime/media/audio_source.h"

namespace game {
namespace {

class IslandTest : public GameTest {
protected:
    IslandTest() {
        SamplePlayer();
        Game::PlayerData()->island->islandMap = {};  // an empty map means the group's first floor
        OpenScreen<UIIslandExplore>();
        Until([] { return Top<UIIslandExplore>(); });
        screen = Top<UIIslandExplore>();
        model = screen->GetObject().GetInChildren<IslandExploreModel>(false);
    }
    static float SoundSpeed() { return Game::GetAudioTrack(EAudioTrack::SFX)->Source().pitch; }

    Ref<UIIslandExplore> screen;
    Ref<IslandExploreModel> model;
};

TEST_F(IslandTest, AFlipEndsOnceAndRestoresTheSoundSpeedHoweverItIsInterrupted) {
    // The flip is left alone, cut short by showing another floor, or cut short by closing the
    // screen. Closing comes last because the loop does not open the screen again.
    const std::function<void()> interruptions[] = {[] {}, [&] { screen->Set(102, true); }, [&] { screen->CloseAtOnce(); }};
    for (auto& interrupt : interruptions) {
        int finished = 0;
        screen->Set(0, true);
        model->Flip(101, 0, 1, {this, [&] { ++finished; }});
        StepFrames(0.2);
        EXPECT_EQ(SoundSpeed(), 2);
        EXPECT_EQ(finished, 0);
        interrupt();
        StepFrames(2);
        EXPECT_EQ(SoundSpeed(), 1);
        EXPECT_EQ(finished, 1);
    }
}

}  // namespace
}  // namespace game
