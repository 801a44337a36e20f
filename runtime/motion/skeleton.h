// Animated portraits on a canvas: an image and a list of named animations.
#pragma once
#include "runtime/base/shared.h"
#include "runtime/content/record.h"
#include "runtime/draw/sprite.h"
#include "runtime/ui/graphic.h"

namespace rt {

struct SkeletonMotion {
    std::string name;
    float length = 2;
    FIELDS(name, length)
};
struct SkeletonData {
    SpritePtr picture;
    std::vector<SkeletonMotion> motions;  // empty in a placeholder, which accepts any animation name
    const SkeletonMotion* Find(std::string_view name) const;
    FIELDS(picture, motions)
};
using SkeletonPtr = Shared<Record<SkeletonData>>;

class SkeletonGraphic : public Graphic {
    COMPONENT(SkeletonGraphic, Graphic)
    FIELDS(data)

public:
    const SkeletonPtr& Data() const { return data; }
    void SetData(SkeletonPtr to);  // stops playback
    bool Has(std::string_view motion) const;
    void Play(std::string motion, bool loop = true, float speed = 1);
    const std::string& Playing() const { return playing; }  // empty when stopped
    double Time() const;                                    // within the current animation

    void Paint(Painter& painter) override;

private:
    SkeletonPtr data;
    std::string playing;
    bool loop = true;
    float speed = 1;
    double begun = 0;
};

}  // namespace rt
