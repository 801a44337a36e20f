/*
 * Checks the file reader alone and then the player through whole frames of the main loop. The
 * short films change from red to blue halfway, so the colour of the first pixel tells which half
 * is showing. The fixture's handlers append event names to a trace, and TakeTrace empties it, so
 * each check covers only the events since the last one. Picture timing needs a GL context; the
 * other tests do not ask for one.
 */
#include "runtime/media/video_player.h"

#include "runtime/base/log.h"
#include "runtime/content/test_content.h"
#include "runtime/draw/device.h"
#include "runtime/draw/texture.h"
#include "runtime/loop/main_loop.h"
#include "runtime/media/video_file.h"
#include "runtime/object/object.h"
#include "runtime/ui/raw_image.h"

#include <gtest/gtest.h>

namespace rt {
namespace {

// One second each: five red frames, then five blue ones.
constexpr const char* films[] = {"runtime/media/test_film.mp4", "runtime/media/test_film.webm"};

std::string Look(const std::uint8_t* pixel) { return pixel[0] > 200 ? "red" : pixel[2] > 200 ? "blue" : "?"; }

TEST(VideoFileTest, ReadsFramesAndAudio) {
    for (auto* path : films) {
        VideoFile film(path);
        EXPECT_EQ(film.width, 64);
        EXPECT_EQ(film.height, 36);
        EXPECT_NEAR(film.seconds, 1, 0.02);
        // The second pass succeeds only if Sound has rewound the film after the first.
        for (int pass = 0; pass < 2; ++pass) {
            for (int i = 0; i < 10; ++i) {
                ASSERT_TRUE(film.Next()) << path << i;
                EXPECT_NEAR(film.At(), i * 0.1, 0.02);
                EXPECT_EQ(Look(film.Pixels().data()), i < 5 ? "red" : "blue");
            }
            EXPECT_FALSE(film.Next());
            EXPECT_NEAR(double(film.Sound().data.size()) / 2 / 48000, 1, 0.1);
        }
    }
}

class VideoPlayerTest : public testing::Test {
protected:
    void SetUp() override {
        video.onPrepared += {&video, [this] { trace += "prepared "; }};
        video.onEnd += {&video, [this] { trace += "end "; }};
        video.onError += {&video, [this] { trace += "error "; }};
    }
    std::string TakeTrace() { return std::exchange(trace, {}); }
    Object& object = Object::Create("film");
    RawImage& image = object.AddComponent<RawImage>();
    VideoPlayer& video = object.AddComponent<VideoPlayer>();
    std::string trace;
};

TEST_F(VideoPlayerTest, PreparesPlaysAndEnds) {
    video.source = films[0];
    video.Prepare();
    // Prepare itself raises nothing; the event comes with the next frame.
    EXPECT_EQ(TakeTrace(), "");
    StepFrame();
    EXPECT_EQ(TakeTrace(), "prepared ");
    ASSERT_TRUE(image.GetTexture());
    EXPECT_EQ(Look(image.GetTexture()->Pixels().data()), "red");
    video.loop = true;
    video.Play();
    StepFrame(2.5);
    EXPECT_EQ(TakeTrace(), "end end ");
    EXPECT_DOUBLE_EQ(video.Time(), 0.5);
    video.Pause();
    // Paused time does not count: playback resumes at 0.5, is still running at 0.9 and ends when
    // the next step would reach 1.1.
    StepFrame(5);
    video.loop = false;
    video.Play();
    StepFrame(0.4);
    EXPECT_TRUE(video.IsPlaying());
    StepFrame(0.2);
    EXPECT_FALSE(video.IsPlaying());
    EXPECT_EQ(TakeTrace(), "end ");
    video.Play();
    EXPECT_EQ(video.Time(), 0);
    // Disabling stops the player but keeps the film prepared.
    object.SetActive(false);
    EXPECT_FALSE(video.IsPlaying());
    EXPECT_TRUE(video.IsPrepared());
}

TEST_F(VideoPlayerTest, PlaceholderEndsToo) {
    // One source has content that is no video, the other has none, so only the first raises an
    // error before the placeholder plays.
    SetTestContent({{"damaged.mp4", "no film"}});
    LogWatch log;
    for (auto* source : {"damaged", "missing"}) {
        video.source = source;
        video.Play();
        StepFrame();
        EXPECT_EQ(TakeTrace(), source == std::string("damaged") ? "error prepared " : "prepared ");
        EXPECT_TRUE(video.IsPlaying());
        StepFrames(video.Length() + 0.1);
        EXPECT_EQ(TakeTrace(), "end ");
        video.Stop();
        // Stops during preparation as well. No frame follows, so this second opening of the
        // damaged file never reports its fault and the error count stays at 1.
        video.Prepare();
        video.Stop();
    }
    EXPECT_EQ(log.Count(LogLevel::Error), 1);
    EXPECT_TRUE(log.Has("damaged: it is not an MP4 or WebM video"));
}

TEST_F(VideoPlayerTest, FramesFollowTheClock) {
    if (!StartDrawing()) GTEST_SKIP() << "no GL context";
    video.source = films[1];
    video.loop = true;
    video.Play();
    StepFrame();
    struct {
        // The times within the loop are about 0.3, 0.7, 0.8, 0.2, 0.2 and 0.7. The step of 10
        // skips ten loops and must land on the same picture.
        double step;
        const char* look;
    } steps[] = {{0.3, "red"}, {0.4, "blue"}, {0.1, "blue"}, {0.4, "red"}, {10, "red"}, {0.5, "blue"}};
    for (auto& s : steps) {
        StepFrame(s.step);
        EXPECT_EQ(Look(image.GetTexture()->Pixels().data()), s.look) << video.Time();
    }
    object.Destroy();
    StepFrame();
    StopDrawing();
}

}  // namespace
}  // namespace rt
