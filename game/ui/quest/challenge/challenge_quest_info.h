// The window of one resource dungeon inside the challenge lobby: its levels, rewards and remaining entries.
#pragma once
#include "game/ui/common/forward.h"
#include "game/ui/common/subscriptions.h"
#include "game/ui/screen.h"

namespace game {

// The option keeps its own copy of the lock state next to the quest, so a later click can be
// judged without asking its owner again.
class ChallengeLevelOption : public Component {
    COMPONENT(ChallengeLevelOption, Component)
    FIELDS(newReminder, button, mainBg, lockIcon, offenseSprite, defenseSprite, lockedSprite, levelText, questStars)

public:
    void Init(Shared<const QuestData> quest, bool unlocked);

protected:
    void Awake() override;

private:
    void OnClick();
    bool CheckCountLimit() const;  // offers a purchase if no entry is left
    void OnQuestCleared(const EventArguments& arguments);

    Ref<Object> newReminder, lockIcon;
    Ref<NorvaneButton> button;
    Ref<Image> mainBg;
    SpritePtr offenseSprite, defenseSprite, lockedSprite;
    Ref<NorvaneText> levelText;
    std::vector<Ref<Image>> questStars;
    Shared<const QuestData> questData;
    // Starts as locked, so an option on which Init has not run yet does not count as open.
    bool isUnlocked = false;
    Subscriptions subscriptions;
};

class ChallengeQuestInfo : public Component {
    COMPONENT(ChallengeQuestInfo, Component)
    FIELDS(displayRoot, closeBtn, modeToggle, infoBtn, nameText, limitText, descriptionText, bannerImage, bannerSprites, levelRef,
           scroll, levelLayout, rewardRef, rewardContainer)

public:
    // UIChallengeLobby::Init calls this each time the lobby is prepared. It must come before
    // ShowWindow, because a later call would close the window again.
    void Init() { HideWindow(); }
    void ShowWindow(Shared<const ChallengeQuestData> data);
    void HideWindow() { displayRoot->SetActive(false); }
    // UIChallengeLobby::Unlock calls this whenever the lobby is unlocked. When a dungeon is opened
    // by command, that happens before ShowWindow, so the window can still be hidden here.
    void CheckTutorial();  // the list does not scroll during a tutorial
    // The lobby's method of the same name forwards to this one, and its nowBuyCount arrives here
    // as lastBuyCount.
    void BuyQuestCount(Shared<const QuestData> quest, int lastBuyCount, int buyLimit);
    void RefreshQuestCount();

protected:
    void Awake() override;

private:
    void ShowLevels();
    void ShowRewards();
    Routine ScrollToLevel(int index);

    Ref<Object> displayRoot;
    Ref<NorvaneButton> closeBtn, infoBtn;
    Ref<NorvaneMultiStateImage> modeToggle;
    Ref<NorvaneText> nameText, limitText, descriptionText;
    Ref<Image> bannerImage;
    std::vector<SpritePtr> bannerSprites;  // money, experience, material
    Ref<ChallengeLevelOption> levelRef;
    Ref<ScrollView> scroll;
    Ref<VerticalLayoutGroup> levelLayout;
    Ref<ItemReward> rewardRef;
    Ref<RectTransform> rewardContainer;
    // Stays null through Init, which only hides the window.
    Shared<const ChallengeQuestData> questData;
    Subscriptions subscriptions;
};

}  // namespace game
