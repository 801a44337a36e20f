// Script steps for battles:
//
//  battle quest ID        starts a quest on the server and enters it with the player's story deck
//  battle scenario JSON   enters the battle that a BattleScenario describes; the server knows nothing of it
//  battle report ID       opens the result of a boss quest with sample figures
//  battle charge          fills the ultimates of the player's heroes
//  battle mana            starts the mana bar, which no battle uses, and grants it the bonus of a fallen tower
//  battle play            plays like a new player until the battle ends: fires charged ultimates and follows the tutorial
//  battle win             defeats every enemy on the field, again and again until the battle ends
#include "app/driver.h"
#include "app/steps/space_steps.h"
#include "game/battle/camps/battle_camp_base.h"
#include "game/battle/camps/battle_unit_service.h"
#include "game/battle/flow/battle_info.h"
#include "game/battle/flow/battle_ui_manager.h"
#include "game/battle/records/battle_result_data.h"
#include "game/battle/simulation/battle_scenario.h"
#include "game/battle/skills/skill_controller.h"
#include "game/battle/ui/cards/ui_battle_mana_controller.h"
#include "game/battle/ui/ui_battle_main_base.h"
#include "game/battle/units/battle_unit_base.h"
#include "game/ui/common/tutorial_manager.h"

namespace game {

namespace {

void EnterQuest(Driver& driver, int questId) {
    auto quest = GameTable::QuestData(questId);
    auto cards = Game::PlayerData()->cards->deckMap.At("101")->GetCardData();
    std::vector<std::string> uids;
    for (auto& card : cards) uids.push_back(card->uid);
    auto enter = [=] {
        auto previous = Game::SceneManager().SceneArgument();
        if (!quest->IsBossQuest()) Game::EnterBattleSceneInstantly(quest, cards);
        else
            Game::LoadScene(
                BattleSceneArguments::ForBoss(previous, quest, GameTable::SceneData(quest->SceneDataIndex), cards, 0, 1));
    };
    ServerAPI::RequestQuestStart(UQuestStart(BattleStartData::ForCards(questId, uids)), {Game::Instance(), enter});
    driver.Step(0.1);
}

void EnterScenario(std::string_view json) {
    BattleScenario scenario;
    FromJson(json, scenario);
    auto player = scenario.MakePlayer();
    // The battle looks up the heroes' soldiers among the logged-in player's cards.
    for (auto& [uid, card] : player->cards->cardDic) Game::PlayerData()->cards->cardDic[uid] = card;
    auto arguments = scenario.MakeArguments(*player);
    arguments->Seed = scenario.seed;
    Game::LoadScene(arguments);
}

void OpenBossReport(int questId) {
    auto result = MakeShared<BattleResultData>();
    result->QuestId = questId;
    result->BossThisTurnDamage = 184'300;
    result->BossTotalDamage = 1'262'750;
    result->ItemRewards = {{101, 5000}, {102, 30}};
    for (auto& milestone : GameTable::WorldBossReward->GetByQuest(questId, 2)) result->DropRewardList.push_back(milestone->Id);
    result->ComputeDerivedFields();
    Game::BattleUI->OnBattleEnd(result, false);
}

void WaitForBattleStart(Driver& driver) {
    for (double end = Clock::Real() + 30; !Game::BattleInfo || Game::BattleInfo->BattleStatus() != EBattleStatus::Start;
         driver.Step(0.1))
        if (Clock::Real() > end) throw DriverError("no battle is running");
}

void ChargeUltimates(Driver& driver) {
    WaitForBattleStart(driver);
    for (auto& hero : Game::BattleUnitManager->GetSurvivalHero())
        if (auto* ultimate = hero->SkillController->GetSkillData(ESkillFlag::Super))
            hero->SkillController->IncreaseSkillCounter(ultimate->SkillGroup, ultimate->SkillCounter);
}

void StartMana(Driver& driver) {
    WaitForBattleStart(driver);
    auto& mana = *Game::BattleUI->UIBattleMain()->GetObject().GetInChildren<UIBattleManaController>();
    mana.GetObject().SetActive(true);
    mana.Init(SceneMainCamera::Instance()->Cam());
    mana.OnBattleStart();
    mana.GainExtraManaByDestroyTower(Game::BattleUnitManager->EnemyCamp()->GetAllBattleUnits().at(0)->GetTransform());
}

void PlayBattle(Driver& driver) {
    constexpr double longestBattle = 300;
    auto isOver = [] { return Game::BattleInfo && Game::BattleInfo->BattleStatus() == EBattleStatus::End; };
    for (double end = Clock::Real() + longestBattle; !isOver(); driver.Step(0.5)) {
        if (Clock::Real() > end) throw DriverError("the battle did not end");
        if (driver.TryPress("ui_tutorial/nextDialogBtn") || driver.TryPress("ui_dialogue/closeBtn")) continue;
        if (TutorialManager::IsRunning() && TryTapInSpace(driver, "TutorialTag")) continue;
        if (!Game::BattleInfo || Game::BattleInfo->BattleStatus() != EBattleStatus::Start) continue;
        for (std::size_t slot = 0; slot < Game::BattleInfo->SceneArguments()->BattleCards.size(); ++slot) {
            auto* card = Game::BattleUI->UIBattleMain()->GetObject().FindAnywhere(Format("slot{0}", int(slot)));
            bool isCharged = card->FindAnywhere("ultLaunchableEffectRoot")->IsActive();
            if (isCharged && driver.TryPress(card->name + "/launchUltButton")) break;
        }
    }
}

void WinBattle(Driver& driver) {
    WaitForBattleStart(driver);
    for (; Game::BattleInfo->BattleStatus() != EBattleStatus::End; driver.Step(0.5))
        for (auto& enemy : Game::BattleUnitManager->EnemyCamp()->GetAllBattleUnits())
            if (IsInBattle(enemy)) enemy->Kill();
}

void BattleStep(Driver& driver, std::string_view arguments) {
    auto kind = TakeWord(arguments);
    if (kind == "quest") EnterQuest(driver, TakeNumber<int>(arguments));
    else if (kind == "scenario") EnterScenario(arguments);
    else if (kind == "report") OpenBossReport(TakeNumber<int>(arguments));
    else if (kind == "charge") ChargeUltimates(driver);
    else if (kind == "mana") StartMana(driver);
    else if (kind == "play") PlayBattle(driver);
    else if (kind == "win") WinBattle(driver);
    else throw DriverError("unknown battle step " + std::string(kind));
}

[[maybe_unused]] const bool battleStepAdded = Driver::AddStep("battle", BattleStep);

}  // namespace

}  // namespace game
