/*
 * Runs the timers, the server clock and the time scale against simulated frames. The fixture sets
 * the server clock to noon before each test and binds callbacks that append to one string: the
 * rounded fraction for an update, "end" for a completion. After steps the frames and returns what
 * was recorded since the last look, so the expected strings check number and order of the calls as
 * well as their values.
 */
#include "framework/core/time/timers.h"

#include <gtest/gtest.h>

#include "framework/core/engine.h"
#include "framework/core/time/date_time_utils.h"
#include "framework/core/time/time_manager.h"
#include "runtime/base/format.h"
#include "runtime/content/test_content.h"
#include "runtime/frame/clock.h"
#include "runtime/loop/main_loop.h"

namespace Norvane {
namespace {

constexpr std::int64_t noon = 1'700'049'600;  // 2023-11-15 12:00 UTC

class TimersTest : public testing::Test, public Entity {
public:
    void SetUp() override {
        SetTestContent({{"DefaultRes/Engine.xml", R"(<object><Engine/></object>)"}});
        Engine::PrepareEngine();
        DateTimeUtils::SetServerTimeCorrection(noon);
        time = Engine::TimeManager();
    }
    // Empties the record as well, so each check sees new events only.
    std::string TakeEvents() { return std::exchange(events, {}); }
    std::string After(double seconds) {
        StepFrames(seconds);
        return TakeEvents();
    }
    template <class T> void Update(T& timer) { events += ToText(std::round(timer.Percent() * 100) / 100) + " "; }
    template <class T> void Complete(T&) { events += "end "; }
    template <class T, class... Args> Shared<T> Make(Args... args) {
        auto timer = MakeShared<T>(args...);
        timer->SetCallbacks({this, &TimersTest::Update<T>}, {this, &TimersTest::Complete<T>});
        // Clock timers call the update callback as soon as it is set; that entry is dropped here.
        TakeEvents();
        return timer;
    }
    ITimeManager* time = nullptr;
    std::string events;
};

TEST_F(TimersTest, AppTimersCountAndRepeat) {
    auto seconds = Make<AppTimer>("a", EUpdateFrequency::PerSecond, false);
    seconds->Run(2.5);
    EXPECT_EQ(After(10), "0 0.4 0.8 end ");
    seconds->Run(1);  // completion cleared its callbacks
    EXPECT_EQ(After(2), "");

    auto loop = Make<AppTimer>("b", EUpdateFrequency::PerFrame, false);
    loop->SetLoop(2);
    loop->Run(0.1f);
    // The first update came inside Run, so "0" is recorded although updates are cleared here.
    loop->ClearUpdateEvent();
    // Two of the three rounds of 0.1 seconds fit into 0.25 seconds; the last one ends in the next
    // check.
    EXPECT_EQ(After(0.25), "0 end end ");
    EXPECT_EQ(After(1), "end ");

    // Even a timer of no length completes in the next frame, not inside Run.
    Make<AppTimer>("nothing", EUpdateFrequency::PerFrame, false)->Run(0);
    EXPECT_EQ(TakeEvents(), "0 ");
    EXPECT_EQ(After(0.1), "end ");

    auto again = Make<AppTimer>("c", EUpdateFrequency::PerSecond, false);
    again->Run(4);
    again->Run(4);
    // Each Run reports 0, but a single 0.25 shows that only one count is left.
    EXPECT_EQ(After(1), "0 0 0.25 ");
    EXPECT_EQ(again->RemainingTime(), TimeSpan::Seconds(3));
    again->Remove();
    EXPECT_EQ(After(9), "");
    EXPECT_EQ(CountRoutines(), 0);
}

TEST_F(TimersTest, PausesStopTheCount) {
    auto game = Make<AppTimer>("game", EUpdateFrequency::PerFrame, false);
    auto real = Make<AppTimer>("real", EUpdateFrequency::PerFrame, true);
    game->Run(10);
    real->Run(10);
    // The pause stops game time only, so the timer that ignores the time scale counts on.
    time->Pause();
    StepFrames(1);
    EXPECT_EQ(game->ExecutionTime(), TimeSpan());
    EXPECT_EQ(real->ExecutionTime(), TimeSpan::Seconds(1));
    time->Resume();

    auto seconds = Make<AppTimer>("seconds", EUpdateFrequency::PerSecond, false);
    seconds->AddPauseEvent({this, [this] { events += "pause "; }});
    seconds->AddResumeEvent({this, [this] { events += "resume "; }});
    game->Remove();
    real->Remove();
    seconds->Run(4);
    // Stops 0.7 seconds into the first second. The 0.25 seconds after the resume make 0.95, and
    // 0.1 more complete the second.
    StepFrames(0.7);
    TakeEvents();
    seconds->Pause();
    seconds->Pause();
    EXPECT_EQ(After(5), "pause pause ");
    // One of two pauses is still in force, so neither the count nor the resume event follows.
    seconds->Resume();
    EXPECT_EQ(After(5), "");
    seconds->Resume();
    EXPECT_EQ(After(0.25), "resume ");  // the interrupted second continues
    EXPECT_EQ(After(0.1), "0.25 ");
}

TEST_F(TimersTest, RealTimersFollowTheServersClock) {
    auto timer = Make<RealTimer>("mail", EUpdateFrequency::PerSecond);
    timer->Run(noon - 30, noon + 10);
    // 30 of 40 seconds have passed.
    EXPECT_EQ(TakeEvents(), "0.75 ");
    timer->UpdateEndTime(noon + 30);
    // The start stays and the length becomes 60 seconds, so one second later the fraction is 31 /
    // 60.
    EXPECT_EQ(After(1), "0.52 ");
    // The clock jumps past the end at noon + 30, and the next step completes the timer.
    DateTimeUtils::SetServerTimeCorrection(noon + 100);
    EXPECT_EQ(After(1), "end ");
    timer->AddCompleteEvent({this, &TimersTest::Complete<RealTimer>});
    EXPECT_EQ(TakeEvents(), "end ");

    Make<RealTimer>("short", EUpdateFrequency::PerFrame)->Run(0);
    EXPECT_EQ(TakeEvents(), "end ");
    // The end lies before the start. The negative length keeps the fraction from rising above 0,
    // so the timer goes on without completing.
    Make<RealTimer>("refused", EUpdateFrequency::PerSecond)->Run(DateTimeUtils::UtcNowTimestampSync(), 0);
    EXPECT_EQ(After(2), "0 0 0 ");
    // A timer replaces an older one with the same key, and running it again clears its callbacks.
    auto newer = Make<RealTimer>("refused", EUpdateFrequency::PerSecond);
    newer->Run(10);
    EXPECT_EQ(After(1), "0 0.1 ");
    newer->Run(10);
    EXPECT_EQ(After(1), "");
    newer->AddUpdateEvent({this, &TimersTest::Update<RealTimer>});
    // The callback is called at once, one second into the ten, and again a second later.
    EXPECT_EQ(After(1), "0.1 0.2 ");
}

TEST_F(TimersTest, SchedulesComeEveryDay) {
    DateTimeUtils::SetTimeZone(9);
    auto timer = Make<ScheduleTimer>("day", EUpdateFrequency::PerSecond);
    // Noon UTC is 21:00 in this zone, so the next occurrence is a full day away.
    timer->RunLocal(21, 0);  // exactly the current time
    EXPECT_EQ(timer->RemainingTime(), TimeSpan::Days(1));
    timer->Run(18, 0);
    TakeEvents();
    // The second run cleared the callbacks set by Make; only completions are recorded from here
    // on.
    timer->AddCompleteEvent({this, &TimersTest::Complete<ScheduleTimer>});
    for (int day : {0, 1, 2}) {
        // Two seconds before 18:00 UTC on each day, so 0.9 seconds are too short and 3 more are
        // enough.
        DateTimeUtils::SetServerTimeCorrection(noon + day * 86400 + 6 * 3600 - 2);
        EXPECT_EQ(After(0.9), "");
        EXPECT_EQ(After(3), "end ");
    }
    // The target was 18:00 on day 3. The days skipped yield one completion, and the next target is
    // 18:00 on day 9.
    DateTimeUtils::SetServerTimeCorrection(noon + 9 * 86400);
    EXPECT_EQ(After(3), "end ") << "after a week's sleep";
    time->RemoveTimer("day");
    StepFrame();
    EXPECT_EQ(CountRoutines(), 0);
}

TEST_F(TimersTest, TheClockBeforeAndAfterALogin) {
    DateTimeUtils::Forget();
    StepFrames(100);
    // Without a server time the device clock counts, given here in milliseconds.
    Clock::SetDeviceTime(noon * 1000);
    EXPECT_EQ(DateTimeUtils::UtcNowTimestampSync(), noon);
    StepFrames(7);
    EXPECT_EQ(DateTimeUtils::UtcNowTimestampSync(), noon + 7);
    DateTimeUtils::SetTimeZone(-7);
    DateTimeUtils::SetServerTimeCorrection(noon + 3599);
    // 12:59:59 UTC is 05:59:59 seven hours behind; the last full hour is then noon UTC again.
    EXPECT_EQ(DateTimeUtils::NowSync(), DateTime(2023, 11, 15, 5, 59, 59));
    EXPECT_EQ(DateTimeUtils::GetLastHourToUnix(), noon);
    EXPECT_EQ(DateTimeUtils::DataTimeLocalToUnix(DateTimeUtils::UnixToDataTimeLocal(noon)), noon);
    EXPECT_EQ(DateTimeUtils::ToLocalTimeString(noon), "11/15 05:00");
}

TEST_F(TimersTest, TheTimeScaleChangesAtOnceOrStepByStep) {
    time->Pause();
    time->SetGlobalTimeScale(2);
    EXPECT_EQ(Clock::Scale(), 0);
    time->Resume();
    EXPECT_EQ(Clock::Scale(), 2);
    time->SetGlobalTimeScale(1, 0.5f, 0.2f);
    StepFrames(0.2);
    // The ramp takes 0.5 seconds per unit, or 2 units a second: 0.2 + 0.2 * 2 = 0.6.
    EXPECT_NEAR(Clock::Scale(), 0.6, 0.05);
    time->Pause();
    StepFrames(1);
    EXPECT_EQ(Clock::Scale(), 0);
    time->Resume();
    StepFrames(0.1);
    // The ramp stood still during the pause, so 0.1 seconds add 0.2 to the 0.6 reached before.
    EXPECT_NEAR(Clock::Scale(), 0.8, 0.05);
    StepFrames(0.2);
    EXPECT_EQ(Clock::Scale(), 1);

    struct Handler : Entity, ITimeHandler {
        void UpdateTimeScale(float timeScale) override { scale = timeScale; }
        float scale = 1;
    } one, other;
    time->AddTimeHandler("units", &one);
    time->AddTimeHandler("units", &other);
    time->RemoveHandler("units", &other);
    time->SetGlobalTimeScale("units", 3);
    // The remaining handler has 3 and the removed one keeps its 1.
    EXPECT_EQ(one.scale + other.scale, 4);
    EXPECT_THROW(time->SetGlobalTimeScale("nobody", 1), std::out_of_range);
}

}  // namespace
}  // namespace Norvane
