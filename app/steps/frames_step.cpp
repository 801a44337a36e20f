#include "app/steps/frames_step.h"

#include "app/driver.h"
#include "framework/ui/ui_manager.h"
#include "game/shell/game.h"
#include "game/shell/ui_root.h"
#include "game/ui/common/ui_switch_scene.h"
#include "runtime/base/format.h"
#include "runtime/frame/clock.h"

#include <sys/resource.h>
#include <chrono>
#include <cstdio>
#include <fstream>
#include <ranges>

namespace app {
namespace {

using namespace rt;

struct Times {
    double real = 0, processor = 0;  // seconds; the processor time is that of all threads
    static Times Now() {
        rusage usage;
        getrusage(RUSAGE_SELF, &usage);
        auto seconds = [](const timeval& t) { return double(t.tv_sec) + double(t.tv_usec) / 1e6; };
        std::chrono::duration<double> real = std::chrono::steady_clock::now().time_since_epoch();
        return {real.count(), seconds(usage.ru_utime) + seconds(usage.ru_stime)};
    }
    friend Times operator-(Times a, Times b) { return {a.real - b.real, a.processor - b.processor}; }
};

struct SlowFrame {
    Times cost;
    double at;  // seconds since the previous report
    std::string screen, step;
};

// Everything since the previous report.
struct Record {
    Times begun = Times::Now();
    std::vector<double> costs;  // seconds
    int drawn = 0;
    std::vector<SlowFrame> slowest;  // in descending order
} record;

std::string currentStep;
Times frameBegun;
bool beganCovered = false;

constexpr std::size_t maxSlowest = 100;

int ResidentMegabytes() {
    constexpr long pageSize = 4096;
    long total = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> total >> resident;
    return int(resident * pageSize >> 20);
}

std::string TopScreen() {
    auto* manager = Norvane::Engine::GetService<Norvane::IUIManager>();
    auto* top = manager ? manager->GetLastUICanvas() : nullptr;
    return top ? top->Name() : "no screen";
}

void ReportFrames(Driver&, std::string_view line) {
    int listed = TakeOptionalNumber(line);
    auto& costs = record.costs;
    std::ranges::sort(costs);
    auto over = [&](double limit) { return int(costs.end() - std::ranges::upper_bound(costs, limit)); };
    Times time = Times::Now() - record.begun;
    auto frames = std::max<double>(double(costs.size()), 1);
    auto text = Format(
        "frames: {0} in {1:0.0} s, {2} of them drawn; 99 % within {3:0.0} ms, {4} over 33 ms, {5} over 50 ms\n"
        "  {6:0.0} ms of processor time a frame, {7:0.00} cores, {8} MB\n",
        costs.size(), time.real, record.drawn, costs.empty() ? 0 : costs[costs.size() * 99 / 100] * 1000, over(0.033), over(0.05),
        time.processor / frames * 1000, time.processor / time.real, ResidentMegabytes());
    for (auto& frame : record.slowest | std::views::take(listed > 0 ? listed : 5))
        text += Format("  {0:0.0} ms ({1:0.0} ms of processor time) at {2:0.0} s on {3}: {4}\n", frame.cost.real * 1000,
                       frame.cost.processor * 1000, frame.at, frame.screen, frame.step);
    std::fputs(text.c_str(), stdout);
    std::fflush(stdout);
    record = {};
}

[[maybe_unused]] const bool framesStepAdded = Driver::AddStep("frames", ReportFrames);

}  // namespace

void SetMeasuredStep(std::string_view step) { currentStep = step; }

void BeginMeasuredFrame() {
    frameBegun = Times::Now();
    auto* root = game::UIRoot::Instance();
    beganCovered = root && root->SwitchScene().GetObject().ActiveSelf();
}

void EndMeasuredFrame(bool isDrawn) {
    if (currentStep.empty() || beganCovered || game::Game::IsLoadingScene()) return;
    Times now = Times::Now(), cost = now - frameBegun;
    record.costs.push_back(cost.real);
    record.drawn += isDrawn;
    auto& slowest = record.slowest;
    if (slowest.size() == maxSlowest && slowest.back().cost.real >= cost.real) return;
    auto faster = std::ranges::find_if(slowest, [=](auto& frame) { return frame.cost.real < cost.real; });
    slowest.insert(faster, {cost, (now - record.begun).real, TopScreen(), currentStep});
    if (slowest.size() > maxSlowest) slowest.pop_back();
}

}  // namespace app
