// Plays the game by object name, through real input events: a control that is covered, locked or off screen does not react,
// and the driver reports why. Used by play scripts (docs/scripts.md lists their steps) and by tests:  Driver().Press("ok");
//
// A name is that of an object or of a component class, or a path that may skip levels: "friends/row/ok". Of several matches,
// the first visible one on the frontmost canvas is used.
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>
#include "app/script_text.h"
#include "framework/forward.h"
#include "runtime/base/log.h"
#include "runtime/base/math.h"
#include "runtime/forward.h"

namespace rt {

// A step that cannot be done is retried every frame until the timeout, and then throws a DriverError with the reason.
class Driver {
public:
    Driver();                                           // on a stepped clock
    explicit Driver(void (*frame)()) : frame(frame) {}  // with the caller's own frame function

    // Plays a script. It also fails on an error in the log or a visible "N/A" that the script has not allowed, and, once all
    // steps have run, on the layout findings of its screenshots.
    void Run(std::string_view script, const std::string& source);

    void Scene(const std::string& name);
    void Open(const std::string& screen);
    void Press(std::string_view name) { Hold(name, 0); }
    // Scrolls to the control if necessary, and returns the pixel at which a press reaches it.
    Vector2 Reveal(Object& control) { return Reach(control, Need::Press); }
    bool CanPress(std::string_view name);
    bool TryPress(std::string_view name);  // only if the control is reachable right now
    void Hold(std::string_view name, double seconds);
    void Type(std::string_view name, std::string_view text);
    void Drag(std::string_view name, Vector2 by);
    void Pick(std::string_view list, int index);
    void Back();
    void Step(double seconds);
    void Until(std::string_view screen);
    void UntilGone(std::string_view name);
    void Expect(std::string_view name, std::string_view text);  // see ExpectedText
    void Shot(const std::string& name);
    void Touch(Vector2 pixel, double seconds);
    void Swipe(Vector2 from, Vector2 by);  // in pixels

    // The errors logged since the last call, and the visible "N/A" texts, that the script has not allowed.
    std::vector<std::string> TakeUnexpectedErrors();

    // Registers another step. It receives the rest of its line.
    using StepAction = void (*)(Driver& driver, std::string_view rest);
    static bool AddStep(const char* name, StepAction action);

    double timeout = 5;      // seconds
    std::string shotFolder;  // if empty, screenshots are checked but not rendered

private:
    enum class Need { Touch, Press };

    void Do(std::string_view line);
    void Frame();
    void CheckForErrors();
    void SaveShot(const std::string& name);
    // Repeats the step every frame until it no longer throws, or the timeout has passed.
    template <class F> auto Retry(F step);
    // The pixel at which a touch reaches the target.
    Vector2 Reach(Object& target, Need need);
    std::optional<Vector2> PressablePixel(std::string_view name);
    bool ScrollTo(Object& target);
    Object& FindRecord(Norvane::NorvaneScroll& list, int index);

    void (*frame)();
    LogWatch log{false};
    std::vector<std::string> allowedErrors;
    std::string findings;
    int shots = 0;
};

}  // namespace rt
