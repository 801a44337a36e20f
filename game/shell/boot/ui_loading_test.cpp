#include "game/shell/boot/ui_loading.h"

#include "framework/ui/controls/text/norvane_text.h"
#include "game/shell/boot/subtitle_displayer.h"
#include "game/test_game.h"
#include "runtime/media/video_player.h"
#include "runtime/object/object.h"
#include "runtime/ui/canvas.h"
#include "runtime/ui/label.h"

namespace game {
namespace {

class LoadingTest : public GameTest {
protected:
    LoadingTest() {
        Game::UIManager().GetUICanvas<UILoading>(UILoading::AssetName, {this, [this](UILoading& loaded) { screen = &loaded; }});
        Until([&] { return bool(screen); });
        screen->Open();
    }
    std::string ProgressText() { return screen->GetObject().Find("progress/text")->Get<NorvaneText>()->Text(); }
    bool ProgressShows() { return screen->GetObject().Find("progress")->IsActive(); }
    VideoPlayer& Video() { return *screen->GetObject().GetInChildren<VideoPlayer>(); }
    void Play() {
        screen->SetBtnSkip(true);
        StartRoutine(this, "film", IfRunning::Replace, StopWhen::Destroyed, Watch(screen));
        Until([&] { return Video().IsPlaying(); });
    }
    static Routine Watch(Ref<UILoading> screen) {
        co_await screen->StartPlayVideo();
        co_await screen->StartWaiting();
    }
    bool IsOver() { return !FindRoutine(this, "film").Alive(); }
    // The visible subtitle text.
    std::string Subtitle() {
        std::string text;
        auto& subtitles = screen->GetObject().GetInChildren<SubtitleDisplayer>()->GetObject();
        if (!subtitles.IsActive()) return "-";
        for (auto* slot : subtitles.GetAllInChildren<CanvasGroup>())
            if (slot->Alpha() > 0.9f) text += slot->GetObject().GetInChildren<Label>()->Text();
        return text;
    }

    Ref<UILoading> screen;
};

TEST_F(LoadingTest, ShowsProgress) {
    EXPECT_FALSE(ProgressShows());
    screen->SetFormatString("loading ");
    screen->SetProgress(0.5f);
    EXPECT_TRUE(ProgressShows());
    EXPECT_EQ(ProgressText(), "loading 50.00%");
    screen->SetProgress(-1);
    EXPECT_FALSE(ProgressShows());
}

TEST_F(LoadingTest, PlaysTheVideoWithSubtitles) {
    auto folder = DataFolder() + "/films";
    WriteFile(folder + "/video/opening_kr.srt",
              "1\n00:00:00,500 --> 00:00:01,500\none\n\n2\n00:00:01,500 --> 00:00:02,500\ntwo\n\n"
              "3\n00:00:03,500 --> 00:00:04,500\nthree\nlines\n\n");
    SetStreamingFolder(folder);  // no video file there, so the placeholder video plays
    Play();
    struct {
        double time;
        const char* text;
    } lines[] = {{0.4, ""}, {1.2, "one"}, {1.6, "two"}, {3.2, ""}, {4.2, "three\r\nlines"}, {5.2, "-"}};
    for (auto& line : lines) {
        Until([&] { return Video().Time() >= line.time; });
        EXPECT_EQ(Subtitle(), line.text) << line.time;
    }
    EXPECT_FALSE(IsOver());
    Until([&] { return IsOver(); });
}

TEST_F(LoadingTest, SkippingTheVideoNeedsConfirmation) {
    Play();
    screen->GetBackButtonClick();
    screen->OnClickImageVideo();
    EXPECT_FALSE(Video().IsPlaying());
    Cancel();
    EXPECT_TRUE(Video().IsPlaying());
    StepFrames(0.5);
    EXPECT_EQ(TopBox(), "");
    screen->GetBackButtonClick();
    Confirm();
    StepFrames(0.1);
    EXPECT_TRUE(IsOver());
    EXPECT_FALSE(Video().IsPlaying());

    screen->SetBtnSkip(false);
    screen->GetBackButtonClick();
    EXPECT_EQ(TopBox(), "");
}

}  // namespace
}  // namespace game
