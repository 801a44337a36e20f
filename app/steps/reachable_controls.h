// What a player can press at the moment, for the steps that explore the game by themselves.
#pragma once
#include <string>
#include <vector>
#include "runtime/base/entity.h"
#include "runtime/base/math.h"
#include "runtime/forward.h"

namespace app {

struct ReachableControl {
    rt::Ref<rt::Object> object;
    std::string path;
    rt::Vector2 pixel;
};

// Those on the canvas in drawing order, then those in the scene. Empty while all input is off.
std::vector<ReachableControl> ReachableControls();

// Controls of the top screen that must be scrolled into view first.
std::vector<rt::Ref<rt::Object>> ScrolledOutControls();

// Confirming it would end the session.
bool IsQuitQuestionOpen();

}  // namespace app
