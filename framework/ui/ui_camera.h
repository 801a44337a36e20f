// Marks the UI camera, so that scenes can temporarily change its culling mask.
#pragma once
#include <cstdint>
#include "framework/forward.h"
#include "runtime/base/math.h"
#include "runtime/object/component.h"

namespace Norvane {

class UICamera : public Component {
    COMPONENT(UICamera, Component)
    FIELDS()

public:
    static UICamera* Instance() { return instance.get(); }
    Camera& Cam() const { return *cam; }
    Vector3 ViewportToWorldPoint(Vector3 point) const;
    void SetCullingMask(std::uint32_t mask);
    void ResetCullingMask() { SetCullingMask(originMask); }

protected:
    void Awake() override;

private:
    static inline Ref<UICamera> instance;
    Ref<Camera> cam;
    std::uint32_t originMask = 0;
};

}  // namespace Norvane
