#pragma once
#include "runtime/forward.h"

namespace rt {

// The root of all classes with run-time reflection.
class Reflected {
public:
    static const Type rtType;
    virtual ~Reflected() = default;
    virtual const Type& GetType() const { return rtType; }
};
// Creates an instance of the same class and copies the fields.
Reflected* CloneReflected(const Reflected& value);

}  // namespace rt
