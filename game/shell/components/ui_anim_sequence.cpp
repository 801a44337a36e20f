#include "game/shell/components/ui_anim_sequence.h"

#include "runtime/base/type.h"
#include "runtime/motion/transform_tweens.h"

namespace game {

REGISTER(AnimTypeDataMove)
REGISTER(AnimTypeDataDOAnchorPosX)
REGISTER(AnimTypeDataDOAnchorPosY)
REGISTER(AnimTypeDataInterval)
REGISTER(AnimData)
REGISTER(UIAnimSequence)

void AnimTypeData::AddTween(const Sequence& sequence, const Target& target) const {
    if (auto tween = GetTween(target)) sequence.Append(tween);
}

Tween AnimTypeDataMove::WithLoops(const Tween& move) const { return m_DoLoop ? move.SetLoops(m_Loops, m_LoopType) : move; }

Tween AnimTypeDataDOAnchorPosX::GetTween(const Target& target) const {
    return WithLoops(MoveAnchoredX(target, m_EndValue, m_Duration));
}
Tween AnimTypeDataDOAnchorPosY::GetTween(const Target& target) const {
    return WithLoops(MoveAnchoredY(target, m_EndValue, m_Duration));
}

void AnimTypeDataInterval::AddTween(const Sequence& sequence, const Target&) const { sequence.AppendGap(m_Interval); }

const AnimTypeData& AnimData::Data() const {
    static const AnimTypeData none;
    switch (m_AnimType) {
        case AnimType::DOAnchorPosX: return m_AnimTypeDataDOAnchorPosX;
        case AnimType::DOAnchorPosY: return m_AnimTypeDataDOAnchorPosY;
        case AnimType::Interval: return m_AnimTypeDataInterval;
    }
    return none;
}

void UIAnimSequence::StartSequence() {
    if (!target) target = &RectTransform::Of(*this);
    StopSequence();
    m_LocalPosO = target->LocalPosition();
    m_LocalRotation = target->LocalRotation();
    m_LocalScale = target->LocalScale();
    m_Sequence = NewSequence();
    for (auto& step : m_AnimDatas) step.Data().AddTween(m_Sequence, target);
    m_Sequence.SetLoops(m_Loops);
    if (m_ResetPositionOnComplete) m_Sequence.OnComplete({this, &UIAnimSequence::ResetTransform});
}

void UIAnimSequence::ResetTransform() {
    if (!target) return;
    target->SetLocalScale(m_LocalScale);
    target->SetLocalPosition(m_LocalPosO);
    target->SetLocalRotation(m_LocalRotation);
}

void UIAnimSequence::StopSequence() { std::exchange(m_Sequence, {}).Kill(true); }

void UIAnimSequence::OnEnable() {
    if (m_StartOnEnable) StartSequence();
}
void UIAnimSequence::OnDisable() {
    if (m_StopOnDisable) StopSequence();
}

}  // namespace game
