// Buttons on the main screens that name the next thing to do. A tap claims its reward, goes to its feature, or opens the full
// list. The layout parts are "novice_guide" and "daily_guide".
#pragma once
#include "game/ui/progression/claims/claim_utils.h"

namespace game {

class QuestGuideBase : public Component {
    COMPONENT(QuestGuideBase, Component)
    FIELDS(button, effect, diamondImage)

public:
    // The host is disabled while a window that the guide opened is up.
    void Set(Action<> enableCanvasAction, Action<> disableCanvasAction);
    virtual void UpdateHint() = 0;

protected:
    virtual void OnClick() = 0;
    void Awake() override { button->OnClick += {this, &QuestGuideBase::OnClick}; }
    void RefreshOn(EventKey event);
    void ShowHint(std::string_view messageId, bool isClaimable);
    void Redirect(const CareerQuestData& quest, int mainStoryQuestId);
    void ReceiveDiamondEffect(const Amounts& received);

    Ref<NorvaneButton> button;
    Action<> enableCanvasCache, disableCanvasCache;

private:
    Ref<Object> effect;
    Ref<Image> diamondImage;
};

class NoviceQuestGuide : public QuestGuideBase {
    COMPONENT(NoviceQuestGuide, QuestGuideBase)
    FIELDS()

public:
    void UpdateHint() override;

protected:
    void Awake() override;
    void OnClick() override;

private:
    void Collect(const CareerQuestData& quest);
};

class DailyQuestGuide : public QuestGuideBase {
    COMPONENT(DailyQuestGuide, QuestGuideBase)
    FIELDS()

public:
    static CareerQuestRow GetUnrewardedDailyMission();  // may be null
    void UpdateHint() override;

protected:
    void Awake() override;
    void OnClick() override;
};

}  // namespace game
