/*
 * Shows the tower as pages of stages and as buttons for single floors, and redraws them when a
 * floor is cleared. TowerMap gives each stage its group of quests, moves the marker and reports
 * the selected stage through the callback passed to Set. TowerWidget receives the QuestCleared
 * event and passes the id to the stage or floor button, which reacts only if the quest is its own
 * or the one it requires. Set has to run first, as it supplies the quests and the callback that
 * the later steps use.
 */
#include "game/ui/quest/challenge/tower_widgets.h"

#include "game/maps/area_ui/ui_friend_progress.h"
#include "game/ui/common/widgets.h"

namespace game {

REGISTER(TowerWidget)
REGISTER(TowerStage)
REGISTER(TowerMap)
REGISTER(TowerQuestButton)

namespace {

// The message may place the number itself, because in some languages it comes first.
std::string FloorText(int floor) {
    auto number = Format("<size=110>{0}</size>", floor);
    auto text = Game::GetMessage("2767", number);  // "Floor {0}"
    // The search includes the size tag, so a digit elsewhere in the message is not taken for the
    // number. A message without a placeholder gets the number at its end.
    return text.find(number) == text.npos ? text + " " + number : text;
}

}  // namespace

bool IsTowerFloorOpen(const QuestData& quest, const OrderedMap<int, int>& questStarCount) {
    // A required quest that is missing from the map gives null and leaves the floor open; an entry
    // of 0 closes it, and 1 or more opens it.
    auto* stars = questStarCount.Find(quest.RequiredQuest);
    return !stars || *stars > 0;
}

// A derived widget that overrides Awake must call this one, or it no longer hears about cleared
// quests.
void TowerWidget::Awake() { subscriptions.Add(EUIEvent::QuestCleared, {this, &TowerWidget::OnEvent}); }

void TowerWidget::OnEvent(const EventArguments& arguments) {
    if (auto* questId = arguments.Get<int>(0)) OnQuestCleared(*questId);
    else LogWarning("QuestCleared args length error");
}

// The list is taken by value because OnQuestCleared passes questList itself. The copy keeps the
// move below from emptying its own source.
void TowerStage::Set(TowerQuests quests) {
    questList = std::move(quests);
    GetObject().SetActive(!questList.empty());
    if (questList.empty()) return;
    // The first quest supplies both the level number and the lock condition for the whole stage,
    // so the order of the list matters. Id 8011, for example, shows level 11.
    auto& first = *questList.front();
    levelText->SetText(ToText(TowerFloorOf(first.Index)));

    // The weakest floor decides. Stars of 3, 3 and 1 give Clear, a single floor without stars
    // gives Open, and only 3 on every floor gives Perfect. A locked stage stays Lock whatever its
    // stars are.
    int fewestStars = 3;
    for (auto& quest : questList) fewestStars = std::min(fewestStars, Game::GetQuestStar(quest->Index));
    bool isLocked = first.RequiredQuest >= 1 && !Game::HasQuestClear(first.RequiredQuest);
    Status = isLocked           ? StageStatus::Lock
             : fewestStars == 0 ? StageStatus::Open
             : fewestStars < 3  ? StageStatus::Clear
                                : StageStatus::Perfect;

    baseImage->SetSpriteState(!isLocked);
    if (pathImage) pathImage->SetSpriteState(!isLocked);
    clearEffect->SetActive(Status == StageStatus::Clear);
    perfectEffect->SetActive(Status == StageStatus::Perfect);
    // Null takes the gray material off again when a stage is redrawn after it was unlocked.
    for (auto& image : statusImages) image->SetMaterial(isLocked ? grayMaterial : nullptr);
}

void TowerStage::OnQuestCleared(int clearedId) {
    if (std::ranges::any_of(questList,
                            [=](auto& quest) { return quest->Index == clearedId || quest->RequiredQuest == clearedId; }))
        Set(questList);
}

// Stage i shows group startGroup + i, and a group without quests hides its stage. The last open
// stage found becomes the default selection, or the first stage if none is open.
void TowerMap::Set(int startGroup, const OrderedMap<int, TowerQuests>& questLookup, const OrderedMap<int, int>& questStarCount,
                   Action<int> onClickStage) {
    onSelect = std::move(onClickStage);
    initStageIdx = 0;
    for (int i = 0; auto& stage : stages) {
        auto* quests = questLookup.Find(startGroup + i);
        stage->Set(quests ? *quests : TowerQuests());
        SetClickHandler(stage->StageBtn, {this, [this, i] { Select(i); }});
        if (quests && IsTowerFloorOpen(*quests->front(), questStarCount)) initStageIdx = i;
        ++i;
    }
}

void TowerMap::SetActive(bool value, int stageIdx) {
    GetObject().SetActive(value);
    if (value) Select(stageIdx == -1 ? initStageIdx : stageIdx);
}

void TowerMap::Select(int stageIdx) {
    // The one marker is moved under the selected button, and its offset is set again for the new
    // parent.
    stageMarker->GetObject().SetParent(&stages.at(std::size_t(stageIdx))->StageBtn->GetObject(), false);
    stageMarker->SetAnchoredPosition({0, -69.5f});
    onSelect(stageIdx);
}

void TowerQuestButton::Set(Shared<const QuestData> quest, int star, bool isUnlock, const OrderedMap<int, Users>& friendLookup) {
    questData = std::move(quest);
    GetObject().name = Format("floor_{0}", TowerFloorOf(questData->Index));
    numberText->SetText(FloorText(TowerFloorOf(questData->Index)));
    ShowState(star, isUnlock);
    auto* friends = friendLookup.Find(questData->Index);
    SetShown(friendProgressBtn, friends);
    if (friends) ShowFriends(*friends);
}

void TowerQuestButton::ShowState(int star, bool isUnlock) {
    for (int i = 0; auto& image : starImages) SetShown(image, isUnlock && i++ < star);
    auto quality = questData->Quality;
    // A locked floor uses letter a. An unlocked one counts on from b, so a quality with value 2
    // gives d; a quality outside the range adds no letter.
    std::string letter = "a";
    if (isUnlock)
        letter =
            quality >= EQualityColor::White && quality <= EQualityColor::Golden ? std::string(1, char('b' + int(quality))) : "";
    bgImage->SetSprite(Game::GetClassIcon("bg_aurora05_" + letter));
    SetShown(lockImage, !isUnlock);
    Btn->SetInteractable(isUnlock);
    numberText->SetTextColor(isUnlock ? ETextColor::GradientDefenseQuest : ETextColor::GradientLockedQuest);
}

// The list is a copy, so sorting it leaves the caller's lookup alone. The latest login comes
// first, and equal times keep their order.
void TowerQuestButton::ShowFriends(Users friends) {
    std::ranges::stable_sort(friends, std::greater(), [](auto& user) { return user->loginTime; });
    friendProgressBtn->Set(friends);
    friendProgressBtn->SetButton({this, [friends] { UIFriendProgress::OpenWith(friends); }});
}

void TowerQuestButton::OnQuestCleared(int clearedId) {
    // The required quest opens this floor only with all three stars. If the floor's own quest was
    // cleared, only its stars need a refresh, since it was already open.
    bool opensThisFloor = clearedId == questData->RequiredQuest && Game::GetQuestStar(clearedId) == 3;
    if (clearedId == questData->Index || opensThisFloor) ShowState(Game::GetQuestStar(questData->Index), true);
}

}  // namespace game
