#include "game/minigames/racing/ui/ui_chicken_racing.h"

#include "game/minigames/lobby_utils.h"
#include "game/minigames/racing/chicken_racing_manager.h"
#include "game/minigames/racing/ui/bet_payout.h"
#include "game/minigames/racing/ui/chicken_bet_window.h"
#include "game/minigames/racing/ui/race_chicken_info.h"
#include "game/ui/common/subscriptions.h"
#include "game/ui/common/widgets.h"
#include "runtime/motion/particles.h"

namespace game {

REGISTER_SCREEN(UIChickenRacing, UIChickenRacing::AssetName)

namespace {

constexpr const char* reopenLobbyCommand = "open_chicken_racing";

const PlayerChickenRacing& Racing() { return *Game::PlayerData()->chickenRacing; }

bool IsRaceFinished(int raceClass) {
    auto race = Racing().GetChickenRacingData(raceClass);
    return race && !race->rankDic.empty();
}

int ExcludeItemId() { return ToInt(Game::GetParameterTableValue("CHICKEN_RACING_ITEM_ID")); }
std::int64_t ExcludeItemsHeld() { return Game::PlayerData()->items->GetItemAmount(ExcludeItemId()); }

}  // namespace

void UIChickenRacing::Awake() {
    UICanvasBase::Awake();
    Game::EventManager().AddEventHandler(EPlayerDataEvent::UpdateItem, {this, &UIChickenRacing::UpdateExcludeItemCount},
                                         CacheMethod::CacheUntilSceneExit);
    closeBtn->OnClick += {this, &UIChickenRacing::Close};
    infoBtn->OnClick += {this, [] { UITip::OpenMessage("2716", "2717"); }};  // the rules
    for (int number = 1; auto& toggle : {classToggle_1, classToggle_2}) {
        auto onToggled = [this, selects = number++](NorvaneToggle& changed) {
            if (changed.IsOn()) SetRaceClass(selects);
        };
        toggle->OnValueChanged += {this, onToggled};
    }
    excludeBtn->OnClick += {this, &UIChickenRacing::OnExcludeClicked};
    startBtn->OnClick += {this, &UIChickenRacing::OnStartClicked};
    for (auto& [arrow, x] : {std::pair{leftDeco, 20.f}, {rightDeco, -20.f}})
        MoveAnchoredX(arrow, x, 0.35).SetLoops(-1, Loops::PingPong).SetEase(Ease::OutSine).SetUnscaled();
    FollowPlayerData(*this, {this, &UIChickenRacing::Refresh});
}

void UIChickenRacing::Init() { SelectClassTab(*classToggleGroup, 1); }

Action<> UIChickenRacing::GetCommand(const std::string& command) {
    if (command != reopenLobbyCommand) return UICanvasBase::GetCommand(command);
    auto open = [this, lastClass = std::max(PlayerChickenRacing::LastRaceClass(), 1)] {
        Open();
        SelectClassTab(*classToggleGroup, lastClass);
    };
    return {this, open};
}

void UIChickenRacing::Close() {
    betWindow->Close();
    UICanvasBase::Close();
    for (auto& card : chickens) card->Clear();
}

void UIChickenRacing::SetRaceClass(int newClass) {
    raceClass = newClass;
    classFinish_1->SetActive(IsRaceFinished(1));
    classFinish_2->SetActive(IsRaceFinished(2));
    RefreshBet();
    UpdateExcludeItemCount();
}

void UIChickenRacing::Refresh() {
    if (!betWindow->IsFor(*Racing().GetChickenRacingData(raceClass))) betWindow->Close();
    SetRaceClass(raceClass);
}

void UIChickenRacing::RefreshBet() {
    auto race = Racing().GetChickenRacingData(raceClass);
    for (std::size_t i = 0; i < chickens.size(); ++i) {
        bool isUsed = i < race->chickens.size();
        SetShown(chickens[i], isUsed);
        if (isUsed) chickens[i]->Set(race->chickens[i], raceClass, {this, &UIChickenRacing::ShowBetWindow});
    }
    bool isFinished = IsRaceFinished(raceClass);
    if (isFinished) excludeBtn->SetInteractable(false);
    else RefreshBottomBar(*race);
    bottomObj->SetActive(!isFinished);
    betHintEffect->Play();
}

void UIChickenRacing::RefreshBottomBar(const ChickenRacingData& race) {
    bool canExclude = std::ranges::none_of(race.exclude, [](int id) { return id > 0; });
    bool hasStarted = Racing().hasStarted(raceClass), hasBet = Racing().hasBet(raceClass);
    excludeNotUsedObj->SetActive(canExclude);
    excludeUsedObj->SetActive(!canExclude);
    excludeItemIcon->SetSprite(Game::GetWeaponIcon(GameTable::ItemData(ExcludeItemId())->Icon));
    excludeItemIcon->SetMaterial(hasStarted ? grayScaleMat : nullptr);
    excludeBtn->SetInteractable(canExclude && !hasStarted);

    betHintText->SetText(Game::GetMessage(hasBet ? "1759" : "1755"));  // ready to start; pick a chicken
    startBtn->SetInteractable(hasBet);
    SetShown(leftDeco, hasBet);
    SetShown(rightDeco, hasBet);
}

void UIChickenRacing::UpdateExcludeItemCount() {
    auto held = ExcludeItemsHeld();
    auto* color = EnumUtils::Attribute<TextColorAttribute>(held < 1 ? ETextColor::Red : ETextColor::Blue);
    excludeItemText->SetText(Format("{0}/<color={1}>1", held, color->GetHexString()));
}

void UIChickenRacing::ShowBetWindow(const RaceChickenData& chickenData) {
    betWindow->Open(chickenData, {this, &UIChickenRacing::OnBetChicken});
}

void UIChickenRacing::OnBetChicken(int bet, int amount) {
    PlayerChickenRacing::UpdateBetCacheDic(raceClass, bet, amount);
    RefreshBet();
}

void UIChickenRacing::OnExcludeClicked() {
    if (ExcludeItemsHeld() < 1) {
        Game::ShowMessageBox("1241", {});  // not enough items
        return;
    }
    Game::ShowMessageBox("1751", Action<>(this, &UIChickenRacing::RequestExclude), Action<>([] {}));  // asks for confirmation
}

void UIChickenRacing::RequestExclude() {
    UChickenExclude request;
    request.BetNumber(raceClass);
    auto onResponse = [this, ofClass = raceClass](DChickenExclude& response) {
        if (!response.Succeeded()) return;
        int chosen = PlayerChickenRacing::GetBetCache(ofClass).chickenId;
        if (std::ranges::count(Racing().GetChickenRacingData(ofClass)->exclude, chosen))
            PlayerChickenRacing::RemoveBetCache(ofClass);
        if (GetObject().IsActive()) RefreshBet();
    };
    ServerAPI::RequestChickenExclude(request, {this, onResponse});
}

void UIChickenRacing::OnStartClicked() {
    if (Racing().hasStarted(raceClass)) RequestStart();  // paid for, but not watched yet
    else Game::CheckCurrency(betCurrency, CurrentChickenBet(raceClass).amount, {this, &UIChickenRacing::RequestStart});
}

// A race that was paid for starts even if the back key has closed the lobby meanwhile.
void UIChickenRacing::RequestStart() {
    auto bet = CurrentChickenBet(raceClass);
    UQuestStart request(BattleStartData::ForChickenRacing(QUEST_ID, raceClass, bet.chickenId, bet.amount));
    auto onResponse = [ofClass = raceClass](DQuestStart& response) {
        if (!response.Succeeded()) return;
        PlayerChickenRacing::UpdateLastRaceClass(ofClass);
        PlayerChickenRacing::RemoveBetCache(ofClass);
        if (Game::IsLoadingScene()) return;
        auto previous = SceneToReturnTo();
        ReopenLobbyIn<UIChickenRacing>(*previous, reopenLobbyCommand);
        Game::LoadScene(MakeShared<ChickenRacingSceneArguments>(previous, ofClass));
    };
    ServerAPI::RequestQuestStart(request, {this, onResponse});
}

}  // namespace game
