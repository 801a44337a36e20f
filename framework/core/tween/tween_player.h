// Plays the tweens listed in a template for a screen, panel or effect: forward to show it, backward to hide it.
#pragma once
#include <vector>
#include "framework/core/tween/tweener.h"
#include "runtime/base/values.h"
#include "runtime/motion/tween.h"
#include "runtime/object/component.h"

namespace Norvane {

class TweenPlayer : public Component {
    COMPONENT(TweenPlayer, Component)
    FIELDS(easeMode, loopMode, loopTimes, ignoreTimeScale, isFastMode, tweeners)

public:
    // The action runs at the end, however it is reached; inside the call if there are no tweens. The caller may pause or
    // rewind the returned sequence.
    Sequence PlayForward(Action<> onComplete = {});
    Sequence PlayBackward(Action<> onComplete = {});  // always starts from the end
    Sequence CompleteTween(Action<> onComplete = {});
    Sequence Rewind();
    // These do not interrupt playback in progress: the action then runs at once.
    Sequence PlayForwardSolid(Action<> onComplete = {});
    Sequence PlayBackwardSolid(Action<> onComplete = {});

    void SetFastMode(bool enable) { isFastMode = enable; }
    bool IsPlaying() const { return sequence.IsPlaying(); }
    bool IsListTweenerEmpty() const { return tweeners.empty(); }

    Ease easeMode = Ease::Linear;  // applied to the whole sequence, on top of each step's easing
    Loops loopMode = Loops::PingPong;
    int loopTimes = 0;
    bool ignoreTimeScale = false;
    bool isFastMode = false;  // playback completes inside the call
    std::vector<Polymorphic<ITweener>> tweeners;

protected:
    void SetUp() override;
    void OnDestroy() override;

private:
    void GenerateSequence();

    Sequence sequence;  // built once and reused
};

}  // namespace Norvane
