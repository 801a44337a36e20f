/*
 * Draws the temple's path of stages and lets the player open a stage's quest info. Opening loads
 * the quest list, finds the current stage as stageIdx and draws every tile relative to it, so
 * FindStage has to run before SetStage. Stars, matches and pending offers are read from the
 * player's temple record on each use. A change of player data repeats these steps, and once the
 * screen has opened, ShowOffer brings up the card or buff that is still due.
 */
#include "game/ui/quest/challenge/ui_temple.h"

#include "game/ui/common/widgets.h"
#include "game/ui/quest/challenge/ui_challenge_lobby.h"
#include "game/ui/shop/mall/ui_mart.h"

namespace game {

REGISTER(TempleStage)
REGISTER_SCREEN(UITemple, UITemple::AssetName)

namespace {

// A token refresh replaces the record, so it is not kept.
PlayerTemple& OwnTemple() { return *Game::PlayerData()->temple; }

}  // namespace

void TempleStage::Set(int num, Shared<const QuestData> questData, StageStatus status) {
    Status = status;
    numberText->SetText(ToText(num));
    auto* stars = OwnTemple().starMap.Find(questData->Index);
    int starCount = stars ? stars->Count() : 0;
    ShowStars(starCount);

    auto onClicked = [=] {
        // With fewer than three stars, the opponent recorded for this stage is shown again;
        // without such a record, or with three stars, the current matchData is used. The star
        // count is fixed when Set runs, while the records are looked up at the click.
        auto* fought = starCount < 3 ? OwnTemple().matchHistory.Find(questData->Index) : nullptr;
        Game::OpenTempleQuestInfoUI(questData, fought ? *fought : OwnTemple().matchData);
    };
    SetClickHandler(stageBtn, {this, onClicked});
    // A cleared stage stays clickable until it has three stars; a locked one never is.
    stageBtn->SetInteractable(status == StageStatus::Open || (status == StageStatus::Clear && starCount < 3));
    SetShown(lockImage, status == StageStatus::Lock);
    btnImage->SetSprite(status == StageStatus::Lock ? lockSprite : status == StageStatus::Open ? openSprite : clearSprite);
    if (pathImage) pathImage->SetSpriteState(status == StageStatus::Clear);
    // A default EWeapon means that the quest bans nothing.
    auto banned = GetBannedWeapon(*questData);
    SetShown(bannedTypeImage, banned != EWeapon{});
    if (banned != EWeapon{}) bannedTypeImage->SetSprite(Game::GetBattleIconTypeB(banned));
}

void TempleStage::ShowStars(int starCount) {
    clearEffect->SetActive(starCount == 1 || starCount == 2);
    perfectEffect->SetActive(starCount >= 3);
    int shown = std::min(starCount, int(starImages.size()));
    float step = shown == 2 ? 38 : 36.5f;
    for (int i = 0; auto& star : starImages) {
        SetShown(star, i < shown);
        // Centres the visible stars on x = 0. Three stars land at -36.5, 0 and 36.5; two use the
        // wider step and land at -19 and 19.
        star->SetAnchoredPosition({(float(i++) - float(shown - 1) / 2) * step, star->AnchoredPosition().y});
    }
}

void UITemple::Awake() {
    constexpr int templeShop = 10002;
    UICanvasBase::Awake();
    closeBtn->OnClick += {this, &UITemple::Close};
    buffListBtn->OnClick += {buffList.get(), &TempleBuffList::Open};
    tipBtn->OnClick += [] { UITip::OpenMessage("2219", "2220"); };  // the temple's rules
    shopBtn->OnClick += [] { WithScreen<UIMart>([](UIMart& mart) { mart.OpenShop(int(templeShop)); }); };
    shopImage->SetSprite(Game::GetBanner("store_banner_02_a"));
    buffSelector->OnFinish += {this, &UITemple::SetStage};
    rewardSelector->OnFinish += {this, &UITemple::SetStage};
    // Closing the card selector checks the offers again, so that a buff still due can follow the
    // card.
    rewardSelector->OnClose += {this, &UITemple::ShowOffer};
    FollowPlayerData(*this, {this, &UITemple::Refresh});
}

void UITemple::OnEnable() {
    // Shows a zero time until the timer reports, or for good if there is no timer.
    resetTimeText->SetText(GeneralUtilities::ToHourTimeFormat({}));
    resetTimer = Game::TempleResetTimer();
    if (resetTimer) resetTimer->AddUpdateEvent({this, &UITemple::ShowResetTime});
}

void UITemple::OnDisable() {
    // Detaches from the timer stored by OnEnable, since the game may hold a different one by now.
    if (auto timer = std::exchange(resetTimer, nullptr)) timer->RemoveUpdateEvent({this, &UITemple::ShowResetTime});
    // The next opening offers what is still due.
    for (Component* panel : std::initializer_list<Component*>{buffList.get(), buffSelector.get(), rewardSelector.get()})
        if (panel) panel->GetObject().SetActive(false);
}

void UITemple::ShowResetTime(RealTimer& timer) {
    resetTimeText->SetText(GeneralUtilities::ToHourTimeFormat(timer.RemainingTime()));
}

void UITemple::Open(Action<> closed) {
    if (!std::ranges::count(Game::PlayerData()->records->dailyQuestCountList, EQuestType::Temple, &QuestCountData::type)) {
        LogError("::UITemple:: 找不到宗廟的每日任務次數結構");  // no daily attempts for the temple
        return;
    }
    questList = GameTable::Quest->GetByType(EQuestType::Temple);
    // Must come before the base Open, because AfterOpen leads to ShowOffer, which uses stageIdx.
    FindStage();
    UICanvasBase::Open(std::move(closed));
    SetStage();
    UIChallengeLobby::ClearUnlockPrompt(EQuestType::Temple);
}

void UITemple::FindStage() {
    auto next = std::ranges::find_if(questList, [](auto& quest) { return !OwnTemple().starMap.Contains(quest->Index); });
    // If every quest has an entry in starMap, the search ends past the list and the index falls
    // back to the last stage: with 10 quests, 10 becomes 9. An empty list gives -1, and SetStage
    // then hides all tiles.
    stageIdx = std::min(int(next - questList.begin()), int(questList.size()) - 1);
}

// The timer has been replaced, too.
void UITemple::Refresh() {
    OnEnable();
    FindStage();
    SetStage();
}

void UITemple::AfterOpen() {
    UICanvasBase::AfterOpen();
    ShowOffer();
}

// A won stage pays a card first, which brings the next opponent, and then a buff.
void UITemple::ShowOffer() {
    auto& temple = OwnTemple();
    if (temple.bufferList.empty()) return;
    bool isCardDue = !temple.matchData || temple.matchData->state == EPVPMatchState::Win;
    if (isCardDue) rewardSelector->Open(stageIdx - 1);
    else buffSelector->Open();
}

void UITemple::SetStage() {
    using enum TempleStage::StageStatus;
    auto& temple = OwnTemple();
    // stageIdx rests on the last stage whether or not it is won, so the match state has to tell
    // the two apart. The path is not done while an offer remains in bufferList.
    bool isPathDone = stageIdx == std::ssize(questList) - 1 && temple.matchData &&
                      temple.matchData->state == EPVPMatchState::Win && temple.bufferList.empty();
    for (int i = 0; i < std::ssize(stages); ++i) {
        auto& stage = stages[std::size_t(i)];
        SetShown(stage, i < std::ssize(questList));
        if (i >= std::ssize(questList)) continue;
        // With stageIdx 3, tiles 0 to 2 are clear, 3 is open and the rest are locked. A finished
        // path turns the last tile clear as well.
        stage->Set(i + 1, questList[std::size_t(i)], i < stageIdx || isPathDone ? Clear : i > stageIdx ? Lock : Open);
        // The point lies 100 units above the tile's origin in the tile's own space, hence the
        // conversion to world space.
        if (i == stageIdx) stageMarker->SetPosition(stage->GetTransform().ToWorld({0, 100, 0}));
    }
    SetShown(stageMarker, !isPathDone);
}

}  // namespace game
