/*
 * Runs the lobby's attack tab: the opponent cards, the refresh button and the counter of attempts.
 * PVPLobbyOffense keeps its own copy of the match list, hands one match to each card, and opens
 * the quest screen when a card reports a click. A refresh asks the server for opponents; the
 * response replaces the list, redraws the cards and, in advanced mode, starts a cooldown. A card
 * needs Init before Set, since Init disables the button that Set enables.
 */
#include "game/competitive/arena/pvp_lobby_offense.h"

#include "game/battle/records/battle_start_data.h"
#include "game/ui/quest/entry/quest_utils.h"

namespace game {

REGISTER(PVPOpponentOption)
REGISTER(PVPLobbyOffense)
REGISTER(PVPQuota)

namespace {

// These values are sent to the server as they are, so they cannot be renumbered here alone.
enum RefreshType { FreeRefresh = 0, PaidRefresh = 1, AdvancedRefresh = 3 };

// Falls back step by step: the first hero's skin, that hero's unit, the default unit, then the
// first unit in the table. An empty table gives an empty name, which ShowBanner takes as no
// picture.
std::string BannerOf(const PVPDefenseData& defense) {
    constexpr int defaultUnit = 1;
    if (auto& heroes = defense.enemyBattleUnits.heroes; !heroes.empty()) {
        if (auto skin = GameTable::HeroSkin->Find(heroes[0]->skin)) return skin->CgName;
        if (auto unit = GameTable::BattleUnit->Find(heroes[0]->cardId)) return unit->CgName;
    }
    if (auto unit = GameTable::BattleUnit->Find(defaultUnit)) return unit->CgName;
    auto& units = GameTable::BattleUnit->DataMap;
    return units.empty() ? "" : units.begin()->second->CgName;
}

bool IsUnfought(const Shared<PVPMatchData>& match) { return match->state == EPVPMatchState::Wait; }

}  // namespace

void PVPOpponentOption::Init() {
    heroBannerImage->SetEnabled(false);
    heroBannerImage->SetColor({1, 1, 1, 0});
    content->SetAlpha(0);
    selectButton->SetInteractable(false);
}

void PVPOpponentOption::Set(Match opponent, Action<Match> onClick) {
    opponentData = std::move(opponent);
    onButtonClicked = std::move(onClick);
    auto& rank = *opponentData->rankData;
    bool isGoalkeeper = opponentData->isGoalkeeper();

    SwitchRobbingItem(Currency::Money);
    tierIcon->Set(rank.rankStar);
    nameText->SetText(EscapeMarkup(rank.name));
    scoreAmountText->SetText(GeneralUtilities::ToAmountString(rank.rankScore));
    rankText->SetText(ArenaUtils::RankText(rank.rankNumber));
    backgroundImage->SetSprite(isGoalkeeper ? goalkeeperBgSprite : normalBgSprite);
    titleImage->SetSprite(isGoalkeeper ? goalkeeperTitleSprite : normalTitleSprite);
    selectButton->SetInteractable(true);
    for (auto& button : {selectButton, tryAgainButton}) SetClickHandler(button, {this, &PVPOpponentOption::OnOpponentSelected});

    // Ranks start at 1 and sprite indexes at 0, so rank 1 shows the first sprite. An unranked 0
    // fails this test and never becomes an index of -1.
    bool isTop = rank.rankNumber >= 1 && rank.rankNumber <= std::ssize(rankTop3Sp);
    SetShown(rankImg, isGoalkeeper || isTop);
    if (isGoalkeeper || isTop) rankImg->SetSprite(isGoalkeeper ? goalkeaperSp : rankTop3Sp[std::size_t(rank.rankNumber - 1)]);

    ShowBanner(opponentData->defenseData ? *opponentData->defenseData : PVPDefenseData());
    if (opponentData->state != EPVPMatchState::DefenseWin) {
        statusWinLayout->SetActive(opponentData->state == EPVPMatchState::Win);
        statusLoseLayout->SetActive(opponentData->state == EPVPMatchState::Lose);
    }
    availableRobbingAmount = ArenaUtils::RobbingAmount(rank, ArenaUtils::Pvp().rankData.rankScore);
    getRobbedItemAmountText->SetText(std::to_string(availableRobbingAmount));
}

void PVPOpponentOption::ShowBanner(const PVPDefenseData& defense) {
    bannerAddress = BannerOf(defense);
    heroBannerImage->SetEnabled(false);
    if (bannerAddress.empty()) return;
    // A picture may arrive after the card has been given another opponent. Comparing addresses
    // keeps the late one from replacing the newer.
    auto show = [this, address = bannerAddress](SpritePtr sprite) {
        if (address == bannerAddress) SetSpriteOrDisable(*heroBannerImage, sprite);
    };
    Game::LoadUIImage(bannerAddress, {this, show});
}

void PVPOpponentOption::Play() {
    // Completes a slide still under way, so that the x read below is the banner's resting place
    // and not a point along the way, which would become the new target.
    slide.Kill(true);
    auto& banner = heroBannerImage->GetTransform();
    FadeTo(Ref<Graphic>(heroBannerImage), 1, 0.15).From(0);
    FadeTo(content, 1, 0.15).From(0);
    slide = MoveLocalX(&banner, banner.LocalPosition().x, 0.3).From(-130).SetEase(Ease::OutQuint);
}

void PVPOpponentOption::OnOpponentSelected() {
    LogInfo("Opponent - " + nameText->Text() + " get clicked.");
    onButtonClicked(opponentData);
}

void PVPLobbyOffense::Init(Action<> onOpponentRefresh) {
    OnOpponentRefreshAction = std::move(onOpponentRefresh);
    currentMatchList = ArenaUtils::Pvp().matchList;
    for (auto& card : allOpponentOptions) card->Init();
    RefreshOpponentUI();
    SetClickHandler(refreshOpponentButton, {this, &PVPLobbyOffense::OnRefreshOpponent});
}

void PVPLobbyOffense::RefreshOpponentUI() {
    // Set dereferences both the match and its rank data, so incomplete entries go first. The
    // number left decides how many cards are shown.
    std::erase_if(currentMatchList, [](auto& match) { return !match || !match->rankData; });
    for (std::size_t i = 0; i < allOpponentOptions.size(); ++i) {
        SetShown(allOpponentOptions[i], i < currentMatchList.size());
        if (i < currentMatchList.size())
            allOpponentOptions[i]->Set(currentMatchList[i], {this, &PVPLobbyOffense::OnOpponentButtonClicked});
    }
    // A refresh during the entrance starts it over instead of running two at once.
    StartRoutine(this, "entrance", IfRunning::Replace, StopWhen::Inactive, PlayEntrance());
}

Routine PVPLobbyOffense::PlayEntrance() {
    for (auto& card : allOpponentOptions) {
        // The wait comes before each card, so the first three start after about 0.12, 0.24 and
        // 0.36 seconds.
        co_await Seconds(0.12);
        card->Play();
    }
}

void PVPLobbyOffense::OnOpponentButtonClicked(Shared<PVPMatchData> opponent) {
    if (!opponent->defenseData || opponent->defenseData->CheckBattleUnitsEmpty()) {
        Game::ShowMessageBox("352", {});  // "This player has not set up a defense deck"
        return;
    }
    // Advanced mode takes precedence: a goalkeeper met there still opens as Throne.
    auto kind = ArenaUtils::Pvp().isAdvancedMode() ? EPVPType::Throne
                : opponent->isGoalkeeper()         ? EPVPType::Advance
                                                   : EPVPType::Offend;
    Game::OpenPVPQuestInfoUI(ToInt(Game::GetParameterTableValue("PVP_QUEST_ID")), kind, opponent);
}

void PVPLobbyOffense::OnRefreshOpponent() {
    constexpr auto coolingDown = "3592", fightThemFirst = "3565", newOpponents = "239";
    constexpr int opponentCount = 3;
    auto& pvp = ArenaUtils::Pvp();
    if (pvp.isAdvancedMode()) {
        if (remainingRefreshSec > 0) Game::ShowMessageBox(coolingDown, {});
        else RequestRefresh(AdvancedRefresh);
        return;
    }
    // With the switch at 1, a single waiting opponent blocks the refresh, whether free or paid.
    if (GameTable::ParameterDataInt("PVP_REFRESH_SWITCH") == 1 && std::ranges::any_of(pvp.matchList, &IsUnfought)) {
        Game::ShowMessageBox(fightThemFirst, {});
        return;
    }

    // Every state but Wait counts as fought. If one of three matches is waiting, the result is 2
    // and the price comes from PVP_CHARGE_2; if none is, it is 3 and the refresh is free.
    auto fought = std::ssize(currentMatchList) - std::ranges::count_if(currentMatchList, &IsUnfought);
    if (fought >= opponentCount) {
        RequestRefresh(FreeRefresh);
        return;
    }
    Game::ShowMessageBoxCurrency(*GameTable::ChargeData(Format("PVP_CHARGE_{0}", fought)), Game::GetMessage(newOpponents),
                                 {this, [this] { RequestRefresh(PaidRefresh); }});
}

void PVPLobbyOffense::RequestRefresh(int type) {
    UMatchList request;
    request.type(type);
    ServerAPI::RequestMatchList(request, {this, &PVPLobbyOffense::OnRefreshed});
}

void PVPLobbyOffense::OnRefreshed(DMatchList& response) {
    // A failed request changes nothing: the old opponents stay, and no cooldown starts.
    if (!response.Succeeded() || !response.matchList) return;
    currentMatchList = *response.matchList;
    RefreshOpponentUI();
    OnOpponentRefreshAction();
    if (!ArenaUtils::Pvp().isAdvancedMode()) return;

    remainingRefreshSec = GameTable::ParameterDataInt("PVP_REFRESH_CD");
    refreshTimer = MakeShared<RealTimer>("PVP_REFRESH_OPPONENT", EUpdateFrequency::PerSecond);
    // Updates are skipped while the game is suspended, so the end also clears the count.
    refreshTimer->SetCallbacks({this, [this] { --remainingRefreshSec; }}, {this, [this] { remainingRefreshSec = 0; }});
    refreshTimer->Run(remainingRefreshSec);
}

void PVPQuota::OnEnable() {
    // Drawn at once, because the events below only announce later changes.
    SetUI();
    subscriptions.Add(EUIEvent::PvpCleared, {this, &PVPQuota::OnOffenseSkip});
    subscriptions.Add(EUIEvent::UpdatePlayerData, {this, &PVPQuota::SetUI});  // a new day
}

void PVPQuota::SetUI() {
    auto& records = *Game::PlayerData()->records;
    auto quota = type == Type::Attack ? records.GetPvpCount() : records.GetPvpFightbackCount();
    quotaText->SetText(Game::GetMessage("2341", std::max(quota.left, 0), quota.total));  // attempts left
}

void PVPQuota::PurchaseQuota() {
    constexpr auto soldOut = "2288", arenaEntry = "arena_entry";
    if (type != Type::Attack) return;
    auto& pvp = ArenaUtils::Pvp();
    // Reaching the limit is enough to refuse: with a limit of 5, the sixth purchase is turned down
    // before any price is looked up.
    if (pvp.purchaseCount() >= ToInt(Game::GetParameterTableValue("PVP_PURCHASE_COUNT"))) {
        Game::ShowMessageBox(soldOut, {});
        return;
    }
    Game::ShowMessageBoxCurrency(*pvp.GetBuyCountCharge(), Game::GetMessage(arenaEntry), {this, &PVPQuota::Buy});
}

void PVPQuota::Buy() {
    auto onResponse = [this](DBuyCount& response) {
        if (response.Succeeded()) SetUI();
    };
    QuestUtils::BuyCount(EQuestType::PVP, 1, {this, onResponse});
}

}  // namespace game
