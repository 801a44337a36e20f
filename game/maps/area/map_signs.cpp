/*
 * Reacts to taps on map signs and plays the effects that animation clips ask for. A tap goes
 * through MapSignBase, which plays the sound and calls OnClick: a quest sign opens its info panel,
 * while a crumb sends a request and, if it succeeds, runs a claim that ends with the reward. Signs
 * do nothing beyond the sound until Set has given them a quest or a crumb id. The effect
 * components hold no state and just show, hide and play what they refer to.
 */
#include "game/maps/area/map_signs.h"

#include "game/game_layer.h"
#include "game/maps/area/area_map_manager.h"
#include "game/maps/area_ui/ui_area_map_main.h"
#include "game/maps/map_utils.h"
#include "game/ui/common/notices/notice_windows.h"
#include "game/ui/common/tutorial_manager.h"
#include "game/ui/common/widget_utils.h"
#include "runtime/motion/animator.h"
#include "runtime/motion/particles.h"
#include "runtime/physics/collider.h"

namespace game {

REGISTER(MapSignBase)
REGISTER(MapQuest)
REGISTER(MapQuestBoss)
REGISTER(MapStarCrumb)
REGISTER(MapResourceEfxEvent)
REGISTER(MapStarCrumbEfxEvent)
REGISTER(MapQuestStarEfxEvent)
REGISTER(AnimatorPauseEvent)

namespace {

void ShowAndPlay(const Ref<ParticleSystem>& effect) {
    SetShown(effect, true);
    effect->Play();
}

}  // namespace

void MapSignBase::OnPointerClick(const PointerEvent&) {
    // The sound comes first and is heard even if OnClick then ignores the tap.
    Game::PlayOneShotSFX(soundEffectId);
    OnClick();
}

void MapQuest::Awake() {
    if (recommendText) recommendText->SetText(Game::GetMessage("2626"));  // recommended
}

void MapQuest::Set(int questId, int battleUnitId) {
    if (questId < 1) return;
    questData = GameTable::QuestData(questId);
    // The race is padded to two digits: prefix "icon" and race 3 give "icon_03".
    auto address = Format("{0}_{1:00}", iconPrefix, int(GameTable::BattleUnitData(battleUnitId)->Race));
    auto spawn = [this](const Object& icon) { Instantiate(icon, iconTrans.get()); };
    // A newer Set replaces an icon load that is still running, so the older icon does not turn up
    // late.
    StartRoutine(this, "icon", IfRunning::Replace, StopWhen::Destroyed, WithTemplate(address, {this, spawn}));
}

void MapQuest::SetRecommend(bool value) {
    if (recommend) recommend->SetActive(value);
}

// Counts above 2 share one pose: 3 stars still trigger "stand02".
void MapQuest::SetStar() { animator->SetTrigger(Format("stand{0:00}", std::clamp(Game::GetQuestStar(QuestId()), 0, 2))); }

Routine MapQuest::PlayStar(int star) {
    // Out-of-range counts still play something: 0 triggers "star01" and 7 triggers "star04".
    star = std::clamp(star, 1, 4);
    animator->SetTrigger(Format("star{0:00}", star));
    if (star > 2) clickCollider->SetEnabled(false);
    // Gives a caller that awaits the routine one second of animation before it goes on.
    co_await Seconds(1);
}

std::vector<Vector3> MapQuest::GetStarPosition(int star) const {
    auto spot = [this](std::size_t i) { return starTrans.at(i)->Position(); };
    switch (star) {
        // A single star takes the middle spot and two take the outer ones, so the row stays
        // centred. Other counts give an empty list.
        case 1: return {spot(1)};
        case 2: return {spot(0), spot(2)};
        case 3: return {spot(0), spot(1), spot(2)};
        default: return {};
    }
}

void MapQuest::OnClick() {
    if (!questData) return;
    if (TutorialManager::IsRunning() && GetObject().layer != int(EGameLayer::SkillCutSceneHighlight)) return;
    if (TutorialManager::CheckExist()) TutorialManager::instance().EndTutorialStep(TutorialEventType::OnClickAreaStation);
    Game::OpenQuestInfoUI(questData, false, 0);
}

void MapStarCrumb::Set(std::string crumbId, int hour) {
    CrumbId = std::move(crumbId);
    Hour = hour;
}

void MapStarCrumb::OnClick() {
    if (CrumbId.empty()) return;
    UGetCrumbReward request;
    request.CrumbId(CrumbId);
    request.Hour(Hour);
    request.Type(false);
    ServerAPI::RequestGetCrumbReward(request, {this, &MapStarCrumb::OnResponse});
}

// An expired crumb is reported through onExpired; other failures change nothing here.
void MapStarCrumb::OnResponse(DGetCrumbReward& response) {
    // The claim belongs to the scene, so that the reward is shown even if "collect all" removes this crumb meanwhile.
    if (response.Succeeded())
        StartRoutine(Game::AreaMapManager.get(), "claim", IfRunning::Parallel, StopWhen::Destroyed, Claim(response.diffItems));
    else if (response.ReturnCode() == EReturnCodeCustom::EXPIRED_ERROR) onExpired();
}

Routine MapStarCrumb::Claim(OrderedMap<int, int> items) {
    // The crumb can be destroyed during the wait below, while this routine lives on with the
    // scene. The reference is taken beforehand, and after the wait no member of the crumb is used:
    // items is a copy and ShowReward is static.
    Ref<Object> crumb = &GetObject();
    Game::PlayOneShotSFX("sou_053");
    // Stops a second tap from sending another request while the animation plays.
    clickCollider->SetEnabled(false);
    animator->SetTrigger("click");
    AreaMainUI().UpdateReceiveAllStarCrumbBtn();
    co_await Seconds(1.2);
    ShowReward(items);
    if (crumb) crumb->Destroy();
}

void MapStarCrumb::ShowReward(const OrderedMap<int, int>& items) {
    // The items are captured by value, since the screen may open after the caller has returned.
    WithScreen<UINoticeStarCrumb>([=](UINoticeStarCrumb& notice) {
        notice.Open();
        notice.Set("2572", items);  // star rewards
    });
}

void MapResourceEfxEvent::PlayEndEffect() { ShowAndPlay(endEfx); }

void MapStarCrumbEfxEvent::PlayEndEffect() {
    // The lasting effect makes way for the closing one.
    SetShown(permanentEfx, false);
    ShowAndPlay(endEfx);
}

void MapQuestStarEfxEvent::PlayStarEffect(int index) {
    if (!starSoundId.empty()) Game::PlayOneShotSFX(starSoundId);
    ShowAndPlay(starEfxList.at(std::size_t(index)));
}

void MapQuestStarEfxEvent::PlayEndEffect() {
    if (!endSoundId.empty()) Game::PlayOneShotSFX(endSoundId);
    if (permanentEfx) SetShown(permanentEfx, false);
    ShowAndPlay(endEfx);
}

void AnimatorPauseEvent::Pause() {
    // Both are checked because a clip can run before the main screen has been opened.
    if (Game::AreaMapManager && Game::AreaMapManager->UIManager().MainUI) AreaMainUI().OpenConstruct();
}

}  // namespace game
