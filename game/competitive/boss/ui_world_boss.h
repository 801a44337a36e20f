// A world boss's lobby: its difficulty, the player's damage, rank and best battles, and the way into the fight.
#pragma once
#include "game/ui/common/widgets.h"
#include "game/ui/screen.h"

namespace game {

namespace ui {

// The row for one of the player's best battles against a world or clan boss. game::ClanBossRecord is the battle itself.
class ClanBossRecord : public Component {
    COMPONENT(ClanBossRecord, Component)
    FIELDS(numText, difficultyText, scoreText)

public:
    void Set(int number, int level, float score);

private:
    Ref<NorvaneText> numText, difficultyText, scoreText;
};

}  // namespace ui

class UIWorldBoss : public UICanvasBase {
    COMPONENT(UIWorldBoss, UICanvasBase)
    FIELDS(bossBg, bossFigure, bossNameText, totalDamageText, rankText, timePeriodText, dailyQuestCountText, levelText, gotoBtn,
           gotoBtnDisable, rankTipButton, rankTipButtonDis, levelSelectLeftBtn, levelSelectRightBtn, records)
    METHODS(OpenInfo, OpenRank, OpenWorldBossDeck, ShowDisable, SwitchLevel)

public:
    static constexpr const char* AssetName = "ui_worldBoss";
    static Shared<WorldBossData> FindBoss(int groupId);  // the player's record, or null

    void Set(int groupId);
    int GroupId() const { return curGroupId; }
    Action<> GetCommand(const std::string& command) override;

    void SwitchLevel(int dir);
    void OpenRank();
    void OpenInfo() { UITip::OpenMessage("2386", "2387"); }  // "World boss"
    void OpenWorldBossDeck();
    void ShowDisable() { Game::ShowMessageBox("2374", {}); }  // the boss cannot be fought now

protected:
    void Awake() override;

private:
    void LoadSprite(const std::string& name);
    void SetRank(int bossNum);
    void SelectQuest(int index);
    void SetLevel();
    void ShowHistory();
    std::string DifficultyKey() const { return Format("WORLD_BOSS_DIFFUCULTY_{0}", curGroupId); }

    Ref<Image> bossBg;
    Ref<HeroCg> bossFigure;
    Ref<NorvaneText> bossNameText, totalDamageText, rankText, timePeriodText, dailyQuestCountText, levelText;
    Ref<NorvaneButton> gotoBtn, gotoBtnDisable, rankTipButton, rankTipButtonDis, levelSelectLeftBtn, levelSelectRightBtn;
    std::vector<Ref<ui::ClanBossRecord>> records;

    Shared<WorldBossData> curBossData;
    std::vector<Shared<const QuestData>> worldBossQuestList;  // by level
    std::vector<MonsterData> curMonsterDataList;              // for the quest screen; the server reports no monsters
    int curQuestIdx = 0, curQuestID = -1, curGroupId = -1, remainCount = -1;

public:
    // Unused interface (docs/architecture.md)
    static float GetWorldBossHpSum(const std::vector<MonsterData>& monsterDatas, int questId);
};

// A shortcut to the boss screen, as it was last set.
class WorldBossQuickBtn : public Component {
    COMPONENT(WorldBossQuickBtn, Component)
    FIELDS(bossNameText, quickBtn, frame, bossIcon)

public:
    void Init(int num);
    static void OpenWorldBoss(int /*num*/) { OpenScreen<UIWorldBoss>(); }

private:
    Ref<NorvaneText> bossNameText;
    Ref<NorvaneButton> quickBtn;
    Ref<Image> frame;
    Ref<NorvaneMultiStateImage> bossIcon;
};

}  // namespace game
