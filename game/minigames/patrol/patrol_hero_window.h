// The window in which the player chooses the heroes of one patrol slot and starts the patrol.
#pragma once
#include "game/minigames/patrol/patrol_widgets.h"

namespace game {

ENUM(EPatrolHeroStatus, Available, Used)  // Used: the hero patrols in another slot

// A hero in the window's list.
class PatrolHeroCandidate : public Component {
    COMPONENT(PatrolHeroCandidate, Component)
    FIELDS(toggle, badge, disableContain, disableText, heroNameText)

public:
    using Card = Shared<PlayerCardData>;

    void Set(Card card, EPatrolHeroStatus heroStatus, Action<const Card&, bool> onChanged);
    NorvaneToggle& Toggle() const { return *toggle; }
    const Card& CardData() const { return cardData; }
    EPatrolHeroStatus Status() const { return status; }

protected:
    void Awake() override;

private:
    void RefreshHeroStatus();

    Ref<NorvaneToggle> toggle;
    Ref<UIBadgeCardSimple> badge;
    Ref<Object> disableContain;
    Ref<NorvaneText> disableText, heroNameText;

    Card cardData;
    EPatrolHeroStatus status{};
    Action<const Card&, bool> onToggleValueChanged;
};

class PatrolHeroWindow : public SubCanvasBase {
    COMPONENT(PatrolHeroWindow, SubCanvasBase)
    FIELDS(heroCandidateSample, toggleGroup, heroCandidateScroll, autoPatrolButton, patrolBannerGroup, patrolBanner,
           patrolHeroRoot, patrolHeroSample, patrolRewardIcon, outputTitleText, outputAmountText, confirmButton, cancelButton)

public:
    using Card = Shared<PlayerCardData>;

    static float CalculateScore(const PlayerCardData& card);  // the hero's bonus to the output

    void Init() { GetObject().SetActive(false); }
    // Call it after opening the window. onStarted runs when the server has started the patrol.
    void Set(Shared<PlayerPatrolData> patrol, Action<> onStarted);
    void Close() override;

protected:
    void Awake() override;

private:
    void LoadCandidates();
    void OnCandidateToggleValueChanged(const Card& card, bool isOn);
    void RefreshPatrolLayout();
    void RemoveCandidate(const std::string& uid);
    void OnAutoPatrolButtonClicked();
    void OnConfirmButtonClicked();
    void ConfirmCandidate();
    void OnPatrolStarted(DStartPatrol& response);

    Ref<PatrolHeroCandidate> heroCandidateSample;
    Ref<NorvaneToggleGroup> toggleGroup;
    Ref<ScrollView> heroCandidateScroll;
    Ref<NorvaneButton> autoPatrolButton, confirmButton, cancelButton;
    Ref<PatrolBannerGroup> patrolBannerGroup;
    Ref<Image> patrolBanner;
    Ref<RectTransform> patrolHeroRoot;
    Ref<PatrolHero> patrolHeroSample;
    Ref<ItemIcon> patrolRewardIcon;
    Ref<NorvaneText> outputTitleText, outputAmountText;

    Shared<PlayerPatrolData> playerPatrolData;
    Action<> onRefresh;
    std::vector<Ref<PatrolHeroCandidate>> candidateList;
    std::vector<Card> curCandidateList;  // in the order of choice
    std::vector<Card> oldCandidateList;  // the slot's heroes when the window was filled
    int numberMax = 0;
};

}  // namespace game
