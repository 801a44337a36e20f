// The contents of notice windows. Each displays its values and presents itself; its window decides when.
#pragma once
#include "game/competitive/widgets/pvp_icons.h"
#include "game/ui/common/items/item_reward.h"
#include "game/ui/common/notices/area_stats_bar.h"

namespace game {

// A content neither opens nor closes anything. Its window awaits Process or starts it in the
// background, and decides what follows.
class NoticeBase : public Component {
    COMPONENT(NoticeBase, Component)
    FIELDS()

public:
    // The routine must end by itself: ShowStages accepts no tap until it does.
    virtual Routine Process() = 0;

protected:
    // Optionally plays the notice sound, and waits.
    static Routine Present(bool withSound, double seconds);
};

class NoticePlayerExp : public NoticeBase {
    COMPONENT(NoticePlayerExp, NoticeBase)
    FIELDS(contentText, statsBar)

public:
    void Set(float oldValue, float newValue) { statsBar->Set(oldValue, newValue); }
    // Plays no sound; UINoticePlayerExpAdd plays its own as it starts this.
    Routine Process() override { return statsBar->Play(0.5f); }

protected:
    // The label is the same for each show, so it is set once here and Set passes only the numbers.
    void Awake() override { contentText->SetText(Game::GetMessage("2563")); }  // "Lord EXP"

private:
    Ref<NorvaneText> contentText;
    Ref<AreaStatsBar> statsBar;
};

// Base of the notices that a statistic of an area has risen.
class NoticeAreaStat : public NoticeBase {
    COMPONENT(NoticeAreaStat, NoticeBase)
    FIELDS(areaNameText, contentText, statsBar)

public:
    void Set(std::string_view areaName, float oldValue, float newValue);
    Routine Process() override { return statsBar->Play(0.5f); }

protected:
    // Called from Awake of the derived classes, which differ in the name of the statistic.
    void ShowStatName(std::string_view messageId);

private:
    Ref<NorvaneText> areaNameText, contentText;
    Ref<AreaStatsBar> statsBar;
};

// Adds the notice sound to the bar animation, so its window must not play one as well.
class NoticeProsperity : public NoticeAreaStat {
    COMPONENT(NoticeProsperity, NoticeAreaStat)
    FIELDS()

public:
    Routine Process() override;

protected:
    void Awake() override { ShowStatName("1685"); }  // "Prosperity"
};

// Silent by itself. UINoticeSecurity adds the sound, while UINoticeVipBossClear shows it as a
// second stage without one.
class NoticeSecurity : public NoticeAreaStat {
    COMPONENT(NoticeSecurity, NoticeAreaStat)
    FIELDS()

protected:
    void Awake() override { ShowStatName("1684"); }  // "Security"
};

class NoticePvpTier : public NoticeBase {
    COMPONENT(NoticePvpTier, NoticeBase)
    FIELDS(tierIcon, tierNameText)

public:
    void Set(int tier);
    // These two seconds are also the time for which UINoticePvpTier ignores taps before its next
    // stage or its close.
    Routine Process() override { return Present(true, 2); }

private:
    Ref<PVPTierIcon> tierIcon;
    Ref<NorvaneText> tierNameText;
};

// The battlefield that a tier unlocks.
class NoticePvpTierExtra : public NoticeBase {
    COMPONENT(NoticePvpTierExtra, NoticeBase)
    FIELDS(mapNameText)

public:
    void Set(std::string_view mapName) { mapNameText->SetText(mapName); }
    Routine Process() override { return Present(true, 2); }

private:
    Ref<NorvaneText> mapNameText;
};

class NoticeStarCrumb : public NoticeBase {
    COMPONENT(NoticeStarCrumb, NoticeBase)
    FIELDS(itemRewardModel, itemRewardRoot, title)

public:
    void Set(std::string titleId, const OrderedMap<int, int>& rewards);
    // Input is off for this one second, after which a button can close the window.
    Routine Process() override { return Present(true, 1); }

private:
    Ref<ItemReward> itemRewardModel;
    Ref<RectTransform> itemRewardRoot;
    Ref<NorvaneText> title;
};

// Has no values to set. Its window keeps input off for the two seconds.
class NoticePvpGoalkeeper : public NoticeBase {
    COMPONENT(NoticePvpGoalkeeper, NoticeBase)
    FIELDS()
    Routine Process() override { return Present(false, 2); }
};

// Its window closes as soon as this wait ends, so the duration here is the time on screen.
class NoticePvpAdvancedMode : public NoticeBase {
    COMPONENT(NoticePvpAdvancedMode, NoticeBase)
    FIELDS()
    Routine Process() override { return Present(true, 2); }
};

// The first stage before NoticeSecurity; after half a second a tap moves on.
class NoticeVipBossClear : public NoticeBase {
    COMPONENT(NoticeVipBossClear, NoticeBase)
    FIELDS()
    Routine Process() override { return Present(false, 0.5); }
};

// Shared by the contents and by UINoticeSecurity, so both use the same sound.
inline constexpr auto noticeSound = "sou_030";

}  // namespace game
