// Script steps for the mini-games. They play by looking at the screen and touching it:
//
//  mini_game ID              opens a mini-game's lobby, as a mission's redirect button does
//  eggs hatch COLOR COUNT    touches eggs of the color (White, Pink or Blue) until this many of them have hatched
//  eggs burn                 touches one egg until it has burnt
//  archery hit COUNT         shoots this many arrows, each when a target is in the sight
//  archery miss COUNT        the same when the sight is far from every target
#include "app/driver.h"
#include "game/minigames/archery/archery_field_manager.h"
#include "game/minigames/archery/ui_archery_field_main.h"
#include "game/minigames/burn/egg_controller.h"
#include "game/minigames/burn/ui_chicken_burn.h"
#include "runtime/draw/camera.h"

namespace game {

namespace {

template <class T> Object& ArcadeObject() {
    auto* found = World::Find<T>();
    if (!found) throw DriverError(std::string("there is no ") + T::rtType.name);
    return found->GetObject();
}

template <class Done, class Act> void RepeatUntil(Driver& driver, Done done, Act act) {
    for (double end = Clock::Real() + driver.timeout; !done(); act())
        if (Clock::Real() > end) throw DriverError("the mini-game did not get there in time");
}

void MiniGameStep(Driver&, std::string_view arguments) { Game::OpenMiniGame(TakeNumber<int>(arguments)); }

void TouchEgg(Driver& driver, const EggController& egg) {
    driver.Touch(CanvasToPixel(egg.Rigidbody().Position()), 0.05);
    driver.Step(0.05);
}

void EggsStep(Driver& driver, std::string_view arguments) {
    auto action = TakeWord(arguments), color = TakeWord(arguments);
    int count = TakeOptionalNumber(arguments);
    driver.Until("MouseSensor");
    std::vector<Ref<EggController>> eggs;
    for (auto* egg : ArcadeObject<UIChickenBurn>().GetAllInChildren<EggController>(false))
        if (color.empty() || NameOf(egg->Type()) == color) eggs.push_back(egg);
    auto isEgg = [](auto& egg) { return egg->IsEgg(); };
    if (action == "burn") RepeatUntil(driver, [&] { return eggs.at(0)->IsDead(); }, [&] { TouchEgg(driver, *eggs.at(0)); });
    else if (action == "hatch")
        RepeatUntil(
            driver,
            [&] { return std::ssize(eggs) - std::ranges::count_if(eggs, isEgg) >= std::min<long>(count, std::ssize(eggs)); },
            [&] { TouchEgg(driver, **std::ranges::find_if(eggs, isEgg)); });
    else throw DriverError("unknown action " + std::string(action));
}

// The distance on the canvas between the sight and the nearest target.
float DistanceToTarget(const Object& sight) {
    float nearest = std::numeric_limits<float>::max();
    for (auto* part : ArcadeObject<ArcheryFieldManager>().GetAllInChildren<Transform>()) {
        if (part->Name() != "cs003_target") continue;
        Vector2 onCanvas = PixelToCanvas(SceneMainCamera::Instance()->Cam().WorldToScreen(part->Position()).XY());
        nearest = std::min(nearest, (onCanvas - sight.GetTransform().Position().XY()).Length());
    }
    return nearest;
}

void ArcheryStep(Driver& driver, std::string_view arguments) {
    constexpr float inSight = 30, outOfSight = 90, cooldown = 0.55f;
    auto action = TakeWord(arguments);
    int count = TakeNumber<int>(arguments);
    if (action != "hit" && action != "miss") throw DriverError("unknown action " + std::string(action));
    for (int shot = 0; shot < count; ++shot) {
        if (shot > 0) driver.Step(cooldown);
        driver.Until("aimImage");
        auto& sight = *ArcadeObject<UIArcheryFieldMain>().FindAnywhere("aimImage");
        RepeatUntil(
            driver, [&] { return action == "hit" ? DistanceToTarget(sight) < inSight : DistanceToTarget(sight) > outOfSight; },
            [&] { driver.Step(0.01); });
        driver.Press("shootBtn");
    }
}

[[maybe_unused]] const bool arcadeStepsAdded =
    Driver::AddStep("mini_game", MiniGameStep) && Driver::AddStep("eggs", EggsStep) && Driver::AddStep("archery", ArcheryStep);

}  // namespace

}  // namespace game
