// Services: parts of the framework and the game that are looked up by interface.
#pragma once
#include <string_view>
#include "framework/forward.h"
#include "runtime/object/component.h"

namespace Norvane {

// Which interface a service serves. Each interface names itself: static constexpr std::string_view Name = "IUpdateManager".
class ServiceId {
public:
    template <class T> static constexpr ServiceId Of() { return ServiceId(T::Name); }
    std::string_view Name() const { return name; }
    friend bool operator==(ServiceId a, ServiceId b) { return a.name.data() == b.name.data(); }

private:
    constexpr explicit ServiceId(std::string_view name) : name(name) {}
    std::string_view name;
};

class IService {
public:
    virtual ~IService() = default;
    virtual Entity* AsEntity() = 0;
    virtual Norvane::ServiceId ServiceId() const = 0;
    virtual void CleanUp() {}  // called after a main scene is left
};

void AddService(IService& service);
void RemoveService(IService& service);

// Registered from Awake until it is destroyed.
template <class T> class PermanentService : public Component, public T {
public:
    Entity* AsEntity() override { return this; }
    Norvane::ServiceId ServiceId() const override { return Norvane::ServiceId::Of<T>(); }

protected:
    void Awake() override { AddService(*this); }
    void OnDestroy() override { RemoveService(*this); }
};

// Registered while it is enabled.
// Unused interface (docs/architecture.md)
template <class T> class DynamicGameService : public Component, public T {
public:
    Entity* AsEntity() override { return this; }
    Norvane::ServiceId ServiceId() const override { return Norvane::ServiceId::Of<T>(); }

protected:
    void OnEnable() override { AddService(*this); }
    void OnDisable() override { RemoveService(*this); }
};

}  // namespace Norvane
