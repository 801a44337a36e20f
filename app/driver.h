// Plays by name, on the road that a finger takes: what is covered, locked or out of sight does not react, and the driver
// says what was in the way. For scripts (./play --script FILE) and for tests:  Driver().Press("ok");
//
// A script has one step a line; # begins a comment, and a name with blanks stands in quotes.
//
//  scene NAME           a trial scene, or one of the content     back                  the back key
//  open SCREEN          by its asset name or its class           step SECONDS          let time pass
//  press NAME                                                    until SCREEN          wait until it takes input
//  hold NAME SECONDS                                             expect NAME TEXT      wait until it says so
//  type NAME TEXT       in place of what it holds                shot FILE             a picture of the screen, as PNG
//  drag NAME DX DY      in canvas units; up is positive
//  pick LIST INDEX      an entry, the first being 0
//
// A name is that of an object or of a component's class, or a path that need not be complete: "friends/row/ok". Of several
// things with that name the first that shows on the frontmost canvas is meant.
#pragma once
#include <stdexcept>
#include <string>
#include <string_view>
#include "runtime/base/math.h"

namespace Norvane {
class NorvaneScroll;
}

namespace rt {

class Object;

struct DriverError : std::runtime_error {
    using runtime_error::runtime_error;
};

// All steps throw a DriverError that says why they cannot be done, after waiting for a while: nothing waits for ever.
class Driver {
public:
    Driver();                                           // on a stepped clock
    explicit Driver(void (*frame)()) : frame(frame) {}  // for who has more to do in a frame

    void Run(std::string_view script, const std::string& source);

    void Scene(const std::string& name);
    void Open(const std::string& screen);
    void Press(std::string_view name) { Hold(name, 0); }
    void Hold(std::string_view name, double seconds);
    void Type(std::string_view name, std::string_view text);
    void Drag(std::string_view name, Vector2 by);
    void Pick(std::string_view list, int index);
    void Back();
    void Step(double seconds);
    void Until(std::string_view screen);
    void Expect(std::string_view name, std::string_view text);
    void Shot(const std::string& file);

    // Words of the game's own, beside the above. They get what follows them in the line.
    using StepAction = void (*)(Driver& driver, std::string_view rest);
    static bool AddStep(const char* name, StepAction action);

    double timeout = 5;  // seconds

private:
    enum class Need { Touch, Press };
    void Do(std::string_view line);
    void Frame();
    // Again in every frame until the step no longer throws, or patience is at its end.
    template <class F> auto Retry(F step);
    // The pixel where a finger gets at the target.
    Vector2 Reach(Object& target, Need need);
    bool ScrollTo(Object& target);
    Object& FindRecord(Norvane::NorvaneScroll& list, int index);
    void Touch(Vector2 pixel, double seconds);
    void Swipe(Vector2 from, Vector2 by);

    void (*frame)();
};

}  // namespace rt
