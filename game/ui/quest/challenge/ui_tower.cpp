/*
 * Shows the tower one map page at a time, with the floors of the chosen stage in a scroll list,
 * and opens the quest info of a clicked floor. Open groups the quests, reads stars and friends,
 * and then calls SetMap; the map reports its stage to ShowFloors, which builds the buttons. Stars
 * and remaining entries are kept in members that the click checks and labels share, and events
 * refresh them while the screen is enabled. A remembered position can override the page that
 * follows from progress.
 */
#include "game/ui/quest/challenge/ui_tower.h"

#include "game/battle/ui/clear/ui_star_reward.h"
#include "game/competitive/boards/lord_leaderboards.h"
#include "game/ui/common/tips/tip_content.h"
#include "game/ui/common/tutorial_manager.h"
#include "game/ui/common/tutorial_tag.h"
#include "game/ui/common/widgets.h"
#include "game/ui/quest/entry/quest_utils.h"

namespace game {

REGISTER_SCREEN(UITower, UITower::AssetName)

namespace {

// Group numbers encode the page and the stage: page 0 starts at 8101 and page 1 at 8201, and the
// stage's index is added to that.
constexpr int firstTowerGroup = 8101, groupsPerPage = 100, floorsPerPage = 50;

const TowerQuests& AllFloors() { return GameTable::Quest->GetByType(EQuestType::Tower); }

bool IsOpenToday(const QuestData& quest) {
    // A quest without listed days is open every day.
    return quest.AvailableDays.empty() || quest.AvailableDays.contains(DateTimeUtils::NowSync().Weekday());
}

}  // namespace

PerSession<UITower::Position> UITower::remembered;

void UITower::Awake() {
    UICanvasBase::Awake();
    for (auto* group : GetObject().GetAllInChildren<CanvasGroup>())
        if (group->BlocksRaycasts()) canvasGroups.push_back(group);
    auto onClicked = [this] {
        Close();
        // Leaving by this button forgets the position, so the next opening follows the player's
        // progress.
        remembered = Position();
    };
    closeBtn->OnClick += {this, onClicked};
    leftBtn->OnClick += {this, [this] { OnSwitchMap(-1); }};
    rightBtn->OnClick += {this, [this] { OnSwitchMap(1); }};
    starRewardBtn->OnClick += {this, &UITower::OnOpenStarReward};
    maxQuestCount = QuestUtils::ToCount(RoundHalfEven(Game::GetParameterTableValue("LADDER_DAILYLIMIT")));
    FollowPlayerData(*this, {this, &UITower::OnTowerQuestCountChange});
}

void UITower::OnEnable() {
    pulse = ScaleTo(stageMarker, 1, 0.2).From(Vector3{1.3f, 1.3f, 1.3f}).SetEase(Ease::OutSine).SetLoops(-1, Loops::PingPong);
    subscriptions.Add(EUIEvent::UpdateTowerCount, {this, &UITower::OnTowerQuestCountChange});
    subscriptions.Add(EUIEvent::QuestCleared, {this, &UITower::OnTowerQuestCleared});
}

void UITower::OnDisable() {
    pulse.Kill();
    // The screen may be disabled while the star rewards are still being fetched, and the input
    // must not stay off then.
    inputOff.Release();
    subscriptions.Clear();
}

void UITower::Lock() {
    UICanvasBase::Lock();
    for (auto& group : canvasGroups) group->SetBlocksRaycasts(false);
}

void UITower::Unlock() {
    UICanvasBase::Unlock();
    for (auto& group : canvasGroups) group->SetBlocksRaycasts(true);
}

void UITower::Open(Action<> closed) {
    UICanvasBase::Open(std::move(closed));
    // Filled on the first opening only; filling it again would list every floor twice.
    if (questLookup.empty())
        for (auto& quest : AllFloors()) {
            questLookup[quest->QuestGroup].push_back(quest);
            // Turns the highest group into a number of pages: 8301 gives (8301 - 8101) / 100 + 1 =
            // 3.
            maxMapPage = std::max(maxMapPage, (quest->QuestGroup - firstTowerGroup) / groupsPerPage + 1);
        }
    // Has to precede the calls below, which read the star counts it collects.
    ReadProgress();
    OnTowerQuestCountChange();
    ShowStars();
    ShowRank();
    SetMap(remembered->MapIdx == -1 ? ProgressPage() : remembered->MapIdx);
}

void UITower::ReadProgress() {
    questStarCount.clear();
    // Required quests are included because floors are unlocked by their stars. Ids below 1 stand
    // for no requirement and are skipped.
    for (auto& quest : AllFloors())
        for (int id : {quest->Index, quest->RequiredQuest})
            if (id >= 1) questStarCount[id] = Game::GetQuestStar(id);
    friendLookup.clear();
    // Friends are keyed in the range of the quest groups: a tower value of 101005 gives 101 + 8000
    // = 8101. A value of 0 leaves the friend out.
    if (auto& social = Game::PlayerData()->social)
        for (auto& user : social->friendList)
            if (user->tower != 0) friendLookup[user->tower / 1000 + 8000].push_back(user);
}

// An unknown id counts as 0 stars, the same as a floor not yet cleared.
int UITower::StarsOf(int questId) const {
    auto* stars = questStarCount.Find(questId);
    return stars ? *stars : 0;
}

int UITower::ProgressPage() const {
    auto& floors = AllFloors();
    auto next = std::ranges::find_if(floors, [this](auto& quest) { return StarsOf(quest->Index) == 0; });
    // Subtracting 1 keeps the fiftieth floor on its page: an id ending in 050 gives 49 / 50 = 0,
    // one ending in 051 gives 50 / 50 = 1. With every floor cleared, the last one decides. The
    // table must hold at least one floor.
    return ((next == floors.end() ? floors.back() : *next)->Index - 1) % 1000 / floorsPerPage;
}

void UITower::OnTowerQuestCountChange() {
    constexpr auto entriesLeft = "2790", closedToday = "2768";
    if (!IsOpenToday(*AllFloors().front())) {
        questCountText->SetText(Game::GetMessage(closedToday));
        return;
    }
    questCount = ToInt(double(maxQuestCount) - Game::PlayerData()->records->GetPlayCount(EQuestType::Tower));
    auto count = Colored(Format("{0}/{1}", questCount, maxQuestCount), questCount < 1 ? ETextColor::Red : ETextColor::Yellow);
    questCountText->SetText(Game::GetMessage(entriesLeft, count));
}

void UITower::ShowStars() {
    int total = 0;
    for (auto& [id, stars] : questStarCount) total += stars;
    // The map holds each id once, so a floor that another floor requires is not counted twice.
    starCountText->SetText(Format("{0}/{1}", total, 3 * questStarCount.size()));
    RefreshStarRewardEffect();
}

void UITower::RefreshStarRewardEffect() {
    starRewardEffect->SetActive(Game::PlayerData()->records->CanGetStarReward(EStarReward::Tower));
}

void UITower::ShowRank() {
    auto* board = Game::ServerGeneralData()->challengeLeaderboardData.Find(EQuestType::Tower);
    if (!board) return;
    auto own = std::ranges::find(*board, Game::PlayerData()->userId, &RankData::userId);
    if (own == board->end()) return;
    rankBadge->SetMaterial(nullptr);
    rankText->SetText(ToText(own->rank));
}

void UITower::SetMap(int mapIdx) {
    // The inner max keeps the upper bound at 0 or more, as std::clamp needs when there are no
    // pages.
    mapIndex = std::clamp(mapIdx, 0, std::max(maxMapPage - 1, 0));
    pageText->SetText(ToText(mapIndex + 1));
    // Hidden before the next one is shown, because two pages can share one map object; the reverse
    // order would hide the page just set up.
    if (currentMap) currentMap->SetActive(false);
    currentMap = &GetMap(mapIndex);
    currentMap->Set(firstTowerGroup + mapIndex * groupsPerPage, questLookup, questStarCount, {this, &UITower::ShowFloors});
    currentMap->SetActive(true, remembered->StageIdx);
    SetShown(leftBtn, mapIndex > 0);
    SetShown(rightBtn, mapIndex < maxMapPage - 1);
}

void UITower::OnSwitchMap(int delta) {
    // The remembered stage belongs to the old page and would otherwise be selected on the new one.
    remembered = Position();
    SetMap(mapIndex + delta);
}

void UITower::ShowFloors(int stageIdx) {
    constexpr int firstUpperFloor = 6;
    stageIndex = stageIdx;
    ClearEntries(*scroll->content);
    auto* quests = questLookup.Find(firstTowerGroup + mapIndex * groupsPerPage + stageIdx);
    if (!quests) return;
    for (int i = 0; auto& quest : *quests) {
        auto& button = AddEntry(questButtonRef, *scroll->content);
        button.Set(quest, StarsOf(quest->Index), IsTowerFloorOpen(*quest, questStarCount), friendLookup);
        auto onClicked = [this, i, quest] {
            // Must be set before OnClickQuest, which stores it in the remembered position.
            questIndex = i;
            OnClickQuest(quest);
        };
        button.Btn->OnClick += {this, onClicked};
        // The counter advances here, whether or not a tutorial exists, and only after the handler
        // has copied its value.
        if (i++ == 0 && TutorialManager::CheckExist()) TutorialUiTag::Attach(button.GetObject(), "tower_first_quest", button.Btn);
    }
    // The list runs upwards, like the tower.
    bool hasReachedUpper = std::ssize(*quests) > firstUpperFloor && StarsOf((*quests)[firstUpperFloor]->RequiredQuest) > 0;
    // Without a remembered floor, the list starts at its upper end once the requirement of the
    // floor at index 6 has a star. A remembered index decides by itself: 4 shows the lower end, 6
    // the upper.
    bool showsUpper = remembered->QuestIdx == -1 ? hasReachedUpper : remembered->QuestIdx >= firstUpperFloor;
    // The scroll position is relative to the content's height, which the new buttons have just
    // changed.
    UpdateLayout();
    scroll->SetNormalizedPosition(Axis::Vertical, showsUpper ? 1 : 0);
}

void UITower::OnClickQuest(const Shared<const QuestData>& quest) {
    constexpr auto notOpenToday = "2745", noEntriesLeft = "2436";
    if (!IsOpenToday(*quest)) {
        Game::ShowMessageBox(notOpenToday, {});
    } else if (questCount <= 0) {
        Game::ShowMessageBox(noEntriesLeft, {});
    } else {
        Game::OpenQuestInfoUI(quest, false, TowerFloorOf(quest->Index));
        // A replay of a cleared floor returns to the same place. A first attempt stores nothing,
        // so that the screen can move on with the progress.
        remembered = StarsOf(quest->Index) == 0 ? Position() : Position{mapIndex, stageIndex, questIndex};
    }
}

void UITower::OnOpenStarReward() {
    auto open = [this](UIStarReward& rewards) {
        inputOff.Release();
        rewards.Open({this, &UITower::RefreshStarRewardEffect});
    };
    // Switched off before the request, since the callback is what switches it on again; a refused
    // request does so itself.
    inputOff = ScopedInputOff();
    if (!Game::UIManager().GetUICanvas<UIStarReward>(UIStarReward::ASSET_NAME_TOWER, {this, open})) inputOff.Release();
}

void UITower::OnTowerQuestCleared(const EventArguments& arguments) {
    auto* questId = arguments.Get<int>(0);
    if (!questId) {
        LogWarning("QuestCleared args length error");
        return;
    }
    // Only an id already known from ReadProgress is updated; others are logged and not added.
    if (auto* stars = questStarCount.Find(*questId)) *stars = Game::GetQuestStar(*questId);
    else LogWarning("Tower quest is not contain cleared quest.");
    ShowStars();
    OnTowerQuestCountChange();
}

void UITower::ShowTowerLeaderBoard() {
    WithScreen<UIChallengeLeaderBoard>([](UIChallengeLeaderBoard& board) {
        board.Init(EQuestType::Tower);
        board.Open();
    });
}

}  // namespace game
