/*
 * Builds the steps of an animation from declared data: a step either tweens one value of one
 * target or puts a gap into the sequence. SetUp checks and repairs the settings, AddTask makes the
 * tween and places it in the sequence, and BeforePlayForward or BeforePlayBackward then chooses
 * which callback will fire. The tween kept by AddTask is the state these calls share, so the
 * BeforePlay calls have to come after it. The TWEENER macros generate the concrete classes, which
 * differ in target type, value type and the call that makes the tween.
 */
#include "framework/core/tween/tweener.h"

#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/content/template.h"
#include "runtime/motion/curve.h"
#include "runtime/motion/graphic_tweens.h"
#include "runtime/motion/transform_tweens.h"
#include "runtime/object/object.h"

namespace Norvane {

REGISTER(ITweener)

namespace {

// After all steps so far, together with the last one, or at a time of its own.
ENUM(ETweenMode, Append, Join, Insert)

const std::string& LabelOf(const Component& component) { return component.Name(); }
// A component has a method for its name and a material has a field; the overload lets TweenerLabel
// treat both alike.
const std::string& LabelOf(const Material& material) { return material.name; }

// Tweens one value of one target from start to end.
template <class TTarget, class TValue> class NorvaneTweener : public ITweener {
    CLASS(NorvaneTweener, ITweener)
    FIELDS(target, tweenMode, insertSec, easeMode, easeCurve, start, end, fromImmediately, duration, loopMode, loopTimes,
           onComplete, onRewind)

public:
    // SetUp can ask for the label while the target is null, hence the placeholder.
    std::string TweenerLabel() const override { return target ? LabelOf(*target) : "---"; }

    // The two checks are independent. A missing target is logged but cannot be repaired here, so
    // AddTask tests for it again.
    void SetUp(const std::string& where) override {
        if (!target) LogError(where + ": the target is missing");
        if (loopTimes >= 0) return;
        LogError(where + ": " + TweenerLabel() + " loops endlessly, which would block its screen; it plays once");
        // With 0, AddTask sets no loops at all, which is the single play that the message
        // announces.
        loopTimes = 0;
    }

    void AddTask(const Sequence& sequence) override {
        // A step without a target adds nothing, and the other steps of the sequence still get
        // their places.
        if (!target) return;
        // GetTween supplies only the end value and the duration. The start value is applied here,
        // so the concrete classes need not deal with it.
        tween = GetTween().From(start, fromImmediately).SetEase(easeMode, easeCurve);
        // At 0 the loop settings are skipped and loopMode has no effect. Negative counts do not
        // get here if SetUp ran first.
        if (loopTimes) tween.SetLoops(loopTimes, loopMode);
        switch (tweenMode) {
            case ETweenMode::Append: sequence.Append(tween); break;
            case ETweenMode::Join: sequence.Join(tween); break;
            // insertSec is read in this mode only; the other two take their place from the steps
            // added before.
            case ETweenMode::Insert: sequence.Insert(insertSec, tween); break;
        }
    }

    // The same tween can be played in both directions, so each direction clears the other's
    // callback. Otherwise a handler left from an earlier backward play would still be set during a
    // forward one.
    void BeforePlayForward() override { tween.OnRewind({}).OnComplete({this, &NorvaneTweener::RaiseComplete}); }
    void BeforePlayBackward() override { tween.OnComplete({}).OnRewind({this, &NorvaneTweener::RaiseRewind}); }

protected:
    // AddTask calls this after its null check, so implementations may use the target without
    // testing it.
    virtual Tween GetTween() const = 0;

    // These are protected, not private, because the expressions passed to the macros below name
    // them inside the derived classes.
    TTarget target;
    TValue start{}, end{};
    float duration = 0;

private:
    void RaiseComplete() { Raise(onComplete); }
    void RaiseRewind() { Raise(onRewind); }
    // Taken by value, so the loop runs over its own TemplateCalls object and not over the member
    // while the calls execute.
    static void Raise(TemplateCalls calls) {
        for (auto& call : calls) call();
    }

    ETweenMode tweenMode = ETweenMode::Append;
    float insertSec = 0;
    Ease easeMode = Ease::Linear;
    Curve easeCurve;
    bool fromImmediately = false;
    Loops loopMode = Loops::PingPong;
    int loopTimes = 0;
    TemplateCalls onComplete, onRewind;
    // Not listed in FIELDS, since AddTask assigns it. It is kept so that the callbacks can be
    // switched before each play.
    Tween tween;
};
// Defines the static type record for every instantiation, all under the same type name. With
// constinit it must be initialized at compile time, so it does not depend on the order in which
// static objects are constructed.
template <class TTarget, class TValue> constinit const Type NorvaneTweener<TTarget, TValue>::rtType =
    RecordType<NorvaneTweener>("NorvaneTweener");

// The last argument is an expression, not a value: it is pasted into GetTween and evaluated anew
// on each call, where it can see the inherited target, end and duration.
#define TWEENER(Name, Target, Value, made)                    \
    class Name final : public NorvaneTweener<Target, Value> { \
        CLASS(Name, NorvaneTweener)                           \
        FIELDS()                                              \
        Tween GetTween() const override { return made; }      \
    };                                                        \
    REGISTER(Name)

// The first argument is the class name that templates refer to, so renaming one breaks the data
// that uses it.
TWEENER(CanvasGroupAlphaTweener, Ref<CanvasGroup>, float, FadeTo(target, end, duration))
TWEENER(ImageAlphaTweener, Ref<Image>, float, FadeTo(target, end, duration))
TWEENER(ImageColorTweener, Ref<Image>, Color, ColorTo(target, end, duration))
TWEENER(ImageFillTweener, Ref<Image>, float, FillTo(target, end, duration))

TWEENER(MaterialAlphaTweener, MaterialPtr, float, FadeTo(target, end, duration))
TWEENER(MaterialColorTweener, MaterialPtr, Color, ColorTo(target, end, duration))
TWEENER(MaterialOffsetTweener, MaterialPtr, Vector2, OffsetTo(target, end, duration))
TWEENER(MaterialTilingTweener, MaterialPtr, Vector2, TilingTo(target, end, duration))

TWEENER(RectTransformAnchorPosTweener, RectRef, Vector2, MoveAnchored(target, end, duration))
TWEENER(RectTransformAnchorPosXTweener, RectRef, float, MoveAnchoredX(target, end, duration))
TWEENER(RectTransformAnchorPosYTweener, RectRef, float, MoveAnchoredY(target, end, duration))
TWEENER(RectTransformSizeTweener, RectRef, Vector2, Resize(target, end, duration))
TWEENER(RectTransformSizeXTweener, RectRef, float, ResizeX(target, end, duration))
TWEENER(RectTransformSizeYTweener, RectRef, float, ResizeY(target, end, duration))
TWEENER(RectTransformPivotTweener, RectRef, Vector2, MovePivot(target, end, duration))
TWEENER(RectTransformPivotXTweener, RectRef, float, MovePivotX(target, end, duration))
TWEENER(RectTransformPivotYTweener, RectRef, float, MovePivotY(target, end, duration))

TWEENER(TransformMoveTweener, TransformRef, Vector3, MoveWorld(target, end, duration))
TWEENER(TransformMoveXTweener, TransformRef, float, MoveWorldX(target, end, duration))
TWEENER(TransformMoveYTweener, TransformRef, float, MoveWorldY(target, end, duration))
TWEENER(TransformMoveZTweener, TransformRef, float, MoveWorldZ(target, end, duration))
TWEENER(TransformLocalMoveTweener, TransformRef, Vector3, MoveLocal(target, end, duration))
TWEENER(TransformLocalMoveXTweener, TransformRef, float, MoveLocalX(target, end, duration))
TWEENER(TransformLocalMoveYTweener, TransformRef, float, MoveLocalY(target, end, duration))
TWEENER(TransformLocalMoveZTweener, TransformRef, float, MoveLocalZ(target, end, duration))
TWEENER(TransformScaleXTweener, TransformRef, float, ScaleToX(target, end, duration))
TWEENER(TransformScaleYTweener, TransformRef, float, ScaleToY(target, end, duration))
TWEENER(TransformScaleZTweener, TransformRef, float, ScaleToZ(target, end, duration))
TWEENER(TransformRotateQuaternionTweener, TransformRef, Quaternion, RotateWorld(target, end, duration))
TWEENER(TransformLocalRotateQuaternionTweener, TransformRef, Quaternion, RotateLocal(target, end, duration))

float EvenScale(Transform& transform) { return transform.LocalScale().x; }
// Writes all three axes although EvenScale reads only x. A scale of (1, 2, 3) tweened to 2
// therefore ends at (2, 2, 2), and uneven proportions are lost with the first write.
void SetEvenScale(Transform& transform, float to) { transform.SetLocalScale({to, to, to}); }
TWEENER(TransformScaleTweener, TransformRef, float, TweenTo(target.get(), &EvenScale, &SetEvenScale, end, duration))

#define TWEENER_WITH(Extra, extra, Name, Target, Value, made) \
    class Name final : public NorvaneTweener<Target, Value> { \
        CLASS(Name, NorvaneTweener)                           \
        FIELDS(extra)                                         \
        Extra extra{};                                        \
        Tween GetTween() const override { return made; }      \
    };                                                        \
    REGISTER(Name)

TWEENER_WITH(std::string, propertyName, MaterialFloatTweener, MaterialPtr, float, NumberTo(target, propertyName, end, duration))
TWEENER_WITH(std::string, propertyName, MaterialVectorTweener, MaterialPtr, Vector4,
             VectorTo(target, propertyName, end, duration))
TWEENER_WITH(RotateMode, rotateMode, TransformRotateVector3Tweener, TransformRef, Vector3,
             RotateWorld(target, end, duration, rotateMode))
TWEENER_WITH(RotateMode, rotateMode, TransformLocalRotateVector3Tweener, TransformRef, Vector3,
             RotateLocal(target, end, duration, rotateMode))

// Pauses before or after all steps so far.
class PrependIntervalTweener final : public ITweener {
    // The empty SetUp and BeforePlay methods of the base class are enough, as a gap has no target,
    // loops or callbacks.
    CLASS(PrependIntervalTweener, ITweener)
    FIELDS(duration)
    std::string TweenerLabel() const override { return "PrependInterval"; }
    // If a step of 0.3 s was already added, a gap of 0.2 s makes it start at 0.2 s.
    void AddTask(const Sequence& sequence) override { sequence.PrependGap(duration); }
    float duration = 0;
};
REGISTER(PrependIntervalTweener)

class AppendIntervalTweener final : public ITweener {
    CLASS(AppendIntervalTweener, ITweener)
    FIELDS(duration)
    std::string TweenerLabel() const override { return "AppendInterval"; }
    // After a step of 0.3 s, a gap of 0.2 s makes the next appended step start at 0.5 s.
    void AddTask(const Sequence& sequence) override { sequence.AppendGap(duration); }
    float duration = 0;
};
REGISTER(AppendIntervalTweener)

}  // namespace
}  // namespace Norvane
