// Groups of objects whose time scale is set together, apart from the global one.
#pragma once
#include <map>
#include <string>
#include <vector>
#include "framework/forward.h"

namespace Norvane {

// An object with its own time scale.
class ITimeHandler {
public:
    virtual void UpdateTimeScale(float timeScale) = 0;

protected:
    ~ITimeHandler() = default;
};

class TimeScaleController {
public:
    void AddTimeHandler(const std::string& groupId, Ref<ITimeHandler> handler);
    void RemoveHandler(const std::string& groupId, const Ref<ITimeHandler>& handler);
    void SetTimeScale(const std::string& groupId, float timeScale) const;  // throws for an unknown group

private:
    std::map<std::string, std::vector<Ref<ITimeHandler>>> timeHandlerGroupMap;
};

}  // namespace Norvane
