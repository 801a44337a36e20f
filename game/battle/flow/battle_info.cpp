/*
 * Holds the state and the player's settings for one battle. Init takes the scene arguments,
 * decides whether this is the tutorial stage, reads the settings and then loads the field record.
 * The setters change a value and store it as a preference, which ReadSettings picks up in the next
 * battle.
 */
#include "game/battle/flow/battle_info.h"

namespace game {

REGISTER(BattleInfo)

namespace {

constexpr int speedStateCount = 3;

// The parameter table supplies the value until the player has stored a choice.
int StoredSetting(const char* key, const char* defaultParameter) {
    return Preferences::GetInt(key, ToInt(Game::GetParameterTableValue(defaultParameter)));
}

bool IsFirstTutorialQuest(const QuestData& quest) {
    // The test accepts any row, so this is simply the first row of the tutorial table.
    auto first = GameTable::Tutorial->First([](auto&) { return true; });
    return first && first->QuestId == quest.Index && first->TutorialType == TutorialModeType::InBattle;
}

}  // namespace

Routine BattleInfo::Init(Shared<BattleSceneArguments> arguments) {
    ChangeBattleStatus(EBattleStatus::Prepare);
    sceneArguments = std::move(arguments);
    *LastQuest = QuestData();
    // Must precede ReadSettings, which keeps the permanent HP bars off in the tutorial stage.
    isTutorialStage = !IsSimulation() && IsFirstTutorialQuest(*QuestData());
    ReadSettings();
    auto request = AssetLoader::AssetRequest<Record<game::BattleFieldData>>(SceneData()->BattleFieldDataIndex,
                                                                            CacheMethod::CacheUntilSceneExit);
    co_await request->LoadUntilDone();
    fieldRecord = request->Result();
    if (!fieldRecord) throw std::runtime_error("Cannot load the battle field " + SceneData()->BattleFieldDataIndex);
}

void BattleInfo::ReadSettings() {
    // A simulation brings its own ultimate settings; stored preferences are not read, and speed
    // and HP bars keep their current values.
    if (auto& simulation = sceneArguments->Simulation) {
        autoUltimate = simulation->autoUltimate;
        skipUltimate = simulation->skipUltimate;
        return;
    }
    using Key = PlayerPrefsKey;
    if (Game::IsBattleFunctionEnable(EBattleFunction::BattleSpeedUp))
        battleSpeedState = StoredSetting(Key::BATTLE_SPEED_STATE, "DEFAULT_SPEEDUP");
    skipUltimate =
        StoredSetting(Key::SKIP_ULTIMATE, "DEFAULT_CUTSCEEN") == 1 && Game::IsBattleFunctionEnable(EBattleFunction::SkipUltimate);
    autoUltimate =
        StoredSetting(Key::AUTO_ULTIMATE, "DEFAULT_SKILL") == 1 && Game::IsBattleFunctionEnable(EBattleFunction::AutoUltimate);
    // Overrides the stored choice for this battle without saving it.
    if (Game::IsPVPBattle(QuestType())) autoUltimate = true;
    hPBarResidentVisible = !isTutorialStage && StoredSetting(Key::HPBAR_RESIDENT_VISIBLE, "BATTLE_HP_BAR") == 1;
}

void BattleInfo::ChangeBattleStatus(EBattleStatus newStatus) {
    battleStatus = newStatus;
    OnBattleStatusChanged(newStatus);
}

float BattleInfo::BattleSpeed() const {
    if (battleSpeedState == 1) return Game::GetParameterTableValue("SPEED_UP_RATIO");
    if (battleSpeedState == 2) return Game::GetParameterTableValue("SPEED_UP_RATIO_SECOND");
    // State 0, like any state other than 1 and 2, means normal speed.
    return 1;
}

void BattleInfo::SetBattleSpeedState(int state) {
    if (!Game::IsBattleFunctionEnable(EBattleFunction::BattleSpeedUp)) return;
    // Wraps around, so a caller can pass the current state plus one: after 2, the value 3 becomes
    // 0.
    battleSpeedState = state >= speedStateCount ? 0 : state;
    Preferences::SetInt(PlayerPrefsKey::BATTLE_SPEED_STATE, battleSpeedState);
}

void BattleInfo::SetAutoUltimate(bool on) {
    if (!Game::IsBattleFunctionEnable(EBattleFunction::AutoUltimate)) return;
    autoUltimate = on;
    Preferences::SetInt(PlayerPrefsKey::AUTO_ULTIMATE, on);
}

void BattleInfo::SetSkipUltimate(bool on) {
    if (!Game::IsBattleFunctionEnable(EBattleFunction::SkipUltimate)) return;
    skipUltimate = on;
    Preferences::SetInt(PlayerPrefsKey::SKIP_ULTIMATE, on);
}

void BattleInfo::SetHPBarResidentVisible(bool on) {
    hPBarResidentVisible = on;
    Preferences::SetInt(PlayerPrefsKey::HPBAR_RESIDENT_VISIBLE, on);
    // Sent last, so that listeners reading the setting find the new value.
    Game::EventManager().SendEvent(EBattleInfoEvent::OnHPBarResidentVisibleChange, on);
}

}  // namespace game
