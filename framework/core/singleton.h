// A singleton component: taken from a scene, or created on first use.
#pragma once
#include "framework/forward.h"
#include "runtime/base/log.h"
#include "runtime/object/object.h"

namespace Norvane {

Component& FindOrCreateSingleton(const Type& type);

template <class T> class TSingleton : public Component {
public:
    static T& instance() {
        // Searches only while the reference is empty; the cast relies on getting a component of
        // type T back.
        if (!_instance) _instance = &static_cast<T&>(FindOrCreateSingleton(T::rtType));
        return *_instance;
    }
    static bool CheckExist() { return bool(_instance); }  // creates nothing

protected:
    void Awake() override {
        Ref<T> self = static_cast<T*>(this);
        // The reference may already hold this component, if instance() found it before its Awake.
        // Only a different one makes this a duplicate, which must return before it takes over the
        // reference.
        if (_instance && _instance != self) {
            LogWarning("Duplicated instance will be destroyed: " + Name());
            return GetObject().DestroyNow();
        }
        _instance = self;
        GetObject().MakePersistent();
    }
    void OnDestroy() override {
        // A destroyed duplicate must leave the surviving instance registered.
        if (!_instance.Same(Ref<T>(static_cast<T*>(this)))) return;
        _instance = nullptr;
        LogInfo("Clear destroyed instance");
    }

private:
    static inline Ref<T> _instance;
};

}  // namespace Norvane
