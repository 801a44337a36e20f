// Plays a chain of story lines with their portraits, backgrounds, voices and music. Call Set, then Open.
//
// The tutorial embeds an instance without opening it, and calls Set for each of its lines.
#pragma once
#include "game/battle/forward.h"
#include "game/ui/common/forward.h"
#include "game/ui/screen.h"

namespace game {

class UIDialogBubble : public UICanvasBase {
    COMPONENT(UIDialogBubble, UICanvasBase)
    FIELDS(blur, closeBtn, skipBtn, contentCanvasGroup, dialogueCharacter, dialogueVoiceOver, bgImg, bgTween, leftDecoImage,
           rightDecoImage)

public:
    static constexpr const char* AssetName = "ui_dialogue";
    using Line = Shared<const DialogData>;

    // Without clearCache the previous run's background stays.
    void Set(Line dialogData, bool isTutorial, bool clearCache, bool forceHideSkip);
    void SetDialog(Line dialogData);
    void Open(Action<> closed = {}) override;
    void Close() override;
    void GetBackButtonClick() override;

protected:
    void Awake() override;

private:
    Routine StartPlay(Line dialogData);
    Routine NextDialog(int nextId, float waitTime);
    void AskToSkip();
    void ChangeMusic(const DialogData& line);
    void ShowView(const DialogData& line);
    void ChangeBackground(const std::string& address);
    void OnBackgroundLoaded(const SpritePtr& sprite, bool hasOldBg);
    void HideBackground();

    Ref<BlurImage> blur;
    Ref<NorvaneButton> closeBtn, skipBtn;
    Ref<CanvasGroup> contentCanvasGroup;
    Ref<UIDialogueCharacter> dialogueCharacter;
    Ref<UIDialogueVoiceOver> dialogueVoiceOver;
    Ref<Image> bgImg;
    Ref<TweenPlayer> bgTween;
    Ref<NorvaneMultiStateImage> leftDecoImage, rightDecoImage;

    std::string bgName;       // the current background's address; empty without one
    std::string bgmClipName;  // the music to restore
    bool isBgmCut = false;
};

}  // namespace game
