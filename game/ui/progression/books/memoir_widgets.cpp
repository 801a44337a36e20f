/*
 * Shows one memoir quest as a slot with its icon, name, stars and effects. SetData fills in what
 * belongs to the quest, and SetRecord sets what depends on the player's progress and can be called
 * again as that changes.
 */
#include "game/ui/progression/books/memoir_widgets.h"

#include "game/ui/common/widget_utils.h"

namespace game {

REGISTER(MemoirChapterToggle)
REGISTER(MemoirQuestGroupButton)

void MemoirQuestGroupButton::SetEvent(Action<NorvaneButton&> callback) { SetClickHandler(button, std::move(callback)); }

void MemoirQuestGroupButton::SetData(const MemoirQuestData& quest) {
    SetImgs(quest);
    SetText(quest.QuestName);
    // Lets the click callback, which receives just the button, find out which quest was chosen.
    button->handlerId = quest.QuestId;
}

void MemoirQuestGroupButton::SetImgs(const MemoirQuestData& quest) {
    bgImage->SetSprite(Game::GetBattleIconTypeH(quest.BgType));
    iconImage->SetSprite(Game::GetBattleRace(quest.IconType, quest.BgType));
}

void MemoirQuestGroupButton::SetRecord(bool isUnlock, int star) {
    SetInteractive(isUnlock);
    SetLock(!isUnlock);
    SetShown(bgImage, isUnlock);
    SetRecord(star);
    // An open quest without stars is highlighted as one still to be played.
    SetFocus(isUnlock && star == 0);
    clearEffect->SetActive(star == 1 || star == 2);
    perfectEffect->SetActive(star == 3);
    frameImage->SetSpriteState(star == 3);
}

void MemoirQuestGroupButton::SetRecord(int count) {
    // With three images, a count of 2 turns on the first two and turns off the third.
    for (int i = 0; auto& image : starImgs) image->SetActive(i++ < count);
    if (lineImage) lineImage->SetSpriteState(count > 0);
}

void MemoirQuestGroupButton::SetFocus(bool value) {
    SetShown(focusImage, value);
    // The pulse below loops forever, so it is stopped before a new one starts or the image stays
    // hidden.
    KillTweens(focusImage);
    questGroupNameText->SetTextColor(value ? ETextColor::GradientGold : ETextColor::White);
    if (value) ScaleTo(focusImage, 1.f, 0.2).From(Vector3(1.3f, 1.3f, 1)).SetEase(Ease::OutSine).SetLoops(-1, Loops::PingPong);
}

}  // namespace game
