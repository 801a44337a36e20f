/*
 * Tests ReadClip on stereo files that libsndfile writes first, and checks that GetContent still
 * returns a clip when the sound file is damaged.
 */
#include "runtime/media/clip.h"

#include "runtime/base/log.h"
#include "runtime/content/test_content.h"

#include <gtest/gtest.h>
#include <sndfile.h>

namespace rt {
namespace {

TEST(ClipTest, ReadsSoundFiles) {
    for (int format : {SF_FORMAT_WAV | SF_FORMAT_PCM_16, SF_FORMAT_OGG | SF_FORMAT_VORBIS}) {
        SF_INFO info{.samplerate = 22050, .channels = 2, .format = format};
        auto file = DataFolder() + "/sound";
        SNDFILE* out = sf_open(file.c_str(), SFM_WRITE, &info);
        // Four seconds of two channels at a constant level: 176400 values.
        std::vector<short> wave(22050 * 2 * 4, 1000);
        sf_writef_short(out, wave.data(), 22050 * 4);
        sf_close(out);
        auto clip = ReadClip({"sou_1", file});
        ASSERT_TRUE(clip);
        EXPECT_EQ(clip->name, "sou_1");
        EXPECT_EQ(clip->seconds, 4);
        auto samples = clip->Read();
        EXPECT_EQ(samples.data.size(), wave.size());
        EXPECT_EQ(samples.channels, 2);
        // Vorbis is lossy, hence the tolerance. Index 44100 is frame 22050, one second into the
        // clip.
        EXPECT_NEAR(samples.data[44100], 1000, 20);
    }
}

TEST(ClipTest, DamagedFileGetsAPlaceholder) {
    SetTestContent({{"sou_1.ogg", "OggS, but no more"}});
    LogWatch log;
    // The content is too short to be an Ogg file, yet the caller gets a clip with a length, and
    // one log line names the address.
    EXPECT_GT(GetContent<Clip>("sou_1")->seconds, 0);
    ASSERT_EQ(log.lines.size(), 1u);
    EXPECT_TRUE(log.Has("sou_1")) << log.lines[0].text;
}

}  // namespace
}  // namespace rt
