/*
 * Plays a chain of dialogue lines, each naming the next. Set prepares the screen and starts a
 * routine that waits until Open has made it active, then shows the first line. SetDialog applies
 * music, voice, view and background and installs the tap handler, which runs NextDialog until no
 * line is left and the screen closes. Open remembers the music that was playing, so that Close can
 * bring it back.
 */
#include "game/battle/ui/dialogue/ui_dialog_bubble.h"

#include "game/battle/ui/dialogue/dialogue_views.h"
#include "game/ui/common/controls/blur_image.h"
#include "game/ui/common/widget_utils.h"

namespace game {

REGISTER_SCREEN(UIDialogBubble, UIDialogBubble::AssetName)

namespace {
constexpr float musicFade = 1;
constexpr auto tapDelayParameter = "183";
}  // namespace

void UIDialogBubble::Awake() {
    UICanvasBase::Awake();
    skipBtn->OnClick += {this, [this](NorvaneButton&) { AskToSkip(); }};
}

void UIDialogBubble::Set(Line dialogData, bool isTutorial, bool clearCache, bool forceHideSkip) {
    // Set can run before Awake, so the references are needed here already.
    InitReferences();
    if (isTutorial) canvas->SetOverrideSorting(false);
    SetShown(blur, !isTutorial);
    SetShown(closeBtn, !isTutorial);
    SetShown(skipBtn, !isTutorial && !forceHideSkip);
    // Removes the handler of an earlier dialogue, so that a tap before the first line cannot
    // advance it.
    SetClickHandler(closeBtn, {});
    closeBtn->SetInteractable(true);
    if (clearCache) HideBackground();
    SetShown(dialogueCharacter, false);
    SetShown(dialogueVoiceOver, false);
    StartRoutine(this, "play", IfRunning::Replace, StopWhen::Destroyed, StartPlay(std::move(dialogData)));
}

Routine UIDialogBubble::StartPlay(Line dialogData) {
    // Read before the wait to keep the value chosen in Set.
    bool overridesSorting = canvas->OverrideSorting();
    co_await Until([this] { return GetObject().IsActive(); });
    canvas->SetOverrideSorting(overridesSorting);  // Awake turns it on
    Lock();
    co_await Seconds(blur->FadeSeconds());
    FadeTo(contentCanvasGroup, 1, 0.15).OnComplete({this, &UIDialogBubble::Unlock});
    SetDialog(std::move(dialogData));
}

void UIDialogBubble::Open(Action<> closed) {
    auto* music = Game::GetAudioTrack(EAudioTrack::BGM);
    // Has to be read before the first line changes the music. An empty name means that nothing was
    // playing.
    bgmClipName = music && music->Source().IsPlaying() ? music->ClipName() : "";
    isBgmCut = false;
    EnterStack(std::move(closed));
    Show();
    PlayOpening();
}

void UIDialogBubble::SetDialog(Line line) {
    ChangeMusic(*line);
    Game::PlayVoice(line->DubId);
    auto onClicked = [this, nextId = line->Next_A_Id](NorvaneButton&) {
        float waitTime = Game::GetParameterTableValue(tapDelayParameter);
        StartRoutine(this, "next", IfRunning::Replace, StopWhen::Destroyed, NextDialog(nextId, waitTime));
    };
    // Replaced for each line, because the handler holds the id of the line that follows this one.
    SetClickHandler(closeBtn, {this, onClicked});
    ShowView(*line);
    ChangeBackground(line->BgId);
}

void UIDialogBubble::ChangeMusic(const DialogData& line) {
    // An empty id keeps the current music, and tutorial lines leave it alone.
    if (line.BgmId.empty() || (line.Type != EDialogueType::Character && line.Type != EDialogueType::VoiceOver)) return;
    isBgmCut = true;
    if (line.BgmId == "end" || line.BgmId == "END") {
        Game::StopBGM(musicFade);
    } else {
        Game::StopBGM(0);
        Game::PlayBGM(line.BgmId, musicFade);
    }
}

void UIDialogBubble::ShowView(const DialogData& line) {
    if (line.Type == EDialogueType::VoiceOver) {
        SetShown(dialogueCharacter, false);
        SetShown(dialogueVoiceOver, true);
        dialogueVoiceOver->Set(line);
    } else if (line.Type == EDialogueType::Character || line.Type == EDialogueType::Tutorial) {
        // The comparison serves as the state: 1 for a tutorial line, 0 for a character.
        for (auto& decoration : {leftDecoImage, rightDecoImage}) decoration->SetSpriteState(line.Type == EDialogueType::Tutorial);
        SetShown(dialogueVoiceOver, false);
        SetShown(dialogueCharacter, true);
        dialogueCharacter->Set(line);
    }
}

void UIDialogBubble::ChangeBackground(const std::string& address) {
    if (address == bgName) return;
    // Must be taken before bgName is overwritten, as it decides whether an old picture has to
    // leave first.
    bool hasOldBg = !bgName.empty();
    Lock();
    if (address.empty()) {
        bgTween->PlayBackward({this, &UIDialogBubble::Unlock});
        HideBackground();
        return;
    }
    bgName = address;
    Action<SpritePtr> onLoaded(this, [=, this](SpritePtr sprite) {
        // By the time a picture arrives a later line may have asked for another one, and the late
        // picture is dropped.
        if (address == bgName) OnBackgroundLoaded(sprite, hasOldBg);
    });
    if (address.ends_with("$l10n")) Game::LoadLocalizeTextImage(address, onLoaded);
    else Game::LoadUIImage(address, onLoaded);
}

void UIDialogBubble::OnBackgroundLoaded(const SpritePtr& sprite, bool hasOldBg) {
    if (!sprite) {
        // Clearing the name lets a later line try the same address again.
        HideBackground();
        Unlock();
        return;
    }
    Action<> show(this, [this, sprite] {
        SetShown(bgTween, true);
        bgImg->SetSprite(sprite);
        bgTween->PlayForward({this, &UIDialogBubble::Unlock});
    });
    // The sprite is swapped only after the old picture has played out; without one, the new
    // picture comes in directly.
    if (hasOldBg) bgTween->PlayBackward(show);
    else show();
}

void UIDialogBubble::HideBackground() {
    bgName.clear();
    contentCanvasGroup->SetAlpha(0);
    SetShown(bgTween, false);
}

Routine UIDialogBubble::NextDialog(int nextId, float waitTime) {
    Game::StopVoice(0);
    // An id of 0 or less ends the dialogue. An id missing from the table is logged and ends it as
    // well.
    auto next = nextId > 0 ? GameTable::Dialog->Get(nextId, IfMissing::LogError) : nullptr;
    if (!next) {
        Close();
        co_return;
    }
    SetDialog(next);
    // Holds back taps for waitTime, so that a quick double tap does not skip the new line.
    closeBtn->SetInteractable(false);
    co_await Seconds(waitTime);
    closeBtn->SetInteractable(true);
}

void UIDialogBubble::AskToSkip() {
    Game::ShowMessageBox("2192", {this, &UIDialogBubble::Close}, Action<>{this, [] {}});  // skip the story?
}

void UIDialogBubble::GetBackButtonClick() {
    // A dialogue whose skip button is hidden, such as a tutorial, ignores the back button.
    if (Closeable() && skipBtn->GetObject().ActiveSelf()) AskToSkip();
}

void UIDialogBubble::Close() {
    // A start that is still waiting would otherwise show its line after the screen has closed.
    StopRoutines(this, "play");
    // Music is restored only if a line has changed it, and the exchange keeps a second Close from
    // doing it again.
    if (std::exchange(isBgmCut, false)) {
        if (bgmClipName.empty()) Game::StopBGM(0);
        else Game::PlayBGM(bgmClipName, musicFade);
    }
    UICanvasBase::Close();
}

}  // namespace game
