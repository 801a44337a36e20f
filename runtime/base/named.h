#pragma once
#include "runtime/forward.h"

namespace rt {

// The root of all classes with run-time reflection.
class Named {
public:
    static const Type rtType;
    virtual ~Named() = default;
    virtual const Type& GetType() const { return rtType; }
};
// Creates an instance of the same class and copies the fields.
Named* CloneNamed(const Named& value);

}  // namespace rt
