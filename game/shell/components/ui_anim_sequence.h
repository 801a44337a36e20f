// A looping UI animation, such as a bouncing arrow. Its steps are defined in the template.
#pragma once
#include "game/common.h"
#include "runtime/base/enumeration.h"
#include "runtime/motion/tween.h"

namespace game {

ENUM(AnimType, DOAnchorPosX, DOAnchorPosY, Interval)

struct AnimMove {
    float m_EndValue = 20;
    float m_Duration = 0.2f;
    bool m_DoLoop = true;
    int m_Loops = 2;
    Loops m_LoopType = Loops::BackAndForth;
    FIELDS(m_EndValue, m_Duration, m_DoLoop, m_Loops, m_LoopType)
};
struct AnimInterval {
    float m_Interval = 0.8f;
    FIELDS(m_Interval)
};
// One step; only the member that matches its type is used.
struct AnimData {
    AnimType m_AnimType{};
    AnimMove m_AnimTypeDataDOAnchorPosX, m_AnimTypeDataDOAnchorPosY;
    AnimInterval m_AnimTypeDataInterval;
    FIELDS(m_AnimType, m_AnimTypeDataDOAnchorPosX, m_AnimTypeDataDOAnchorPosY, m_AnimTypeDataInterval)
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
    Ref<RectTransform> target;  // defaults to its own transform
    int m_Loops = -1;           // -1 loops forever
    std::vector<AnimData> m_AnimDatas;
    bool m_StartOnEnable = true, m_StopOnDisable = true, m_ResetPositionOnComplete = true;
    Sequence sequence;
};

}  // namespace game
