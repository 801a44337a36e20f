/*
 * Runs the audio manager inside a prepared engine, with test content in place of real clips. Loads
 * and fades advance only as the tests step frames, so each test requests something, steps a set
 * time and then checks the source, the log or the request.
 */
#include "framework/core/audio/audio_manager.h"

#include <gtest/gtest.h>

#include "framework/core/engine.h"
#include "framework/core/event_manager.h"
#include "runtime/base/log.h"
#include "runtime/content/test_content.h"
#include "runtime/frame/clock.h"
#include "runtime/loop/main_loop.h"
#include "runtime/object/scene.h"

namespace Norvane {
namespace {

class AudioManagerTest : public testing::Test {
protected:
    void SetUp() override {
        SetTestContent({{"DefaultRes/Engine.xml", R"(<object><Engine/></object>)"}});
        Engine::PrepareEngine();
        audio = Engine::AudioManager();
        AddTracks();
    }
    // Separate from SetUp() because a restart removes the tracks and they have to be added again.
    void AddTracks() {
        audio->AddAudioTrack("BGM", 0.8f, 1, /*loopMode=*/true, /*dontStopOnSceneLoad=*/false)
            ->AddAudioTrack("SFX", 1, 1, /*loopMode=*/false, /*dontStopOnSceneLoad=*/true);
    }
    // Looked up on each call, since a restart destroys the old track. Between a restart and
    // AddTracks() there is nothing to dereference.
    AudioTrack& Music() { return *audio->GetAudioTrack("BGM"); }
    // Plays the clip and waits for it to load.
    std::string Play(const char* address, float fade = 0) {
        audio->PlayAudio("BGM", address, fade);
        return Playing();
    }
    std::string Playing() {
        // Gives a requested clip time to load before the source is checked.
        StepFrames(0.1);
        return Music().Source().IsPlaying() ? Music().ClipName() : "nothing";
    }
    std::string Back() {
        audio->PlayPrevAudio("BGM", 0);
        return Playing();
    }
    LogWatch log;
    IAudioManager* audio = nullptr;
};

TEST_F(AudioManagerTest, MusicGoesBackToWhatPlayedBefore) {
    EXPECT_EQ(Play("scene"), "scene");
    EXPECT_EQ(Play("map"), "map");
    EXPECT_EQ(Play("shop"), "shop");
    EXPECT_EQ(Back(), "map");
    EXPECT_EQ(Back(), "scene");
    // Removes the last entry, which stops the track. The next call finds the history already empty
    // and changes nothing.
    EXPECT_EQ(Back(), "nothing");
    EXPECT_EQ(Back(), "nothing");

    // The last request wins, regardless of load order.
    audio->PlayAudio("BGM", "new 1", 0);
    // No frame is stepped between the two requests, so "new 2" is the last entry by the time the
    // frames run.
    audio->PlayAudio("BGM", "new 2", 0);
    EXPECT_EQ(Playing(), "new 2");
    DeclareBroken("broken");
    // A failed load leaves the current clip playing, although "broken" is now the last entry in
    // the history.
    EXPECT_EQ(Play("broken"), "new 2");
    EXPECT_TRUE(log.Has("StartPlayAudio: 載入失敗 keyloadKey=broken"));
    EXPECT_THROW(audio->PlayAudio("brass", "scene", 0), std::out_of_range);
}

TEST_F(AudioManagerTest, SameClipKeepsPlaying) {
    Play("scene");
    double before = Music().Source().Time();
    Play("scene");
    EXPECT_GT(Music().Source().Time(), before);
    Music().Source().loop = false;
    Play("scene");
    // Left running, the clip would be about 0.2 s past the first reading after two more calls of
    // Play(). Started again, it has played for at most 0.1 s.
    EXPECT_LT(Music().Source().Time(), before + 0.05);
}

TEST_F(AudioManagerTest, FadesTakeRealTime) {
    Play("scene");
    // Stops game time, so a fade that depended on it would not move.
    Clock::SetScale(0);
    auto volumeAfter = [&](double seconds) {
        StepFrames(seconds);
        return Music().Source().volume;
    };
    Music().Replay(1);
    // Halfway through a fade of one second to the track's volume of 0.8.
    EXPECT_NEAR(volumeAfter(0.5), 0.4, 0.02);
    EXPECT_FLOAT_EQ(volumeAfter(1), 0.8f);
    audio->StopAudio("BGM", 1);
    EXPECT_NEAR(volumeAfter(0.5), 0.4, 0.02);
    EXPECT_TRUE(Music().Source().IsPlaying());
    EXPECT_EQ(volumeAfter(1), 0);
    EXPECT_FALSE(Music().Source().IsPlaying());
    audio->SetVolume("BGM", 1.5f, 0.2f);
    // Volumes above 1 are limited to 1.
    EXPECT_EQ(volumeAfter(0.5), 1);
    audio->SetVolume("BGM", 0.3f, 0);
    Music().Source().volume = 0;
    // A negative volume brings back the track's own 0.3, which the direct change to the source did
    // not touch.
    audio->SetVolume("BGM", -1, 0);
    EXPECT_EQ(volumeAfter(0), 0.3f);
    audio->SetDuration("BGM", 7);
    // Fade durations are limited to 5 seconds.
    EXPECT_EQ(Music().Duration(), 5);
}

TEST_F(AudioManagerTest, ShortSoundsComeFromTheirGroups) {
    auto& sounds = audio->GetAudioTrack("SFX")->Source();
    audio->PlayOneShot("SFX", "sou_001");
    EXPECT_TRUE(log.Has("SFX: sou_001 not found"));
    auto request = AssetLoader::AssetListRequest<Clip>({"sou_001", "sou_002"}, EMergeMode::Union, CacheMethod::Permanent);
    request->Load();
    // The list has to be loaded before it is added, because the group is filled from its result at
    // once.
    StepFrames(0.1);
    audio->AddOneShotAudioCache("sfx_common", request);
    audio->PlayOneShot("SFX", "sou_002");
    EXPECT_TRUE(sounds.IsPlaying());
    audio->RemoveOneShotAudioCache("sfx_common");
    EXPECT_FALSE(request->IsValid());
    StepFrame();
    EXPECT_TRUE(sounds.IsPlaying());  // plays to its end
}

TEST_F(AudioManagerTest, ScenesEndMusicAndRestartsEndAll) {
    Play("scene");
    audio->PlayAudio("SFX", "storm", 0);
    StepFrames(0.1);
    // Scene exit stops the music track but not the effects track, which was added with
    // dontStopOnSceneLoad.
    Engine::EventManager()->SendEvent(EEngineEvent::AfterExitMainScene, 1);
    EXPECT_EQ(Playing(), "nothing");
    EXPECT_TRUE(audio->GetAudioTrack("SFX")->Source().IsPlaying());
    EXPECT_EQ(Back(), "nothing");

    audio->PlayAudio("BGM", "late", 0);
    // Restarts while "late" is still wanted; it must not start on the new track of the same name.
    Engine::Restart();
    EXPECT_EQ(audio->GetAudioTrack("BGM"), nullptr);
    AddTracks();
    EXPECT_EQ(Playing(), "nothing");
    EXPECT_EQ(Play("scene"), "scene");
    // The old track object must be gone with its listener, leaving only the one created by
    // AddTracks().
    EXPECT_EQ(World::Persistent().root.GetAllInChildren<AudioListener>().size(), 1u);
    Engine::EventManager()->SendEvent(EEngineEvent::AfterExitMainScene, 1);
    EXPECT_EQ(Playing(), "nothing");
}

}  // namespace
}  // namespace Norvane
