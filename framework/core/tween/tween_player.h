// Plays the animation that a template lists for a screen, a panel or an effect: forward to show it, backward to hide it.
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
    // The action runs at the end, whichever way it is reached; inside the call if there is nothing to play. Whoever gets the
    // sequence may pause or rewind it.
    Sequence PlayForward(Action<> onComplete = {});
    Sequence PlayBackward(Action<> onComplete = {});  // from the end, wherever it is
    Sequence CompleteTween(Action<> onComplete = {});
    Sequence Rewind();
    // These leave a play that is under way alone: the action runs at once.
    Sequence PlayForwardSolid(Action<> onComplete = {});
    Sequence PlayBackwardSolid(Action<> onComplete = {});

    void SetFastMode(bool enable) { isFastMode = enable; }
    bool IsPlaying() const { return sequence.IsPlaying(); }
    bool IsListTweenerEmpty() const { return tweeners.empty(); }

    Ease easeMode = Ease::Linear;  // bends the whole, besides what each step says for itself
    Loops loopMode = Loops::BackAndForth;
    int loopTimes = 0;
    bool ignoreTimeScale = false;
    bool isFastMode = false;  // every play is at its end inside the call
    std::vector<Own<ITweener>> tweeners;

protected:
    void SetUp() override;
    void OnDestroy() override;

private:
    void GenerateSequence();

    Sequence sequence;  // built once, and played again and again
};

}  // namespace Norvane
