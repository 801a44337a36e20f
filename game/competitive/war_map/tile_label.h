// A caption above a map tile. It faces the camera:  <object position="0 1.9 0"><TileLabel/></object>
#pragma once
#include "runtime/draw/stage/line_renderer.h"

namespace game {

class TileLabel : public SpriteRenderer {
    COMPONENT(TileLabel, SpriteRenderer)
    FIELDS()

public:
    TileLabel() { billboard = true; }
    void SetText(std::string_view text);
};

}  // namespace game
