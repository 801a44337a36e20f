// Implemented by pools that can be emptied.
#pragma once

namespace Norvane {

class ICleanable {
public:
    virtual void CleanUp() = 0;

protected:
    ~ICleanable() = default;
};

}  // namespace Norvane
