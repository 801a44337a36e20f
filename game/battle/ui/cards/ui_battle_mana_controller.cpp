/*
 * Init sets the starting mana and cycle length by quest type, and OnBattleStart begins the cycles
 * and the per-frame refresh. StartCycle runs a timer whose end, CompleteCycle, adds a point and
 * starts the next cycle. Every change of curMana goes through ChangeManaAmount, which applies the
 * limit and raises OnCurrentManaChanged. Init must come before OnBattleStart, because a cycle
 * length of 0 means that no timer is started.
 */
#include "game/battle/ui/cards/ui_battle_mana_controller.h"

#include "game/battle/buffs/buff_base.h"
#include "game/battle/buffs/buff_controller.h"
#include "game/battle/camps/battle_camp_base.h"
#include "game/battle/camps/battle_unit_service.h"
#include "game/battle/ui/battle_ui_utils.h"
#include "game/battle/units/battle_unit_base.h"

namespace game {

REGISTER(UIBattleManaController)

namespace {

constexpr int manaLimit = 99, templeManaLimit = 999;

bool IsTempleBattle() { return BattleQuest().QuestType == EQuestType::Temple; }
int IntParameter(std::string_view key) { return ToInt(Game::GetParameterTableValue(key)); }

struct ManaRules {
    int initial = 0;
    float cycle = 0;
};

// Where the cycle is left out it stays 0, so the temple has a fixed stock, and PvP and EvE battles
// start at 0 without regeneration.
ManaRules ManaRulesOf(EQuestType type) {
    if (type == EQuestType::Temple) return {int(Game::PlayerData()->temple->mana->amount)};
    if (Game::IsPVPBattle(type) || Game::IsEvEBattle(type)) return {};
    if (EQuestTypeExtension::IsWorldBoss(type)) return {IntParameter("WM_ENGRYINIT"), float(IntParameter("WM_ENGRYSPEED"))};
    if (type == EQuestType::ClanBoss) return {IntParameter("CM_ENGRYINIT"), float(IntParameter("CM_ENGRYSPEED"))};
    return {IntParameter("MANA_INITIAL_AMOUNT"), Game::GetParameterTableValue("MANA_GENERATE_CYCLE")};
}

// Points are drawn from the cube around the unit sphere until one lies inside, which spreads them
// evenly through the volume. About half of the draws succeed, so the loop is short.
Vector3 RandomInSphere() {
    auto coordinate = [] { return Random::visuals.Range(-1.f, 1.f); };
    for (;;)
        if (Vector3 point{coordinate(), coordinate(), coordinate()}; point.Length() <= 1) return point;
}

}  // namespace

void UIBattleManaController::Init(Camera& camera) {
    sceneCamera = &camera;
    auto rules = ManaRulesOf(BattleQuest().QuestType);
    // The amount is added to curMana, which is 0 on a new object.
    ChangeManaAmount(IsTutorialStage() ? manaLimit : rules.initial);
    GenerateCooldown = rules.cycle;
    RefreshManaUI();
    if (manaBgTemple) manaBgTemple->SetActive(IsTempleBattle());
    if (manaBgNormal) manaBgNormal->SetActive(!IsTempleBattle());
}

// Points above the limit are lost: 98 plus 3 gives 99. There is no lower bound here, so a caller
// that subtracts must check the balance first, as ConsumeMana does.
void UIBattleManaController::ChangeManaAmount(int amount) {
    curMana = std::min(curMana + amount, IsTempleBattle() ? templeManaLimit : manaLimit);
    OnCurrentManaChanged(float(curMana));
}

void UIBattleManaController::ConsumeMana(int amount) {
    if (curMana < amount) {
        LogError("所需能量不足，應該先用HasEnoughMP()檢查。");  // too little mana: check HasEnoughMP() first
        return;
    }
    ChangeManaAmount(-amount);
    usedMana += amount;
}

void UIBattleManaController::OnBattleStart() {
    StartCycle();
    RunProgressParticle();
    Game::UpdateManager().AddUpdateHandler(this, CacheMethod::CacheUntilSceneExit);
}

void UIBattleManaController::StopTimer() {
    Game::UpdateManager().RemoveUpdateHandler(this);
    // The member is cleared before the timer is removed, so RefreshManaUI then shows an empty bar.
    if (auto timer = std::exchange(ManaTimer, nullptr)) timer->Remove();
}

// The buffs are summed once per cycle, so one gained midway counts from the next cycle. With a
// cooldown of 2 s and a sum of 0.25 the cycle takes 1.5 s, and with -0.25 it takes 2.5 s, provided
// the limit allows it.
void UIBattleManaController::StartCycle() {
    if (GenerateCooldown <= 0) return;
    float speedUp = 0, limit = Game::GetParameterTableValue("102");
    for (auto& unit : Game::BattleUnitManager->PlayerCamp()->GetAllBattleUnits())
        for (auto& buff : unit->BuffControllerSystem->BuffList()) speedUp += buff->ExtraManaGeneratingSpeed;
    ExtraManaGeneration = std::clamp(speedUp, -limit, limit);
    ManaTimer = MakeShared<AppTimer>("BATTLE_MP_TIMER", EUpdateFrequency::PerFrame, false);
    ManaTimer->SetCallbacks({}, {this, &UIBattleManaController::CompleteCycle})
        ->Run((1 - ExtraManaGeneration) * GenerateCooldown);
}

void UIBattleManaController::CompleteCycle() {
    ChangeManaAmount(1);
    manaLoopOnceParticleEffect->Play();
    // The finished timer is removed while ManaTimer still refers to it, as StartCycle overwrites
    // the member.
    ManaTimer->Remove();
    StartCycle();
    if (GetObject().IsActive()) RunProgressParticle();
}

void UIBattleManaController::RunProgressParticle() {
    constexpr std::size_t legs = 6;
    SetShown(manaProgressParticle, GenerateCooldown > 0);
    if (GenerateCooldown <= 0) return;
    TransformRef particle = &manaProgressParticle->GetTransform();
    particle->SetLocalPosition(progressParticleMovePath.at(0)->LocalPosition());
    progressRun.Kill();
    progressRun = NewSequence();
    // The sixth leg wraps to index 0 and closes the loop, so the path needs at least six points. A
    // cooldown of 3 s gives 0.5 s per leg.
    for (std::size_t leg = 1; leg <= legs; ++leg)
        progressRun.Append(
            MoveLocal(particle, progressParticleMovePath.at(leg % legs)->LocalPosition(), GenerateCooldown / legs));
}

void UIBattleManaController::RefreshManaUI() {
    manaProgressBar->SetFillAmount(ManaTimer ? ManaTimer->Percent() : 0);
    curManaText->SetText(ToText(curMana));
}

// One particle is created for each point to be gained, and the mana itself is added when
// CollectFlyingMana finishes its wait.
void UIBattleManaController::GainExtraManaByDestroyTower(const Transform& target) {
    Game::PlayOneShotSFX("sou_020");
    std::vector<Ref<ParticleSystem>> particles;
    for (int i = IntParameter("MANA_GAIN_DESTROY_TOWER"); i > 0; --i) {
        auto& particle = AddEntry(flyingManaSample, *this);
        // The point is scattered around the tower in the scene, then converted through the screen
        // to the canvas on which the particles fly.
        Vector3 point = target.Position() + RandomInSphere() * flyingManaPositionRandomMultiplier;
        particle.GetTransform().SetPosition(Vector3(PixelToCanvas(sceneCamera->WorldToScreen(point).XY())));
        particle.Play();
        particles.push_back(&particle);
    }
    // Running in parallel lets two towers that fall shortly after one another each deliver their
    // mana.
    if (GetObject().IsActive())
        StartRoutine(this, "collect", IfRunning::Parallel, StopWhen::Destroyed, CollectFlyingMana(std::move(particles)));
}

// The list is passed by value because the routine outlives its caller. With the default of 2 s the
// flights take 1.8 to 2.2 s, but all particles are credited and destroyed together at 2 s.
Routine UIBattleManaController::CollectFlyingMana(std::vector<Ref<ParticleSystem>> particles) {
    for (auto& particle : particles) {
        float seconds = manaFlyingPerformTime + Random::visuals.Range(-0.2f, 0.2f);
        MoveWorld(&particle->GetTransform(), curManaText->GetTransform().Position(), seconds).SetEase(Ease::InQuad);
    }
    co_await Seconds(manaFlyingPerformTime);
    ChangeManaAmount(int(particles.size()));
    for (auto& particle : particles) particle->GetObject().Destroy();
    manaLoopOnceParticleEffect->Play();
}

UIBattleManaController::Balance UIBattleManaController::GetRemainMana() {
    int refund = 0;
    // The set stays empty outside the temple, so nothing is refunded there.
    std::set<int> unrefunded;
    if (IsTempleBattle())
        for (auto& card : Game::BattleInfo->SceneArguments()->BattleCards) unrefunded.insert(card->cardId);
    for (auto& unit : Game::BattleUnitManager->PlayerCamp()->SummonedBattleUnits()) {
        // Health is tested first, so a dead unit doesn't use up the refund of its card. The erase
        // succeeds once per id, so several survivors of one card refund it once.
        if (unit->HpInfo.Hp <= 0 || !unrefunded.erase(unit->UnitData()->Index)) continue;
        refund += IntParameter(unit->UnitData()->IsHero() ? "TEMPLE_BACK_AP_HERO" : "TEMPLE_BACK_AP_SOLDIER");
    }
    // With 10 used, 5 left and a refund of 3, the result is 7 used and 8 remaining. The refund is
    // taken off usedMana for good, while curMana itself is unchanged.
    usedMana -= refund;
    return {usedMana, curMana + refund};
}

}  // namespace game
