// Where parts may come, go or grow after the sketch, the layout of the screen itself takes over from the flow.
#pragma once
#include "runtime/object/object.h"
#include "runtime/standin/screen/node.h"

namespace rt::sketch {

void AddLiveLayout(Object& object, const Node& node);

}  // namespace rt::sketch
