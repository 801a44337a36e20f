/*
 * Finds an active object in the loaded scenes by its name or by a component's class, and touches
 * it at a pixel where a hit test really lands on it. TryTapInSpace makes one attempt; the step
 * repeats it while the driver keeps the game running, so a script may name an object that appears
 * a little later.
 */
#include "app/steps/space_steps.h"

#include "game/ui/screen.h"
#include "runtime/physics/collider.h"

namespace game {
namespace {

// A pixel at which a touch reaches the object or one of its children.
std::optional<Vector2> ReachInSpace(Object& object) {
    for (auto* collider : object.GetAllInChildren<Collider>(false)) {
        Vector3 point = SceneMainCamera::Instance()->Cam().WorldToScreen(collider->Bounds().center);
        // A point behind the camera also projects to a pixel, so the depth must be positive. If
        // something else covers the collider's center, the hit is not part of the object and the
        // next collider is tried.
        Ref<Object> hit = point.z > 0 ? EventSystem::HitAt(point.XY()).object : nullptr;
        if (hit && hit->IsPartOf(object)) return point.XY();
    }
    return std::nullopt;
}

std::optional<Vector2> FindInSpace(const Object& parent, std::string_view name) {
    auto hasClass = [&](auto& component) { return component->GetType().name == name; };
    for (auto& child : parent.Children()) {
        // Skips the whole subtree below an inactive object.
        if (!child->IsActive()) continue;
        bool matches = child->name == name || std::ranges::any_of(child->Components(), hasClass);
        // A matching object is tested with its children as one target. If no touch reaches it, the
        // search goes on with its siblings and not with matches inside it.
        if (auto pixel = matches ? ReachInSpace(*child) : FindInSpace(*child, name)) return pixel;
    }
    return std::nullopt;
}

void TapInSpace(Driver& driver, std::string_view line) {
    auto name = TakeWord(line);
    // The attempt comes before the time check, so an object that is already there is tapped
    // without stepping.
    for (double end = Clock::Real() + driver.timeout; !TryTapInSpace(driver, name); driver.Step(0.1))
        if (Clock::Real() > end) throw DriverError("no " + std::string(name) + " can be tapped");
}

[[maybe_unused]] const bool tapStepAdded = Driver::AddStep("tap", TapInSpace);

}  // namespace

bool TryTapInSpace(Driver& driver, std::string_view name) {
    if (!EventSystem::enabled || !SceneMainCamera::Instance()) return false;
    for (auto& scene : World::Scenes())
        if (auto pixel = FindInSpace(scene->root, name)) {
            driver.Touch(*pixel, 0);
            return true;
        }
    return false;
}

}  // namespace game
