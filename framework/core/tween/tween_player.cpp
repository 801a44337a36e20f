/*
 * Builds one sequence from the listed tweeners at first use and plays it in either direction. Each
 * play call prepares the tweeners, replaces the callbacks of the previous playback and moves the
 * sequence to the end it starts from. In fast mode it also reaches the other end inside the call.
 * With no tweeners there is no sequence, and the action runs at once.
 */
#include "framework/core/tween/tween_player.h"

#include "runtime/base/type.h"

namespace Norvane {

REGISTER(TweenPlayer)

namespace {

// Ends a playback that does not take place.
Sequence Skip(const Action<>& onComplete) {
    onComplete();
    return {};
}

}  // namespace

void TweenPlayer::SetUp() {
    // Empty entries go first, so the row numbers in messages count the remaining tweeners, from 1.
    std::erase_if(tweeners, [](auto& tweener) { return !tweener; });
    for (std::size_t i = 0; i < tweeners.size(); ++i)
        tweeners[i]->SetUp(Name() + ".TweenPlayer.tweeners, row " + std::to_string(i + 1));
}

void TweenPlayer::GenerateSequence() {
    // A sequence once built is kept, so later changes to the tweeners, easing or loops do not
    // reach it.
    if (sequence) return;
    sequence = NewSequence();
    sequence.SetEase(easeMode).SetUnscaled(ignoreTimeScale).Keep();
    for (auto& tweener : tweeners) tweener->AddTask(sequence);
    if (loopTimes) sequence.SetLoops(loopTimes, loopMode);
    sequence.GoTo(0).Rewind();  // applies the start values and pauses
}

Sequence TweenPlayer::PlayForward(Action<> onComplete) {
    if (isFastMode) return CompleteTween(std::move(onComplete));
    if (IsListTweenerEmpty()) return Skip(onComplete);
    GenerateSequence();
    for (auto& tweener : tweeners) tweener->BeforePlayForward();
    // Rewind calls OnRewind, which may still hold the action of a backward playback. Both
    // callbacks are therefore cleared first, and the new action is set afterwards.
    sequence.OnRewind({}).OnComplete({}).Rewind().OnComplete(std::move(onComplete)).PlayForward();
    return sequence;
}

Sequence TweenPlayer::CompleteTween(Action<> onComplete) {
    if (IsListTweenerEmpty()) return Skip(onComplete);
    GenerateSequence();
    for (auto& tweener : tweeners) tweener->BeforePlayForward();
    auto played = sequence;  // the action may destroy this component
    played.OnRewind({}).OnComplete({}).Rewind().OnComplete(std::move(onComplete)).Complete(Calls::Own);
    return played;
}

Sequence TweenPlayer::PlayBackward(Action<> onComplete) {
    if (IsListTweenerEmpty()) return Skip(onComplete);
    GenerateSequence();
    for (auto& tweener : tweeners) tweener->BeforePlayBackward();
    auto played = sequence;
    // OnComplete fires only if this component is destroyed during playback; the action must run then too.
    played.OnComplete(onComplete).OnRewind(std::move(onComplete)).Complete(Calls::None);
    // Rewinding reaches the start inside the call and so runs the action through OnRewind.
    if (isFastMode) played.Rewind();
    else played.PlayBackward();
    return played;
}

Sequence TweenPlayer::Rewind() {
    if (IsListTweenerEmpty()) return {};
    GenerateSequence();
    sequence.Rewind();
    return sequence;
}

Sequence TweenPlayer::PlayForwardSolid(Action<> onComplete) {
    if (!IsPlaying()) return PlayForward(std::move(onComplete));
    return Skip(onComplete);
}

Sequence TweenPlayer::PlayBackwardSolid(Action<> onComplete) {
    if (!IsPlaying()) return PlayBackward(std::move(onComplete));
    return Skip(onComplete);
}

// Killing a sequence in progress completes it, which runs the pending action; after a finished
// playback the action is not run again.
void TweenPlayer::OnDestroy() { sequence.Kill(IsPlaying()); }

}  // namespace Norvane
