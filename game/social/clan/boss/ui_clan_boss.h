// The clan boss screen: the difficulty, the clan's damage and rewards, and the way into the fight. Open it with the command
// "open", which binds its view-model.
#pragma once
#include "game/social/clan/boss/clan_boss_view_model.h"
#include "game/social/clan/panels/clan_leaderboard.h"
#include "game/social/forward.h"
#include "game/ui/common/forward.h"

namespace game {

namespace ui {
class ClanBossRecord;
}

// Shows the boss's banner, once it has loaded, and its figure. Both stay hidden without a boss.
void ShowClanBossArt(const ClanBossInfoData& boss, Image& banner, HeroCg& figure);

class ClanBossLeaderboardEntry : public ClanRankedRow {
    COMPONENT(ClanBossLeaderboardEntry, ClanRankedRow)
    FIELDS(nameText, levelText, scoreText)

public:
    void Set(const ClanBossMemberLBData& member);

private:
    Ref<NorvaneText> nameText, levelText, scoreText;
};

// The members' ranking by damage.
class ClanBossLeaderboard : public ClanPanel {
    COMPONENT(ClanBossLeaderboard, ClanPanel)
    FIELDS(closeButton, scroll, emptyText, entry)

public:
    void Open() override;
    void OnLeaderBoard(const ClanBossBoard& oldValue, const ClanBossBoard& newValue);

protected:
    void Awake() override { closeButton->OnClick += {this, &ClanBossLeaderboard::Close}; }

private:
    void Draw();

    Ref<NorvaneButton> closeButton;
    Ref<ScrollView> scroll;
    Ref<NorvaneText> emptyText;
    Ref<ClanBossLeaderboardEntry> entry;
    ClanBossMemberLBData myData;
    List<ClanBossMemberLBData> dataList;
};

class UIClanBoss : public UIViewBase {
    COMPONENT(UIClanBoss, UIViewBase)
    FIELDS(closeButton, infoButton, addEnergyButton, leaderboard, reward, bossBg, bossFigure, bossNameText, totalDamageText,
           rankText, timePeriodText, dailyQuestCountText, levelText, levelSelectLeftBtn, levelSelectRightBtn, gotoBtn,
           gotoBtnDisable, leaderboardButton, records, noRecordsText)

public:
    static constexpr const char* AssetName = "ui_clanBoss";

    Action<> GetCommand(const std::string& command) override;
    void Close() override;

    void InitLevel(int index);
    void SwitchLevel(int step);
    void OpenInfo();
    void OpenQuestInfo() { unionData.Event.OpenQuestEvent(); }
    void OpenLeaderboard() { leaderboard->Open(); }
    void OpenAddEnergy();
    void OpenRewardPreview(const ClanBossRewardData& data);
    void GetReward(int id) { unionData.Event.GetRewardEvent(id); }

protected:
    void Awake() override;
    void OnBindingVMChanged(const ViewModel& oldModel, const ViewModel& newModel) override;

private:
    void Publish();
    void OpenWithViewModel();
    void OnUnionData(const ClanBossUnionData& oldValue, const ClanBossUnionData& newValue);
    void OnLeaderBoard(const ClanBossBoard& oldValue, const ClanBossBoard& newValue);
    void OnGetReward(const std::vector<ItemCount>& oldValue, const std::vector<ItemCount>& newValue);
    void SetLevel();

    Ref<NorvaneButton> closeButton, infoButton, addEnergyButton;
    Ref<ClanBossLeaderboard> leaderboard;
    Ref<ClanBossReward> reward;
    Ref<Image> bossBg;
    Ref<HeroCg> bossFigure;
    Ref<NorvaneText> bossNameText, totalDamageText, rankText, timePeriodText, dailyQuestCountText, levelText;
    Ref<NorvaneButton> levelSelectLeftBtn, levelSelectRightBtn, gotoBtn, gotoBtnDisable, leaderboardButton;
    std::vector<Ref<ui::ClanBossRecord>> records;
    Ref<NorvaneText> noRecordsText;

    ClanBossUnionData unionData;
    int curQuestIdx = 0;
};

}  // namespace game
