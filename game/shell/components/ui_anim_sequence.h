// A looping UI animation, such as a bouncing arrow. Its steps are defined in the template.
#pragma once
#include "game/common.h"
#include "runtime/base/enumeration.h"
#include "runtime/motion/tween.h"

namespace game {

ENUM(AnimType, DOAnchorPosX, DOAnchorPosY, Interval)

// The data of one kind of step. The base adds nothing.
struct AnimTypeData {
    using Target = Ref<RectTransform>;
    virtual ~AnimTypeData() = default;
    virtual Tween GetTween(const Target&) const { return {}; }
    virtual void AddTween(const Sequence& sequence, const Target& target) const;
};

struct AnimTypeDataMove : AnimTypeData {
    float m_EndValue = 20;
    float m_Duration = 0.2f;
    bool m_DoLoop = true;
    int m_Loops = 2;
    Loops m_LoopType = Loops::PingPong;
    FIELDS(m_EndValue, m_Duration, m_DoLoop, m_Loops, m_LoopType)

protected:
    Tween WithLoops(const Tween& move) const;
};
struct AnimTypeDataDOAnchorPosX : AnimTypeDataMove {
    FIELDS(BASE(AnimTypeDataMove))
    Tween GetTween(const Target& target) const override;
};
struct AnimTypeDataDOAnchorPosY : AnimTypeDataMove {
    FIELDS(BASE(AnimTypeDataMove))
    Tween GetTween(const Target& target) const override;
};
struct AnimTypeDataInterval : AnimTypeData {
    float m_Interval = 0.8f;
    FIELDS(m_Interval)
    void AddTween(const Sequence& sequence, const Target& target) const override;
};

// One step; only the data that matches its type is used.
struct AnimData {
    AnimType m_AnimType{};
    AnimTypeDataDOAnchorPosX m_AnimTypeDataDOAnchorPosX;
    AnimTypeDataDOAnchorPosY m_AnimTypeDataDOAnchorPosY;
    AnimTypeDataInterval m_AnimTypeDataInterval;
    FIELDS(m_AnimType, m_AnimTypeDataDOAnchorPosX, m_AnimTypeDataDOAnchorPosY, m_AnimTypeDataInterval)

    const AnimTypeData& Data() const;
};

class UIAnimSequence : public Component {
    COMPONENT(UIAnimSequence, Component)
    FIELDS(target, m_Loops, m_AnimDatas, m_StartOnEnable, m_StopOnDisable, m_ResetPositionOnComplete)
    METHODS(StartSequence, StopSequence)

public:
    void StartSequence();
    void StopSequence();  // jumps to the end

protected:
    void OnEnable() override;
    void OnDisable() override;
    void OnDestroy() override { StopSequence(); }

private:
    void ResetTransform();

    Ref<RectTransform> target;  // defaults to its own transform
    int m_Loops = -1;           // -1 loops forever
    std::vector<AnimData> m_AnimDatas;
    bool m_StartOnEnable = true, m_StopOnDisable = true, m_ResetPositionOnComplete = true;
    // The target's placement when the sequence started.
    Vector3 m_LocalPosO, m_LocalScale;
    Quaternion m_LocalRotation;
    Sequence m_Sequence;
};

}  // namespace game
