// The last day's attacks on the player's defense, by story area. A won defense has a reward, and a lost one can be avenged.
#pragma once
#include "game/competitive/arena/arena_utils.h"
#include "game/competitive/widgets/pvp_icons.h"

namespace game {

class PVPReportEntry : public Component {
    COMPONENT(PVPReportEntry, Component)
    FIELDS(img, successSp, failSp, tierIcon, playerNameText, defendResultText, timeText, combatPowerText, rewardResourceText,
           lostSecurityText, lostScoreText, lostResourceText, detailBtn, getRewardBtn, revengeBtn, successInfo, failInfo,
           rewardResourceIcon, lostResourceIcon)

public:
    using Callback = Action<PVPReportEntry&>;
    void Set(int mainStoryId, Shared<PVPMatchData> matchData, Callback onGetReward, Callback onRevenge);

    int MainStoryId = 0;
    Shared<PVPMatchData> MatchData;

private:
    void ShowLosses();
    void ShowReward();

    Ref<Image> img;
    SpritePtr successSp, failSp;
    Ref<PVPTierIcon> tierIcon;
    Ref<NorvaneText> playerNameText, defendResultText, timeText, combatPowerText, rewardResourceText, lostSecurityText,
        lostScoreText, lostResourceText;
    Ref<NorvaneButton> detailBtn, getRewardBtn, revengeBtn;
    Ref<CanvasGroup> successInfo, failInfo;
    Ref<ItemIcon> rewardResourceIcon, lostResourceIcon;
};

class PVPReportToggle : public Component {
    COMPONENT(PVPReportToggle, Component)
    FIELDS(toggle, nameText)

public:
    void Set(std::string_view toggleName, Action<> onClick);
    void SetOn() { toggle->SetIsOn(true, /*useCallback=*/true); }

private:
    Ref<NorvaneToggle> toggle;
    Ref<NorvaneText> nameText;
};

class UIPVPReport : public UICanvasBase {
    COMPONENT(UIPVPReport, UICanvasBase)
    FIELDS(toggleSample, entrySample, toggleScroll, entryScroll, defenseResultImg, defenseResultText, defenseResultSuccess,
           defenseResultFail, emptyIcon)

public:
    static constexpr const char* AssetName = "ui_pvp_report";

    void Open(Action<> closed = {}) override;
    void Close() override;
    void SetEmpty(bool value);
    void OnGetReward(PVPReportEntry& entry);
    void OnRevenge(PVPReportEntry& entry);

    static void SetPrompt(bool value);
    static bool CheckPvPReport(PromptNode& node);

protected:
    void Awake() override;
    void AfterOpen() override;

private:
    void ShowArea(const std::string& area);
    void RemoveReport(const std::string& area, const std::string& reportId);
    void ReturnRows();

    Ref<PVPReportToggle> toggleSample;
    Ref<PVPReportEntry> entrySample;
    Ref<ScrollView> toggleScroll, entryScroll;
    Ref<Image> defenseResultImg;
    Ref<NorvaneText> defenseResultText;
    SpritePtr defenseResultSuccess, defenseResultFail;
    Ref<Object> emptyIcon;

    static inline PerSession<int> mainStoryId;  // the area of the pending revenge, or 0
    PlaceablePool<PVPReportToggle> togglePool;
    PlaceablePool<PVPReportEntry> entryPool;
    std::map<std::string, PlayerPVP::Matches> orderedGroupReport;
    std::map<std::string, Ref<PVPReportToggle>> toggleDic;
    std::map<std::string, Ref<PVPReportEntry>> shownRows;  // by report id
};

}  // namespace game
