/*
 * Tests AudioSource in three settings: without a device, where only the clock moves the sounds;
 * with OpenAL's null driver, to compare the device's position with the clock; and with a
 * recording, whose samples are examined. The clips are generated, so no sound files are needed.
 * Frames are stepped by hand, which makes the expected times exact.
 */
#include "runtime/media/audio_source.h"

#include "runtime/base/log.h"
#include "runtime/files/files.h"
#include "runtime/frame/clock.h"
#include "runtime/loop/main_loop.h"
#include "runtime/media/recording.h"
#include "runtime/object/object.h"

#include <AL/al.h>
#include <gtest/gtest.h>
#include <sndfile.h>

namespace rt {
namespace {

// Has 8000 zero samples for each second, in one channel: 24000 for the clip of three seconds.
class Silence : public Clip {
public:
    explicit Silence(double length) { seconds = length; }
    Samples Read() const override { return {std::vector<std::int16_t>(std::size_t(seconds * 8000)), 1, 8000}; }
};

class AudioSourceTest : public testing::Test {
protected:
    void SetUp() override { source.clip = MakeShared<Silence>(3); }
    // Created with the fixture, before SetUp gives it a clip.
    AudioSource& source = Object::Create("music").AddComponent<AudioSource>();
};

TEST_F(AudioSourceTest, StopsAtTheEndOfTheClip) {
    struct {
        float pitch;
        // At pitch 2, a step of 0.25 moves the clip by 0.5, so its 3 seconds take 6 steps or 1.5
        // seconds. At pitch 0.5, they take 6 steps of 1. In the last case a single frame of 100
        // seconds passes the end, and the clock has moved by all of it.
        double step, end;
    } cases[] = {{1, 0.25, 3}, {2, 0.25, 1.5}, {0.5f, 1, 6}, {1, 100, 100}};
    for (auto& c : cases) {
        source.pitch = c.pitch;
        source.Play();
        double begin = Clock::Real();
        while (source.IsPlaying()) StepFrame(c.step);
        EXPECT_DOUBLE_EQ(Clock::Real() - begin, c.end) << c.pitch << " " << c.step;
    }
}

TEST_F(AudioSourceTest, LoopsAndPauses) {
    source.loop = true;
    source.Play();
    // Stops game time only; the sound must go on, as it follows real time.
    Clock::SetScale(0);
    StepFrame(7);
    // 7 seconds into a loop of 3 leave 7 - 2 * 3 = 1.
    EXPECT_DOUBLE_EQ(source.Time(), 1);
    source.Pause();
    StepFrame(5);
    EXPECT_FALSE(source.IsPlaying());
    // Plays while the clip is paused, and after its one second nothing is playing again.
    source.PlayOneShot(MakeShared<Silence>(1));
    EXPECT_TRUE(source.IsPlaying());
    StepFrame(1);
    EXPECT_FALSE(source.IsPlaying());
    source.Resume();
    EXPECT_TRUE(source.IsPlaying());
    EXPECT_DOUBLE_EQ(source.Time(), 1);
    // Disabling drops the paused clip, and enabling does not restart it because playOnEnable is
    // false.
    source.GetObject().SetActive(false);
    source.GetObject().SetActive(true);
    EXPECT_FALSE(source.IsPlaying());
    Clock::SetScale(1);
}

// Uses the null audio driver, which is always available.
TEST_F(AudioSourceTest, DeviceFollowsTheClockAndCanReconnect) {
    // Must be set before OpenAL is first used, since it chooses its driver then.
    setenv("ALSOFT_DRIVERS", "null", 1);
    source.clip = MakeShared<Silence>(1000);
    source.Play();
    // Moves the clip far ahead while there is no device, so the source created later has to start
    // at an offset.
    StepFrame(100);
    auto offset = [] {
        // The device is opened and the clip decoded on other threads, so this alternates frames
        // with short waits until a source appears. A result of -1 means that none did.
        for (int tries = 0; tries < 1000; ++tries) {
            StepFrame(0.01);
            for (ALuint s = 1; s < 4; ++s) {
                if (!alIsSource(s)) continue;
                float at = 0;
                alGetSourcef(s, AL_SEC_OFFSET, &at);
                return at;
            }
            std::this_thread::sleep_for(std::chrono::milliseconds(5));
        }
        return -1.f;
    };
    OpenAudioDevice();
    EXPECT_NEAR(offset(), source.Time(), 1);
    CloseAudioDevice();
    // The clip moves on without a device, to beyond 300 seconds, and the second device has to pick
    // it up there.
    StepFrame(200);
    OpenAudioDevice();
    EXPECT_NEAR(offset(), source.Time(), 1);
    CloseAudioDevice();
}

// A constant level at a quarter of full scale. Any change in the recording therefore comes from
// starting, stopping or mixing, not from the clip.
class Tone : public Clip {
public:
    Tone() { seconds = 1; }
    Samples Read() const override { return {std::vector<std::int16_t>(48000, 8192), 1, 48000}; }
};

class RecordedSoundTest : public AudioSourceTest {
protected:
    RecordedSoundTest() {
        // Opens the recording device at once. Without the listener added next, the gain would be 0
        // and the file silent.
        RecordAudio(file);
        Object::Create("ear").AddComponent<AudioListener>();
    }
    // The left channel, at 48 kHz.
    std::vector<float> TakeRecording() const {
        // Ends the recording before the file is read.
        CloseAudioDevice();
        SF_INFO info{};
        SNDFILE* in = sf_open(file.c_str(), SFM_READ, &info);
        std::vector<float> both(std::size_t(info.frames * 2)), left;
        sf_readf_float(in, both.data(), info.frames);
        sf_close(in);
        for (std::size_t i = 0; i < both.size(); i += 2) left.push_back(both[i]);
        return left;
    }
    const std::string file = DataFolder() + "/recording.wav";
};

TEST_F(RecordedSoundTest, CopiesThatStartTogetherAreHeardOnce) {
    auto clip = MakeShared<Tone>();
    StepFrames(0.1);
    source.PlayOneShot(clip);
    source.PlayOneShot(clip);
    StepFrame(0.03);
    // The first two copies start in the frame that ends at 0.13 seconds and this one in the frame
    // at 0.16. The distance of 0.03 is below the 0.05 that a copy needs to be heard by itself, so
    // one tone sounds.
    source.PlayOneShot(clip);
    StepFrame(0.03);
    StepFrame(0.14);
    source.PlayOneShot(clip);
    StepFrame(0.1);
    StepFrame(0.1);

    auto heard = TakeRecording();
    auto levelAt = [&](double seconds) { return heard[std::size_t(seconds * 48000)]; };
    ASSERT_NEAR(double(heard.size()) / 48000, 0.5, 0.01);
    EXPECT_EQ(levelAt(0.05), 0);
    EXPECT_GT(levelAt(0.25), 0.1);
    // The last copy starts at 0.4 seconds, 0.27 after the first, and gets a source of its own.
    // Both tones sound at 0.45, hence twice the level.
    EXPECT_NEAR(levelAt(0.45), 2 * levelAt(0.25), 0.01);
}

TEST_F(RecordedSoundTest, ASoundThatIsStoppedDoesNotClick) {
    source.clip = MakeShared<Tone>();
    source.Play();
    StepFrames(0.3);
    source.Stop();
    StepFrames(0.3);
    auto heard = TakeRecording();
    auto begin = std::ranges::find_if(heard, [](float level) { return level > 0.1f; });
    float jump = 0;
    // Starts behind the first loud sample, so the onset is not judged, only the steady tone and
    // its end.
    for (auto at = begin + 1; at < heard.end(); ++at) jump = std::max(jump, std::abs(*at - at[-1]));
    EXPECT_LT(jump, 0.01f);
    EXPECT_EQ(heard.back(), 0);
}

}  // namespace
}  // namespace rt
