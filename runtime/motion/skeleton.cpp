#include "runtime/motion/skeleton.h"

#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/frame/clock.h"
#include "runtime/ui/rect_transform.h"

namespace rt {

REGISTER(SkeletonMotion)
REGISTER(SkeletonData)
REGISTER(SkeletonGraphic)

namespace {

// "hero_12_SkeletonData" uses the image "hero_12", or a generated figure if that is missing.
Shared<Content> MakePlaceholder(const std::string& address, const Type*) {
    auto record = MakeShared<Record<SkeletonData>>();
    auto name = address.substr(0, address.rfind("_SkeletonData"));
    record->value.picture = GetContent<Sprite>(ContentExists(name) ? name : name + "_figure");
    return record;
}
[[maybe_unused]] const bool placeholders = AddPlaceholders(Record<SkeletonData>::rtContent, "*", MakePlaceholder);

}  // namespace

const SkeletonMotion* SkeletonData::Find(std::string_view name) const {
    auto found = std::ranges::find(motions, name, &SkeletonMotion::name);
    return found == motions.end() ? nullptr : &*found;
}

void SkeletonGraphic::SetData(SkeletonPtr to) {
    data = std::move(to);
    playing.clear();
    Changed();
}

bool SkeletonGraphic::Has(std::string_view motion) const {
    return data && (data->value.motions.empty() || data->value.Find(motion));
}

void SkeletonGraphic::Play(std::string motion, bool again, float rate) {
    if (!Has(motion)) return LogError(Name() + " has no motion " + motion);
    playing = std::move(motion);
    loop = again;
    speed = rate;
    begun = Clock::Game();
}

double SkeletonGraphic::Time() const {
    if (playing.empty()) return 0;
    double time = (Clock::Game() - begun) * speed;
    auto* motion = data->value.Find(playing);
    double length = motion ? motion->length : 1;
    return loop && length > 0 ? std::fmod(time, length) : std::min(time, length);
}

void SkeletonGraphic::Paint(Painter& painter) {
    if (data && data->value.picture) data->value.picture->Paint(painter, GetRectTransform().GetRect(), GetColor());
}

}  // namespace rt
