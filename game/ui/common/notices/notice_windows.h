// Short announcements that cannot be dismissed until their show has played. A feature fetches one, fills it with Set or Init,
// opens it, and continues in the callback of Open.
#pragma once
#include "game/competitive/widgets/rank_type.h"
#include "game/ui/common/notices/notices.h"
#include "game/ui/common/popups/ui_popup_base.h"
#include "runtime/motion/particles.h"

namespace game {

// Base of the windows that are dismissed by a tap anywhere.
class UINoticeWindow : public UIPopupBase {
    COMPONENT(UINoticeWindow, UIPopupBase)
    FIELDS(btn)

public:
    void SetButton(Action<NorvaneEmptyButton&> callback);  // an empty callback makes taps do nothing

protected:
    // Starts the show of a window with one content; a tap closes the window as soon as it takes input.
    void StartOneStage(Routine show);
    // Plays the content while the window is locked for half a second.
    Routine ShowLocked(Ref<NoticeBase> content);
    // Plays the first content. If there is a second, a tap then replaces the first with it. A final tap closes the window.
    Routine ShowStages(Ref<NoticeBase> first, Ref<NoticeBase> second);

    Ref<NorvaneEmptyButton> btn;

private:
    bool continued = false;
};

class UINoticePlayerExpAdd : public UINoticeWindow {
    COMPONENT(UINoticePlayerExpAdd, UINoticeWindow)
    FIELDS(notice)

public:
    static constexpr const char* AssetName = "ui_notice_playerExpAdd";
    void Set(float oldValue, float newValue) { notice->Set(oldValue, newValue); }
    void Open(Action<> closed = {}) override;

protected:
    void AfterOpen() override { StartOneStage(RunShow()); }

private:
    Routine RunShow();

    Ref<NoticePlayerExp> notice;
};

class UINoticeProsperity : public UINoticeWindow {
    COMPONENT(UINoticeProsperity, UINoticeWindow)
    FIELDS(notice)

public:
    static constexpr const char* AssetName = "ui_notice_prosperity";
    void Set(std::string_view areaName, float oldValue, float newValue) { notice->Set(areaName, oldValue, newValue); }

protected:
    void AfterOpen() override { StartOneStage(ShowLocked(notice)); }

private:
    Ref<NoticeProsperity> notice;
};

class UINoticeSecurity : public UINoticeWindow {
    COMPONENT(UINoticeSecurity, UINoticeWindow)
    FIELDS(notice)

public:
    static constexpr const char* AssetName = "ui_notice_security";
    void Set(std::string_view areaName, float oldValue, float newValue) { notice->Set(areaName, oldValue, newValue); }

protected:
    void AfterOpen() override;

private:
    Ref<NoticeSecurity> notice;
};

class UINoticePvpGoalkeeper : public UINoticeWindow {
    COMPONENT(UINoticePvpGoalkeeper, UINoticeWindow)
    FIELDS(notice)

public:
    static constexpr const char* AssetName = "ui_notice_pvp_goalkeeper";

protected:
    void AfterOpen() override;

private:
    Ref<NoticePvpGoalkeeper> notice;
};

class UINoticePvpTier : public UINoticeWindow {
    COMPONENT(UINoticePvpTier, UINoticeWindow)
    FIELDS(notice, noticeExtra)

public:
    static constexpr const char* AssetName = "ui_notice_pvp_tier";
    void Set(int tier);

protected:
    void AfterOpen() override;

private:
    Ref<NoticePvpTier> notice;
    Ref<NoticePvpTierExtra> noticeExtra;
    bool newMap = false;
};

class UINoticeVipBossClear : public UINoticeWindow {
    COMPONENT(UINoticeVipBossClear, UINoticeWindow)
    FIELDS(noticeVipBossClear, noticeSecurity)

public:
    static constexpr const char* AssetName = "ui_notice_vip_boss_clear";
    void Set(std::string_view areaName, float oldValue, float newValue);

protected:
    void AfterOpen() override;

private:
    Ref<NoticeVipBossClear> noticeVipBossClear;
    Ref<NoticeSecurity> noticeSecurity;
};

// Closes itself.
class UINoticePvpAdvancedMode : public UIPopupBase {
    COMPONENT(UINoticePvpAdvancedMode, UIPopupBase)
    FIELDS(notice)

public:
    static constexpr const char* AssetName = "ui_notice_pvp_advanced_mode";

protected:
    void AfterOpen() override;

private:
    Routine RunShow();

    Ref<NoticePvpAdvancedMode> notice;
};

class UINoticeStarCrumb : public UIPopupBase {
    COMPONENT(UINoticeStarCrumb, UIPopupBase)
    FIELDS(btns, notice)

public:
    static constexpr const char* AssetName = "ui_notice_star_crumb";
    void Set(std::string titleID, const OrderedMap<int, int>& rewards) { notice->Set(std::move(titleID), rewards); }
    void SetButton(const Action<NorvaneButton&>& callback);

protected:
    void AfterOpen() override;

private:
    std::vector<Ref<NorvaneButton>> btns;
    Ref<NoticeStarCrumb> notice;
};

// The player's new world war rank.
class UINoticeRankChange : public UIPopupBase {
    COMPONENT(UINoticeRankChange, UIPopupBase)
    FIELDS(cityImage, rankType, rankName, leaderText, effect)

public:
    static constexpr const char* AssetName = "ui_notice_rank_change";
    void Init();
    void Open(Action<> closed = {}) override;

protected:
    void AfterOpen() override;

private:
    Routine RunShow();

    Ref<Image> cityImage;
    Ref<RankType> rankType;
    Ref<NorvaneText> rankName, leaderText;
    Ref<ParticleSystem> effect;
};

}  // namespace game
