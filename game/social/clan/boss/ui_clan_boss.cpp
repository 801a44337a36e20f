#include "game/social/clan/boss/ui_clan_boss.h"

#include "game/competitive/boss/ui_world_boss.h"
#include "game/social/clan/boss/clan_boss_reward.h"
#include "game/social/clan/screen/ui_clan.h"
#include "game/ui/common/models/hero_cg.h"
#include "game/ui/common/popups/ui_item_check_box.h"
#include "game/ui/common/popups/ui_material_list.h"
#include "game/ui/common/subscriptions.h"
#include "game/ui/progression/claims/claim_utils.h"
#include "game/ui/shop/mall/ui_mart.h"

namespace game {

REGISTER(ClanBossLeaderboardEntry)
REGISTER(ClanBossLeaderboard)
REGISTER_SCREEN(UIClanBoss, UIClanBoss::AssetName)

void ShowClanBossArt(const ClanBossInfoData& boss, Image& banner, HeroCg& figure) {
    banner.GetObject().SetActive(false);
    figure.GetObject().SetActive(false);
    if (boss.Quests.size() == 0) return;
    auto onLoaded = [&banner](SpritePtr sprite) {
        banner.GetObject().SetActive(sprite != nullptr);
        banner.SetSprite(std::move(sprite));
    };
    Game::LoadUIImage(boss.Banner, {&banner, onLoaded});
    auto scene = GameTable::Scene->Find(boss.Quests[0]->SceneDataIndex);
    auto enemies = scene ? scene->GetEnemyBattleUnitIndices() : std::vector<int>();
    if (enemies.empty()) return;
    figure.GetObject().SetActive(true);
    figure.Set(*GameTable::BattleUnitData(enemies.front()), true);
}

void ClanBossLeaderboardEntry::Set(const ClanBossMemberLBData& member) {
    ShowRank(member.Rank);
    nameText->SetText(EscapeMarkup(member.Name));
    levelText->SetText(LevelLabel(member.Level));
    scoreText->SetText(GeneralUtilities::ToAmountString(member.Score));
}

void ClanBossLeaderboard::Open() {
    ClanPanel::Open();
    Draw();
}

void ClanBossLeaderboard::OnLeaderBoard(const ClanBossBoard&, const ClanBossBoard& newValue) {
    myData = newValue.mine;
    dataList = newValue.rows;
    if (IsOpen()) Draw();
}

void ClanBossLeaderboard::Draw() {
    entry->Set(myData);
    ClearEntries(*scroll->content);
    ScrollToTop(*scroll);
    for (auto& member : dataList) AddEntry(entry, *scroll->content).Set(member);
    SetShown(emptyText, dataList.size() == 0);
}

void UIClanBoss::Awake() {
    UIViewBase::Awake();
    closeButton->OnClick += {this, &UIClanBoss::Close};
    FollowPlayerData(*this, {this, &UIClanBoss::Publish});
    infoButton->OnClick += {this, &UIClanBoss::OpenInfo};
    gotoBtn->OnClick += {this, &UIClanBoss::OpenQuestInfo};
    levelSelectLeftBtn->OnClick += {this, [this] { SwitchLevel(-1); }};
    levelSelectRightBtn->OnClick += {this, [this] { SwitchLevel(1); }};
    leaderboardButton->OnClick += {this, &UIClanBoss::OpenLeaderboard};
    addEnergyButton->OnClick += {this, &UIClanBoss::OpenAddEnergy};
    reward->OnRewardPreview += {this, &UIClanBoss::OpenRewardPreview};
    reward->OnGetReward += {this, &UIClanBoss::GetReward};
}

void UIClanBoss::OnBindingVMChanged(const ViewModel& oldModel, const ViewModel& newModel) {
    using Model = ClanBossViewModel;
    Rebind(oldModel, newModel, &Model::UnionData, this, &UIClanBoss::OnUnionData);
    Rebind(oldModel, newModel, &Model::ClanBossLeaderBoard, this, &UIClanBoss::OnLeaderBoard);
    Rebind(oldModel, newModel, &Model::ClanBossLeaderBoard, leaderboard.get(), &ClanBossLeaderboard::OnLeaderBoard);
    Rebind(oldModel, newModel, &Model::ClanBossReward, reward.get(), &ClanBossReward::OnReward);
    Rebind(oldModel, newModel, &Model::ClanBossGetReward, this, &UIClanBoss::OnGetReward);
}

Action<> UIClanBoss::GetCommand(const std::string& command) {
    if (command == "open") return {this, &UIClanBoss::OpenWithViewModel};
    return {};
}

void UIClanBoss::Publish() {
    auto model = MakeShared<ClanBossViewModel>();
    SetBindingViewModel(model);
    model->Init();
}

// Opens before it publishes, because the reward track measures itself.
void UIClanBoss::OpenWithViewModel() {
    leaderboard->Close();
    // After a battle only this screen is opened again. The command does nothing if the clan's screen is still open below.
    Open({this, [] { WithScreen<UIClan>([](UIClan& clan) { clan.UseCommand("open"); }); }});
    Publish();
}

void UIClanBoss::Close() {
    UIViewBase::Close();
    SetClaimableLoop(false);
}

void UIClanBoss::OnUnionData(const ClanBossUnionData&, const ClanBossUnionData& newValue) {
    unionData = newValue;
    auto& boss = unionData.Info;
    InitLevel(unionData.Property.LastIndex);
    ShowClanBossArt(boss, *bossBg, *bossFigure);
    totalDamageText->SetText(GeneralUtilities::ToAmountString(boss.ClanTotalDamage));
    bool hasBoss = boss.Quests.size() > 0;
    timePeriodText->SetText(hasBoss ? ToText(DateTimeUtils::UnixToDataTimeLocal(boss.EndTime), "yyyy/MM/dd HH:mm") : "---");
    dailyQuestCountText->SetText(boss.AttemptsText());
    SetShown(gotoBtn, boss.QuestCount.left > 0);
    SetShown(gotoBtnDisable, boss.QuestCount.left < 1);
    SetShown(noRecordsText, boss.MyRecords.size() == 0);
    for (std::size_t i = 0; i < records.size(); ++i) {
        bool exists = i < boss.MyRecords.size();
        SetShown(records[i], exists);
        if (exists) records[i]->Set(int(i) + 1, boss.MyRecords[i].level, boss.MyRecords[i].damage);
    }
}

// A member who has not fought has rank 0 or -1.
void UIClanBoss::OnLeaderBoard(const ClanBossBoard&, const ClanBossBoard& newValue) {
    rankText->SetText(newValue.mine.Rank < 1 ? "--" : ToText(newValue.mine.Rank));
}

void UIClanBoss::InitLevel(int index) {
    curQuestIdx = index;
    SetLevel();
}

void UIClanBoss::SetLevel() {
    auto& quests = unionData.Info.Quests;
    int count = int(quests.size());
    auto quest = curQuestIdx >= 0 && curQuestIdx < count ? quests[std::size_t(curQuestIdx)] : nullptr;
    bossNameText->SetText(quest ? quest->NameMsg() : "---");
    levelText->SetText(quest ? Format("Lv. <size=100>{0}</size>", quest->Level) : "---");
    SetShown(levelSelectLeftBtn, curQuestIdx > 0);
    SetShown(levelSelectRightBtn, curQuestIdx < count - 1);
}

void UIClanBoss::SwitchLevel(int step) {
    int count = int(unionData.Info.Quests.size());
    if (count == 0) return;
    curQuestIdx = std::clamp(curQuestIdx + step, 0, count - 1);
    unionData.Event.SwitchDifficultyEvent(curQuestIdx);
    SetLevel();
}

void UIClanBoss::OpenInfo() { UITip::OpenMessage("209", "2800"); }

void UIClanBoss::OpenAddEnergy() {
    WithScreen<UIMart>([](UIMart& mart) { mart.OpenMall(UIMart::MallType::Diamond); });
}

void UIClanBoss::OpenRewardPreview(const ClanBossRewardData& data) {
    WithScreen<UIMaterialList>([data](UIMaterialList& list) {
        // "Unlocks at {0} clan damage"
        auto requirement = Game::GetMessage("2904", GeneralUtilities::ToAmountString(data.RewardScore));
        list.Set(Game::GetMessage("1913"), requirement + "\n" + Game::GetMessage("1914"), data.ItemList);  // chest contents
        list.Open();
    });
}

void UIClanBoss::OnGetReward(const std::vector<ItemCount>&, const std::vector<ItemCount>& newValue) {
    if (!GetObject().IsActive()) SetClaimableLoop(false);  // a late response has rebuilt the track of the closed screen
    WithScreen<UIItemCheckBox>([newValue](UIItemCheckBox& popup) {
        popup.Set(Game::GetMessage("1648"), Game::GetMessage("2330"), newValue, {}, true);  // rewards received
        popup.Open();
    });
}

}  // namespace game
