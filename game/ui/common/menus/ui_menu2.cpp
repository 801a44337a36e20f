/*
 * Runs the main menu's buttons and decides which offers are visible. Awake binds the buttons,
 * picks the key for the challenge button and registers one handler that checks both offers again
 * whenever items change. The first package has a timer that updates its text each second and hides
 * the button at the end. Most features open through the base class helpers, while the promoted
 * offer passes its own callbacks to hide and restore the parent screen.
 */
#include "game/ui/common/menus/ui_menu2.h"

#include "framework/platform/iap_manager.h"
#include "game/maps/world/ui_world.h"
#include "game/ui/common/widget_utils.h"
#include "game/ui/quest/challenge/ui_challenge_lobby.h"
#include "game/ui/shop/common/purchases.h"
#include "game/ui/shop/gacha/ui_gacha.h"
#include "game/ui/shop/mall/ui_mart.h"
#include "game/ui/shop/offers/ui_collab.h"
#include "game/ui/shop/offers/ui_mart_first_package.h"
#include "game/ui/shop/subscriptions/ui_mart_subs.h"

namespace game {

REGISTER(UIMenu2)

namespace {

// The first-purchase offer goes before the recommended one, and the result is null when there is
// neither.
Shared<MallData> PromotedOffer() {
    auto offer = Game::TryGetFirstMallData();
    return offer ? offer : Game::TryGetRecommendMallData();
}

// The challenge that unlocks first; empty if one of them is always open.
std::string EarliestChallengeKey() {
    std::string earliest;
    int earliestQuest = std::numeric_limits<int>::max();
    for (auto* key : {"PVP", "TEMPLE", "CHA_MONEY_0", "CHA_EXP_0", "CHA_MATERIAL_0"}) {
        auto* gate = Game::PlayerUnlock()->Item(key);
        // A challenge without a gate, or with a quest below 1, needs no waiting, so the search
        // ends with an empty key.
        if (!gate || gate->QuestId < 1) return {};
        // On a tie the earlier key stays. With quests 12, 8 and 8 for the first three keys and
        // higher ones after them, the result is TEMPLE.
        if (gate->QuestId >= earliestQuest) continue;
        earliestQuest = gate->QuestId;
        earliest = key;
    }
    return earliest;
}

}  // namespace

void UIMenu2::Awake() {
    UIMenuBase::Awake();
    worldButton->OnClick += {this, &UIMenu2::OpenWorldUI};
    worldWarButton->OnClick += &Game::CheckWorldWarTime;
    collabButton->OnClick += {this, &UIMenu2::OpenCollabUI};
    challengeButton->OnClick += {this, &UIMenu2::OpenChallengeUI};
    gachaButton->OnClick += {this, &UIMenu2::OpenGachaUI};
    martButton->OnClick += {this, &UIMenu2::OpenMartUI};
    subsButton->OnClick += {this, &UIMenu2::OpenSubsUI};
    firstBuyButton->OnClick += {this, &UIMenu2::OpenFirstBuyUI};
    firstPackageButton->OnClick += {this, &UIMenu2::OpenFirstPackageUI};
    challengeButton->SetKey(EarliestChallengeKey());
    Game::PromptManager().CheckNode("world");
    SetShown(subsButton, !IsCashItemLocked() && !Game::ServerGeneralData()->contractList.empty());
    // A purchase changes the items, and so does the data of a new day.
    auto checkOffers = [this] {
        CheckFirstBuy();
        CheckFirstPackage();
    };
    Game::EventManager().AddEventHandler(EPlayerDataEvent::UpdateItem, {this, checkOffers}, CacheMethod::CacheUntilSceneExit);
    CheckFirstPackage();
}

void UIMenu2::CheckFirstBuy() {
    // The lock is tested first, so a player who cannot buy gets no offer and the button is hidden.
    auto offer = IsCashItemLocked() ? nullptr : PromotedOffer();
    SetShown(firstBuyButton, bool(offer));
    if (!offer) return;
    firstBuyButton->TargetImage().SetSprite(Game::GetWeaponIcon(offer->icon));
    firstBuyButton->labelText->SetMessageIndex(offer->position == EMallPosition::First ? "210" : "2051");  // first, recommended
}

void UIMenu2::CheckFirstPackage() {
    auto& package = Game::PlayerData()->purchase->firstPackage;
    // The package may be null, so it is tested before its dates and rewards are read.
    bool isOffered = !IsCashItemLocked() && GameTable::ParameterDataInt("TOP_UP") == 1 && package && package->IsInTime() &&
                     !package->AllReceived();
    SetShown(firstPackageButton, isOffered);
    // This runs before the early return, so a package that is no longer offered loses its timer,
    // and repeated checks never leave two timers running.
    RemoveCountdown();
    if (!isOffered) return;
    firstPackageTimer = MakeShared<RealTimer>("first_package_outside", EUpdateFrequency::PerSecond);
    firstPackageTimer->Run(package->startTime, package->endTime)->AddUpdateEvent({this, &UIMenu2::ShowRemainingTime});
    // Hides the button when the time runs out, even if no item update arrives then.
    firstPackageTimer->AddCompleteEvent({this, [this] { SetShown(firstPackageButton, false); }});
}

void UIMenu2::ShowRemainingTime(RealTimer& timer) {
    // The parts add up to the time left: 26 hours and 5 minutes give 1 day, 2 hours and 5 minutes.
    auto left = timer.RemainingTime();
    firstPackageTimeText->SetText(Game::GetMessage("2918", left.DaysPart(), left.HoursPart(), left.MinutesPart()));
}

void UIMenu2::RemoveCountdown() {
    // The field is emptied first, so a second call finds nothing to remove. OnDestroy also comes
    // here, and the time manager may be gone by then, in which case the timer is just released.
    if (auto timer = std::exchange(firstPackageTimer, {}); timer && Engine::GetService<ITimeManager>()) timer->Remove();
}

void UIMenu2::OpenWorldUI() { ShowFeature<UIWorld>(); }

void UIMenu2::OpenCollabUI() {
    if (Game::IsCollabOpened()) LockAndShowFeature<UICollab>();
    else Game::ShowMessageBox("3516", {});  // no collaboration at the moment
}

void UIMenu2::OpenChallengeUI() { LockAndShowFeature<UIChallengeLobby>(); }

void UIMenu2::OpenGachaUI() {
    LockAndShowFeature<UIGacha>([](UIGacha& gacha) { gacha.Setup({}, 0); });
}

void UIMenu2::OpenMartUI() { LockAndShowFeature<UIMart>(); }

void UIMenu2::OpenSubsUI() {
    if (Game::IAPManager().IsInitialized()) ShowFeature<UIMartSubs>();
    else Game::ShowMessageBox("397", {});  // the store is not ready
}

void UIMenu2::OpenFirstPackageUI() {
    // The screen gets CheckFirstPackage as a callback, so that the button and countdown can follow
    // what happened there.
    ShowFeature<UIMartFirstPackage>([this](UIMartFirstPackage& screen) { screen.Open({this, &UIMenu2::CheckFirstPackage}); });
}

void UIMenu2::OpenFirstBuyUI() {
    // The offer is looked up again because it may have changed since the button was drawn. If none
    // is left, the button is hidden and nothing opens.
    auto offer = PromotedOffer();
    if (!offer) {
        SetShown(firstBuyButton, false);
        return;
    }
    // The parent is shown again before the offer check, which may replace the button's offer or
    // hide it.
    auto onClosed = [this] {
        EnableParentCanvas();
        CheckFirstBuy();
    };
    Game::OpenMartPackageUI(offer, {this, &UIMenu2::DisableParentCanvas}, {this, onClosed});
}

}  // namespace game
