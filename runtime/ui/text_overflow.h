// Text that continues from one box in the next:
//
//   for (auto rest = story; !rest.empty();) rest = FillWithText(AddBox(), rest);
#pragma once
#include <string>
#include "runtime/forward.h"

namespace rt {

// Gives the label as many wrapped lines of the text as fit its rectangle, and at least one. Returns the rest, with the markup
// that is in effect at that point; empty if everything fits.
std::string FillWithText(Label& box, const std::string& text);

}  // namespace rt
