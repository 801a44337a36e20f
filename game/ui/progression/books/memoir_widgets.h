// The chapter entry and the quest slot of the memoir window.
#pragma once
#include "game/ui/progression/books/memoir_model.h"

namespace game {

class MemoirChapterToggle : public Component {
    COMPONENT(MemoirChapterToggle, Component)
    FIELDS(toggle, clearIcon, perfectIcon, newIcon)

public:
    NorvaneToggle& Toggle() const { return *toggle; }
    NorvaneText& Text() const { return *toggle->labelText; }
    Object& ClearIcon() const { return *clearIcon; }
    Object& PerfectIcon() const { return *perfectIcon; }
    Object& NewIcon() const { return *newIcon; }

private:
    Ref<NorvaneToggle> toggle;
    Ref<Object> clearIcon, perfectIcon, newIcon;
};

class MemoirQuestGroupButton : public Component {
    COMPONENT(MemoirQuestGroupButton, Component)
    FIELDS(button, questGroupNameText, clearEffect, perfectEffect, focusImage, lockImage, bgImage, iconImage, frameImage,
           lineImage, starImgs)

public:
    void SetEvent(Action<NorvaneButton&> callback);  // the button's handler id is the quest id
    void SetData(const MemoirQuestData& quest);
    void SetRecord(bool isUnlock, int star);

private:
    void SetImgs(const MemoirQuestData& quest);
    void SetText(std::string_view text) { questGroupNameText->SetText(text); }
    void SetInteractive(bool value) { button->SetInteractable(value); }
    void SetLock(bool value) { lockImage->SetActive(value); }
    void SetRecord(int count);
    void SetFocus(bool value);

    Ref<NorvaneButton> button;
    Ref<NorvaneText> questGroupNameText;
    Ref<Object> clearEffect, perfectEffect, lockImage;
    Ref<Transform> focusImage;
    Ref<Image> bgImage, iconImage;
    Ref<NorvaneMultiStateImage> frameImage, lineImage;  // the line leads to the next slot and may be null
    std::vector<Ref<Object>> starImgs;
};

}  // namespace game
