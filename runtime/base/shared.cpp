#include "runtime/base/shared.h"

#include <stdexcept>

namespace rt {

void ThrowNullShared() { throw std::logic_error("a null shared pointer was dereferenced"); }

}  // namespace rt
