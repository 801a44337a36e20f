// The window of long-term goals, with a tab for the guided quests, the level pass and each running event pass.
#pragma once
#include "game/ui/common/subscriptions.h"
#include "game/ui/progression/forward.h"
#include "game/ui/screen.h"
#include "game/ui/shop/forward.h"

namespace game {

class UINoviceQuestTabCtrler : public Component {
    COMPONENT(UINoviceQuestTabCtrler, Component)
    FIELDS(toggle, titleText, countdownObj, countdownText, prompt, titleBgImage, briefBgImage, titleBgRefArray, contentBgRefArray)

public:
    // The callback gets the group id when the tab is selected. eventData is null except for an event pass.
    void Set(const std::string& titleMsgId, int labelColor, ECareerQuestType type, int groupId, Action<int> callback,
             const EventPassData* eventData);
    void UpdatePrompt();
    NorvaneToggle& Toggle() const { return *toggle; }

private:
    Ref<NorvaneToggle> toggle;
    Ref<NorvaneText> titleText, countdownText;
    Ref<Object> countdownObj, prompt;
    Ref<Image> titleBgImage, briefBgImage;
    std::vector<SpritePtr> titleBgRefArray;    // for the label colors from 1
    std::vector<SpritePtr> contentBgRefArray;  // the default, then the same
    ECareerQuestType typeCache{};
    int promptIndex = 0;
};

class UINoviceQuest : public UICanvasBase {
    COMPONENT(UINoviceQuest, UICanvasBase)
    FIELDS(closeBtn, bannerImage, tabScroll, tabItemRef, careerQuestPanel, levelPassPanel, eventPassPanel, buyPassPanel)

public:
    static constexpr const char* AssetName = "ui_novice_quest";

    static bool CheckNoviceQuest(PromptNode& node);

    void Open(Action<> closed = {}) override;
    void Close() override;
    void Unlock() override;  // also refreshes the event pass, whose missions the closed screen may have advanced
    void Set();
    void SetBanner(int groupId);

protected:
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;
    void AfterOpen() override;

private:
    void OpenNoviceQuestPanel();
    void OpenLevelPassPanel();
    void OpenEventPassPanel(int groupId);
    void ShowOnly(const Component& panel);
    // The arguments are the mall id, whether it is bought, all rewards and the reached rewards (Amounts), and the event group.
    void OpenBuyPassWindow(const EventArguments& arguments);
    void OnUpdateNoviceQuestPrompt() { UpdateTabPrompt(); }
    void UpdateTabPrompt();

    Ref<NorvaneButton> closeBtn;
    Ref<Image> bannerImage;
    Ref<ScrollView> tabScroll;
    Ref<UINoviceQuestTabCtrler> tabItemRef;
    Ref<NoviceQuestPanel> careerQuestPanel;
    Ref<LevelPassPanel> levelPassPanel;
    Ref<EventPassPanel> eventPassPanel;
    Ref<UINoviceBuyPassPanel> buyPassPanel;
    std::vector<Ref<UINoviceQuestTabCtrler>> tabList;
    Subscriptions subscriptions;
};

}  // namespace game
