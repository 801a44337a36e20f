#include "game/shell/components/ui_anim_sequence.h"

#include "runtime/base/type.h"
#include "runtime/motion/transform_tweens.h"

namespace game {

REGISTER(AnimMove)
REGISTER(AnimInterval)
REGISTER(AnimData)
REGISTER(UIAnimSequence)

namespace {

void Add(const Sequence& to, const AnimMove& move, Tween (*make)(const RectRef&, float, double), const RectRef& target) {
    auto tween = make(target, move.m_EndValue, move.m_Duration);
    if (move.m_DoLoop) tween.SetLoops(move.m_Loops, move.m_LoopType);
    to.Append(tween);
}

}  // namespace

void UIAnimSequence::StartSequence() {
    if (!target) target = &RectTransform::Of(*this);
    StopSequence();
    auto reset = [to = target, position = target->LocalPosition(), rotation = target->LocalRotation(),
                  scale = target->LocalScale()] {
        if (!to) return;
        to->SetLocalScale(scale);
        to->SetLocalPosition(position);
        to->SetLocalRotation(rotation);
    };
    sequence = NewSequence();
    for (auto& step : m_AnimDatas) {
        if (step.m_AnimType == AnimType::DOAnchorPosX) Add(sequence, step.m_AnimTypeDataDOAnchorPosX, MoveAnchoredX, target);
        if (step.m_AnimType == AnimType::DOAnchorPosY) Add(sequence, step.m_AnimTypeDataDOAnchorPosY, MoveAnchoredY, target);
        if (step.m_AnimType == AnimType::Interval) sequence.AppendGap(step.m_AnimTypeDataInterval.m_Interval);
    }
    sequence.SetLoops(m_Loops);
    if (m_ResetPositionOnComplete) sequence.OnComplete({target.get(), reset});
}

void UIAnimSequence::StopSequence() { std::exchange(sequence, {}).Kill(true); }

void UIAnimSequence::OnEnable() {
    if (m_StartOnEnable) StartSequence();
}
void UIAnimSequence::OnDisable() {
    if (m_StopOnDisable) StopSequence();
}

}  // namespace game
