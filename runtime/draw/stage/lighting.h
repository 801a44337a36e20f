// Light, sky and fog of a 3D scene, and its post-processing settings.
#pragma once
#include "runtime/base/math.h"
#include "runtime/content/record.h"
#include "runtime/object/component.h"

namespace rt {

// The defaults are daylight. Light colors may exceed 1, so they are vectors.
struct Lighting {
    Vector3 toSun{-0.55f, 0.74f, -0.38f};
    Vector3 sun{1.08f, 1.03f, 0.92f}, shade{0.56f, 0.64f, 0.8f};
    Color zenith = Color::Hex(0x4C94E8), horizon = Color::Hex(0xD4ECF4), fog = Color::Hex(0xC4E4EC);
    float fogStart = 55, fogEnd = 190;  // distance from the camera
    FIELDS(toSun, sun, shade, zenith, horizon, fog, fogStart, fogEnd)
};

struct FogSettings {
    Color color;
    float start = 0, end = 0;
    bool IsSet() const { return end > start; }
    FIELDS(color, start, end)
};

// Overrides the fog of every scene while active.
struct FogOverride {
    FogSettings settings;
    bool active = false;
};
inline FogOverride fogOverride;

// A camera uses the most recently enabled one on its layers. Without any, it renders in daylight on its background color.
class SceneLighting : public Component {
    COMPONENT(SceneLighting, Component)
    FIELDS(preset, custom, sky, shadowRadius)

public:
    Shared<Record<Lighting>> preset;  // such as "light_dusk"
    Lighting custom;                  // used if there is no preset
    bool sky = true;
    float shadowRadius = 55;  // scenery casts shadows within this distance of the object; 0 disables them
    const Lighting& Current() const { return preset ? preset->value : custom; }
    static const SceneLighting* For(std::uint32_t layers);

private:
    void OnEnable() override;
    void OnDisable() override;
};

// Applies to every camera that has `postEffects` on and renders this object's layer.
class PostProcessVolume : public Component {
    COMPONENT(PostProcessVolume, Component)
    FIELDS(vignette, vignetteColor, motionBlur, tint, greyscale)

public:
    bool vignette = false;
    Color vignetteColor = Color::Hex(0x5A0814, 0.75f);
    bool motionBlur = false;  // stored, not rendered
    Color tint;
    float greyscale = 0;
    static const PostProcessVolume* For(std::uint32_t layers);

private:
    void OnEnable() override;
    void OnDisable() override;
};

}  // namespace rt
