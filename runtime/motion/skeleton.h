// Animated portraits on a canvas: a flat skinned glTF model with named clips, or an image and a list of animation names.
#pragma once
#include "runtime/base/shared.h"
#include "runtime/content/record.h"
#include "runtime/draw/sprite.h"
#include "runtime/draw/stage/stage_view.h"
#include "runtime/ui/graphic.h"

namespace rt {

struct SkeletonClip {
    std::string name;
    float length = 2;
    FIELDS(name, length)
};
struct SkeletonData {
    MeshPtr model;                      // faces +z, and is drawn unlit in the order of its file, fitted into the rectangle
    SpritePtr picture;                  // shown if there is no model
    std::vector<SkeletonClip> motions;  // empty in a placeholder, which accepts any animation name
    const SkeletonClip* Find(std::string_view name) const;
    float LengthOf(std::string_view name) const;  // 0 if there is no such animation
    FIELDS(model, picture, motions)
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
    double Time() const;  // within the current animation

    void Paint(Painter& painter) override;

private:
    void PaintModel(Painter& painter, const Mesh& model);

    SkeletonPtr data;
    std::string playing;
    bool loop = true;
    float speed = 1;
    double begun = 0;
    StageView view;
    Shared<Texture> image;
};

}  // namespace rt
