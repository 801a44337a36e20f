// Script steps for the world war's map:
//
//  warmap tap TILE          taps a tile through the lobby
//  warmap owner TILE CAMP   fails unless the tile belongs to that camp
//  warmap mark              remembers the camera's view
//  warmap same, moved       fail unless the view is, or is no longer, the remembered one
#include "app/driver.h"
#include "game/competitive/war_map/grid.h"
#include "game/competitive/war_map/world_war_camera.h"

namespace game {
namespace {

struct WarMapView {
    Vector3 position;
    bool isFar;
} markedWarMapView;

WarMapView CurrentWarMapView() { return {WorldWarCamera::Instance->GetTransform().Position(), WorldWarCamera::Instance->IsFar}; }

void WarMapStep(Driver& driver, std::string_view line) {
    auto action = TakeWord(line);
    auto takeTile = [&] { return Ref<Grid>(Grid::Instance())->worldwarTileList.At(TakeNumber<int>(line)); };
    if (action == "tap") {
        driver.Touch(WorldWarCamera::Instance->Cam().WorldToScreen(takeTile()->GetTransform().Position()).XY(), 0);
    } else if (action == "owner") {
        int owner = int(takeTile()->CampType());
        if (owner != TakeNumber<int>(line)) throw DriverError(Format("the tile belongs to camp {0}", owner));
    } else if (action == "mark") {
        markedWarMapView = CurrentWarMapView();
    } else if (action == "same" || action == "moved") {
        auto view = CurrentWarMapView();
        bool isSame = Distance(view.position, markedWarMapView.position) < 0.01f && view.isFar == markedWarMapView.isFar;
        if (isSame != (action == "same")) throw DriverError(isSame ? "the view is the same" : "the view has changed");
    } else {
        throw DriverError("unknown step: warmap " + std::string(action));
    }
}

[[maybe_unused]] const bool warMapStepAdded = Driver::AddStep("warmap", WarMapStep);

}  // namespace
}  // namespace game
