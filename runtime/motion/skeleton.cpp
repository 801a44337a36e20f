/*
 * Paints an animated figure into a canvas rectangle and keeps track of its current motion. Play
 * checks the name against the data, then stores the name, the rate and the starting clock time.
 * Nothing is advanced per frame: Time derives the position from the clock whenever a pose is
 * needed. A model is posed and rendered to an image that is then painted, while a picture is
 * painted directly. SetData clears the motion, so Play has to come after it.
 */
#include "runtime/motion/skeleton.h"

#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/draw/draw_frame.h"
#include "runtime/draw/painter.h"
#include "runtime/frame/clock.h"
#include "runtime/ui/rect_transform.h"

namespace rt {

REGISTER(SkeletonClip)
REGISTER(SkeletonData)
REGISTER(SkeletonGraphic)

namespace {

// "hero_12_SkeletonData" uses the image "hero_12", or a generated figure if that is missing.
Shared<Content> MakePlaceholder(const std::string& address, const Type*) {
    auto record = MakeShared<Record<SkeletonData>>();
    if (auto model = GetBuiltIn<Mesh>(address); model && model->rig) {  // a model file needs no record
        record->value.model = model;
        return record;
    }
    // Without the suffix rfind gives npos, and substr then keeps the whole address.
    auto name = address.substr(0, address.rfind("_SkeletonData"));
    record->value.picture = GetContent<Sprite>(ContentExists(name) ? name : name + "_figure");
    return record;
}
[[maybe_unused]] const bool placeholders = AddPlaceholders(Record<SkeletonData>::rtContent, "*", MakePlaceholder);

}  // namespace

const SkeletonClip* SkeletonData::Find(std::string_view name) const {
    auto found = std::ranges::find(motions, name, &SkeletonClip::name);
    return found == motions.end() ? nullptr : &*found;
}

float SkeletonData::LengthOf(std::string_view name) const {
    if (model) return model->rig ? model->rig->ClipLength(name) : 0;
    if (motions.empty()) return 1;
    auto* motion = Find(name);
    return motion ? motion->length : 0;
}

void SkeletonGraphic::SetData(SkeletonPtr to) {
    data = std::move(to);
    playing.clear();
    Changed();
}

bool SkeletonGraphic::Has(std::string_view motion) const {
    // A listed clip counts even at length 0, while a model's clip or a placeholder's name is
    // recognised by its positive length.
    return data && (data->value.Find(motion) || data->value.LengthOf(motion) > 0);
}

void SkeletonGraphic::Play(std::string motion, bool looping, float rate) {
    if (!Has(motion)) {
        LogError(Name() + " has no motion " + motion);
        return;
    }
    playing = std::move(motion);
    loop = looping;
    speed = rate;
    begun = Clock::Game();
    Changed();
}

double SkeletonGraphic::Time() const {
    if (playing.empty()) return 0;
    double time = (Clock::Game() - begun) * speed;
    double length = data->value.LengthOf(playing);
    // fmod by 0 gives NaN, so a looping motion of length 0 is clamped like one that does not loop.
    return loop && length > 0 ? std::fmod(time, length) : std::min(time, length);
}

void SkeletonGraphic::PaintModel(Painter& painter, const Mesh& model) {
    constexpr float margin = 1.2f;  // room for poses that leave the rest pose's bounds
    Rect area = GetRectTransform().GetRect();
    if (area.width <= 0 || area.height <= 0) return;
    std::array<AffineTransform, maxJoints> pose;
    auto joints = std::span(pose).first(model.rig ? model.rig->JointCount() : 0);
    if (model.rig) model.rig->Pose(playing, float(Time()), joints);

    auto& bounds = model.GetBounds();
    // With radius 2 the camera stands 5 away and the far plane is at 10, so the bounding sphere
    // lies between depths 3 and 7.
    float distance = bounds.Radius() * 2 + 1;
    view.camera = LookingAt(bounds.center + Vector3(0, 0, distance), bounds.center);
    view.farPlane = distance * 2;
    // Fits the tighter side: bounds 2 wide and 3 high in an area of 100 by 300 need a height of 2
    // * 300 / 100 = 6, which gives 6 / 2 * 1.2 = 3.6.
    view.orthographicSize = std::max(bounds.size.y, bounds.size.x * area.height / area.width) / 2 * margin;
    view.meshes.assign(1, {.mesh = &model, .joints = joints, .surface = {.shading = Shading::Flat}});
    FitToCanvasArea(image, area.Size());
    RenderStage(view, *image);
    painter.Image(image, area, {0, 0, 1, 1}, StartPaint(painter));
    if (!playing.empty()) RequestRedraw();
}

void SkeletonGraphic::Paint(Painter& painter) {
    if (data && data->value.model) PaintModel(painter, *data->value.model);
    else if (data && data->value.picture) data->value.picture->Paint(painter, GetRectTransform().GetRect(), GetColor());
}

}  // namespace rt
