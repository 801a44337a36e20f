/*
 * Runs the press feedback shared by clickable controls: scaling, the click sound and the
 * long-press timer. A press sets enlarged and starts the scaling; a release or CancelPress
 * reverses it. Once the control is disabled its pointer-up handler returns early, so whatever
 * disables it must call CancelPress, as SetUsable and OnDisable do.
 */
#include "framework/ui/controls/norvane_clickable_base.h"

#include "framework/core/audio/audio_manager.h"
#include "framework/core/engine.h"
#include "framework/ui/controls/missing_part.h"
#include "framework/ui/controls/text/norvane_text.h"
#include "runtime/frame/routine.h"
#include "runtime/ui/image.h"

namespace Norvane {

REGISTER(NorvaneClickableBase)

constexpr const char* longPress = "long press";

// Layouts may leave these two unset. They must be found here, because the accessors below use them
// without a null check.
void NorvaneClickableBase::SetUp() {
    FindMissingPart(*this, targetImage, "targetImage");
    FindMissingPart(*this, sensorGraphic, "sensorGraphic");
}

rt::RectTransform& NorvaneClickableBase::RectTransform() const { return targetImage->GetRectTransform(); }
bool NorvaneClickableBase::RaycastTarget() const { return sensorGraphic->RaycastTarget(); }
void NorvaneClickableBase::SetRaycastTarget(bool on) { sensorGraphic->SetRaycastTarget(on); }
void NorvaneClickableBase::UpdateMaterial(const MaterialPtr& material) { targetImage->SetMaterial(material); }

void NorvaneClickableBase::SetUsable(bool enable) {
    interactable = enable;
    if (!enable) CancelPress();
    SetRaycastTarget(enable);
    // Without a grey material the image keeps its current one, also when the control is enabled
    // again.
    if (grayScaleMaterial) UpdateMaterial(enable ? defaultMaterial : grayScaleMaterial);
}

void NorvaneClickableBase::OnPointerDown(const PointerEvent&) {
    if (!interactable) return;
    enlarged = true;
    scaleTweener.OnPointerDown(GetTransform());
}

void NorvaneClickableBase::OnPointerUp(const PointerEvent&) {
    if (!interactable) return;
    enlarged = false;
    scaleTweener.OnPointerUp(GetTransform());
}

void NorvaneClickableBase::OnPointerClick(const PointerEvent&) { PlayClickSound(soundEffectId); }

void NorvaneClickableBase::PlayClickSound(const std::string& soundEffectId) {
    static const std::string track(NameOf(EAudioTrack::SFX));
    auto* audio = Engine::GetService<IAudioManager>();
    if (audio && audio->GetAudioTrack(track)) audio->PlayOneShot(track, soundEffectId);
}

void NorvaneClickableBase::CancelPress() {
    StopLongPress();
    isPressed = false;
    // The exchange makes the shrink run once per press, and not at all when no press is under way.
    if (std::exchange(enlarged, false) && Ref<Component>(this)) scaleTweener.OnPointerUp(GetTransform());
}

void NorvaneClickableBase::OnDisable() { CancelPress(); }

void NorvaneClickableBase::StartLongPress() {
    StartRoutine(this, longPress, IfRunning::Replace, StopWhen::Inactive, TimeLongPress());
}
void NorvaneClickableBase::StopLongPress() { StopRoutines(this, longPress); }

Routine NorvaneClickableBase::TimeLongPress() {
    co_await Seconds(1);
    // The flag is set before the callback: if a handler disables the control, CancelPress clears
    // the flag again. Set afterwards, it would remain and swallow a later click.
    isPressed = true;
    OnLongPress();
}

}  // namespace Norvane
