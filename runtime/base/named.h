#pragma once

namespace rt {

struct Type;

// The root of all classes that can say what they are.
class Named {
public:
    static const Type rtType;
    virtual ~Named() = default;
    virtual const Type& GetType() const { return rtType; }
};
// A value of the same class with equal fields.
Named* CloneNamed(const Named& value);

}  // namespace rt
