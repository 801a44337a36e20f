// What a text says before the code fills it, and the longest that it will probably hold.
#pragma once
#include "runtime/standin/screen/outline.h"

namespace rt::sketch {

struct Value {
    std::string first, longest;
};
Value ValueOf(const Part& text);

}  // namespace rt::sketch
