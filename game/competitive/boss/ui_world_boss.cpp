#include "game/competitive/boss/ui_world_boss.h"

#include "game/competitive/boards/world_boss_leaderboard.h"
#include "game/ui/common/models/hero_cg.h"
#include "game/ui/common/subscriptions.h"

namespace game {

REGISTER(ui::ClanBossRecord)
REGISTER_SCREEN(UIWorldBoss, UIWorldBoss::AssetName)
REGISTER(WorldBossQuickBtn)

namespace {

std::string DamageText(float damage) { return GeneralUtilities::ToAmountString(ToInteger<std::int64_t>(std::ceil(damage))); }

}  // namespace

void ui::ClanBossRecord::Set(int number, int level, float score) {
    numText->SetText(std::to_string(number));
    difficultyText->SetText(Format("Lv.{0}", level));
    scoreText->SetText(DamageText(score));
}

Shared<WorldBossData> UIWorldBoss::FindBoss(int groupId) {
    if (auto& bosses = Game::PlayerData()->worldboss)
        for (auto& boss : bosses->WorldBossList)
            if (boss->groupId == groupId) return boss;
    return nullptr;
}

float UIWorldBoss::GetWorldBossHpSum(const std::vector<MonsterData>& monsterDatas, int questId) {
    int level = GameTable::SceneData(GameTable::QuestData(questId)->SceneDataIndex)->Level;
    float sum = 0;
    for (auto& monster : monsterDatas) sum += FinalStats(level, GameTable::BattleUnitData(monster.battleUnit), nullptr, 0).Hp;
    return sum;
}

Action<> UIWorldBoss::GetCommand(const std::string& command) {
    if (command != "open") return UICanvasBase::GetCommand(command);
    auto open = [this] {
        Set(*Game::LastWorldBossGroupId);
        Open();
    };
    return {this, open};
}

void UIWorldBoss::Awake() {
    UICanvasBase::Awake();
    FollowPlayerData(*this, {this, [this] { Set(curGroupId); }});
}

void UIWorldBoss::Set(int groupId) {
    curGroupId = groupId;
    LoadSprite(Format("banner_boss_{0:00}", groupId % 100));
    curBossData = FindBoss(groupId);
    if (!curBossData) {
        LogError(Format("找不到GroupId為{0}的世界王資料", groupId));  // no world boss in this group
        return;
    }
    worldBossQuestList = GameTable::Quest->Where([=](const QuestData& quest) {
        using enum EQuestType;
        auto type = quest.QuestType;
        return quest.QuestGroup == groupId && (type == WorldBossA || type == WorldBossB || type == WorldBossC);
    });
    if (worldBossQuestList.empty()) return;
    std::ranges::stable_sort(worldBossQuestList, {}, [](auto& quest) { return quest->Level; });

    auto enemies = GameTable::SceneData(worldBossQuestList[0]->SceneDataIndex)->GetEnemyBattleUnitIndices();
    if (!enemies.empty()) bossFigure->Set(*GameTable::BattleUnitData(enemies[0]), true);
    SelectQuest(Preferences::GetInt(DifficultyKey()));
    totalDamageText->SetText(DamageText(curBossData->totalDamage));
    timePeriodText->SetText(ToText(DateTimeUtils::UnixToDataTimeLocal(curBossData->closeTime), "yyyy/MM/dd HH:mm"));
    SetRank(groupId);
    auto quota = Game::PlayerData()->records->GetDailyQuestCount(curQuestID);
    remainCount = std::max(quota.left, 0);
    dailyQuestCountText->SetText(Game::GetMessage("2766", Format("{0}/{1}", remainCount, quota.total)));  // attempts left
    SetShown(gotoBtn, true);
    SetShown(gotoBtnDisable, false);
    ShowHistory();
}

void UIWorldBoss::LoadSprite(const std::string& name) {
    auto onLoaded = [this, groupId = curGroupId](SpritePtr banner) {
        if (banner && groupId == curGroupId) bossBg->SetSprite(banner);
    };
    Game::LoadUIImage(name, {this, onLoaded});
}

void UIWorldBoss::SetRank(int bossNum) {
    auto* board = Game::ServerGeneralData()->worldbossLeaderboardData.Find(bossNum);
    auto* own = FillLeaderboard(board, [](auto&) {});
    if (own) rankText->SetText(std::to_string(own->rank));
    SetShown(rankTipButton, own != nullptr);
    SetShown(rankTipButtonDis, !own);
    rankTipButtonDis->SetInteractable(board != nullptr);
}

void UIWorldBoss::SelectQuest(int index) {
    curQuestIdx = std::clamp(index, 0, int(worldBossQuestList.size()) - 1);
    curQuestID = worldBossQuestList[std::size_t(curQuestIdx)]->Index;
    SetLevel();
}

void UIWorldBoss::SetLevel() {
    auto& quest = *GameTable::QuestData(curQuestID);
    bossNameText->SetText(quest.NameMsg());
    levelText->SetText(Format("Lv. <size=100>{0}</size>", quest.Level));
    SetShown(levelSelectLeftBtn, curQuestIdx > 0);
    SetShown(levelSelectRightBtn, curQuestIdx + 1 < std::ssize(worldBossQuestList));
}

void UIWorldBoss::SwitchLevel(int dir) {
    if (worldBossQuestList.empty()) return;
    SelectQuest(curQuestIdx + dir);
    Preferences::SetInt(DifficultyKey(), curQuestIdx);
}

void UIWorldBoss::ShowHistory() {
    std::vector<ClanBossRecord> battles;
    for (auto& [time, battle] : curBossData->battleHistory) battles.push_back(battle);
    std::ranges::stable_sort(battles, std::greater(), &ClanBossRecord::damage);
    for (std::size_t i = 0; i < records.size(); ++i) {
        auto quest = i < battles.size() ? GameTable::Quest->Find(battles[i].questId) : nullptr;
        SetShown(records[i], bool(quest));
        if (quest) records[i]->Set(int(i) + 1, quest->Level, float(battles[i].damage));
    }
}

void UIWorldBoss::OpenRank() {
    WithScreen<UIWorldBossLeaderBoard>([groupId = curGroupId](UIWorldBossLeaderBoard& board) {
        board.Init(groupId);
        board.Open();
    });
}

void UIWorldBoss::OpenWorldBossDeck() {
    if (!curBossData || worldBossQuestList.empty() || Game::CheckWorldBossRemainTime()) return;
    if (remainCount < 1) {
        Game::ShowMessageBox("2436", {});  // no attempts left
        return;
    }
    Game::LastWorldBossGroupId = curGroupId;
    Game::OpenBossQuestInfoUI(GameTable::QuestData(curQuestID), curBossData->totalDamage, curMonsterDataList);
}

void WorldBossQuickBtn::Init(int num) {
    SetClickHandler(quickBtn, {this, [num] { OpenWorldBoss(num); }});
    frame->SetSprite(Game::GetHeadIcon("head_frame_02"));
    bossIcon->SetSpriteState(num - 1);
    bossNameText->SetText(Game::GetMessage(Format("que_ne_700{0}", num)));
}

}  // namespace game
