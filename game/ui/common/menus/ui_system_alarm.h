// Slides short banners into the notice line of every screen, one at a time: finished missions, arena defenses and world boss
// milestones. It is opened once after login, and is not on the screen stack.
#pragma once
#include "game/ui/screen.h"

namespace game {

ENUM(EAlarmType, None, Quest, PvpReport, WorldBoss)

struct AlarmData {
    EAlarmType Type{};
    std::string Title, Content;
    SpritePtr BgSprite;
};

// Base of the banners, which are as wide as their text.
class SystemAlarmBanner : public Component {
    COMPONENT(SystemAlarmBanner, Component)
    FIELDS(canvasGroup, bgRect, contentText)

public:
    virtual void Set(const AlarmData& data);
    float ItemWidth() const { return bgRect->Size().x; }
    const Ref<CanvasGroup>& ItemCanvasGroup() const { return canvasGroup; }

protected:
    void SetWithTitle(NorvaneText& title, const AlarmData& data);

    Ref<CanvasGroup> canvasGroup;
    Ref<RectTransform> bgRect;
    Ref<NorvaneText> contentText;
};

class SystemAlarmItem : public SystemAlarmBanner {
    COMPONENT(SystemAlarmItem, SystemAlarmBanner)
    FIELDS(titleText)

public:
    void Set(const AlarmData& data) override;

private:
    Ref<NorvaneText> titleText;
};

class SystemAlarmPvp : public SystemAlarmBanner {
    COMPONENT(SystemAlarmPvp, SystemAlarmBanner)
    FIELDS(bgImage)

public:
    void Set(const AlarmData& data) override;

private:
    Ref<Image> bgImage;
};

class SystemAlarmWorldBoss : public SystemAlarmBanner {
    COMPONENT(SystemAlarmWorldBoss, SystemAlarmBanner)
    FIELDS(titleText)

public:
    void Set(const AlarmData& data) override;

private:
    Ref<NorvaneText> titleText;
};

// The arena defense reports that have been announced on this device.
class SystemAlarmCache {
public:
    using Matches = std::vector<Shared<PVPMatchData>>;

    explicit SystemAlarmCache(const Matches& current);  // marks the current reports as seen, and lights the red dot for new ones
    Matches CheckPvpReport(const Matches& matchList);   // returns the new ones, and marks them as seen

private:
    OrderedMap<std::string, std::int64_t> pvpReports;  // match times by id
};

class UISystemAlarm : public UICanvasBase {
    COMPONENT(UISystemAlarm, UICanvasBase)
    FIELDS(alarmAnchor, alarmAnchorRect, originalAnchorRect, alarmItemRef, alarmPvpRef, alarmWorldBossRef, pvpDefendSuccessBg,
           pvpDefendFailBg, alarmDelay, alarmMoveX_Time, alarmMoveY_Range, alarmMoveY_Time)

public:
    static constexpr const char* AssetName = "ui_system_alarm";

    void Open(Action<> closed = {}) override;
    void SearchCompleteQuest();
    void SetCareerQuestAlarm(int careerQuestIndex);
    void NewPvpReport();
    void NewWorldBossHit(const EventArguments& arguments);

protected:
    void Awake() override;

private:
    void Enqueue(AlarmData alarm);
    Routine PlayAlarms();
    SystemAlarmBanner& ShowBanner(const AlarmData& alarm);

    Ref<Transform> alarmAnchor;
    Ref<RectTransform> alarmAnchorRect, originalAnchorRect;
    Ref<SystemAlarmItem> alarmItemRef;
    Ref<SystemAlarmPvp> alarmPvpRef;
    Ref<SystemAlarmWorldBoss> alarmWorldBossRef;
    SpritePtr pvpDefendSuccessBg, pvpDefendFailBg;
    float alarmDelay = 0.05f, alarmMoveX_Time = 0.6f, alarmMoveY_Range = -300, alarmMoveY_Time = 1;
    std::set<int> cachedDataList;  // the missions that have been announced
    std::deque<AlarmData> alarmQueue;
    std::optional<SystemAlarmCache> cache;
};

}  // namespace game
