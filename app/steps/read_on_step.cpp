// Script steps that get past whatever the game shows in between:
//
//  read_on NAME   taps through dialogues, notices and rewards until the control can be pressed
//  back_to NAME   also closes windows with the back key
#include "app/driver.h"
#include "game/ui/screen.h"

namespace game {
namespace {

constexpr const char* continueControls[] = {"ui_tutorial/nextDialogBtn",
                                            "ui_dialogue/closeBtn",
                                            "ui_item_checkbox/confirmBtn",
                                            "ui_player_level_up/confirmButton",
                                            "ui_area_clear/btn",
                                            "ui_gethero/continue",
                                            "btnSkipPerform",
                                            "layoutGetHero/continue",
                                            "anywhere"};

void Advance(Driver& driver, std::string_view goal, bool usesBackKey) {
    constexpr double longestReading = 60, pause = 0.25;  // seconds
    constexpr int pausesUntilSettled = 4;                // another window may follow the one that has just closed
    double end = Clock::Real() + longestReading;
    for (int settled = 0, blocked = 0; settled < pausesUntilSettled; driver.Step(pause)) {
        if (Clock::Real() > end) throw DriverError(std::string(goal) + " cannot be reached by reading on");
        bool continued = std::ranges::any_of(continueControls, [&](auto* control) { return driver.TryPress(control); });
        settled = !continued && driver.CanPress(goal) ? settled + 1 : 0;
        blocked = continued || settled || Game::IsLoadingScene() ? 0 : blocked + 1;
        if (usesBackKey && blocked > 0 && blocked % (2 * pausesUntilSettled) == 0) driver.Back();
    }
}

void ReadOn(Driver& driver, std::string_view line) { Advance(driver, TakeWord(line), false); }
void BackTo(Driver& driver, std::string_view line) { Advance(driver, TakeWord(line), true); }

[[maybe_unused]] const bool readOnStepsAdded = Driver::AddStep("read_on", ReadOn) && Driver::AddStep("back_to", BackTo);

}  // namespace
}  // namespace game
