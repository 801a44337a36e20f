// Shows a unit's model as scenery. The layout part is "map_figure".
#pragma once
#include "game/ui/screen.h"

namespace game {

class MapFigure : public Component {
    COMPONENT(MapFigure, Component)
    FIELDS(model)

protected:
    void Start() override;

private:
    std::string model;
};

}  // namespace game
