#include "game/maps/map_figure.h"

#include "game/maps/map_utils.h"

namespace game {

REGISTER(MapFigure)

void MapFigure::Start() {
    auto spawn = [this](const Object& sample) { Instantiate(sample, &GetObject()); };
    StartRoutine(this, "load", IfRunning::Refuse, StopWhen::Destroyed, WithTemplate(model, {this, spawn}));
}

}  // namespace game
