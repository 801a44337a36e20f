// Values that members of enumerations carry: ATTRIBUTES(ERace, StringAttribute, {Hero, "1300"}, ...)
#pragma once
#include <string_view>

namespace Norvane {

struct StringAttribute {
    std::string_view Value;  // a message id, a colour, a name of an animation
};

}  // namespace Norvane
