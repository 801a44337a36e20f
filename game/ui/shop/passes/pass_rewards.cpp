/*
 * Holds the rules that both passes share: which product unlocks a pass, how many points are
 * reached, what the rewards add up to and how a step is claimed. The totals filter the reward
 * table by pass type and group, then sort amounts into everything and what is reached. Claims run
 * through ClaimPassStep, directly or after a popup, then call the row back before the prompt event
 * goes out. PassRewardSlot draws a single reward, and its glow and marks must be applied after
 * Set.
 */
#include "game/ui/shop/passes/pass_rewards.h"

#include "game/shell/ui_root.h"
#include "game/ui/common/popups/ui_item_check_box.h"
#include "game/ui/progression/claims/claim_utils.h"

namespace game {

REGISTER(PassRewardSlot)

namespace {

// A package in either pass reward removes the whole step, including an ordinary item in the other
// one. anyPassGroup lifts the group filter but not the type filter.
std::vector<Shared<const PointRewardData>> StepsWithoutPackage(ECareerQuestType type, int groupId) {
    return GameTable::PointReward->Where([=](auto& step) {
        return step.QuestType == type && (groupId == anyPassGroup || step.GroupId == groupId) &&
               step.PassRewardType_1 != dropRewardType && step.PassRewardType_2 != dropRewardType;
    });
}

void AddPassReward(PassRewards& totals, bool isReached, int itemId, int count) {
    // Ids below 1 mean that the step has no such reward, so they must not create an entry.
    if (itemId < 1) return;
    totals.all[itemId] += count;
    if (isReached) totals.current[itemId] += count;
}

void SendPassClaim(int pointId, Action<> onClaimed) {
    auto onReceived = [=] {
        // The row updates itself first, so listeners of the prompt event run after it has been
        // repainted.
        onClaimed();
        Game::EventManager().SendEvent(EUIEvent::UpdateNoviceQuestPrompt);
    };
    ClaimPointReward(pointId, {Game::UIManager().AsEntity(), onReceived});
}

// Copies an object under the reward anchor, where it appears in the same place.
Object& CopyToRewardAnchor(const Object& original) {
    // Created beside the original first so that it takes over its placement, and only then moved
    // to the anchor.
    auto& copy = Instantiate(original, original.Parent());
    copy.SetParent(&UIRoot::Instance()->RewardGoalAnchor().GetObject());
    // The original may be inactive, and the copy would inherit that.
    copy.SetActive(true);
    return copy;
}

}  // namespace

const EventPassData* EventPassRecord(int groupId) { return Game::PlayerData()->records->eventPassMap.Find(groupId); }
bool OwnsProduct(int mallId) {
    auto& purchases = Game::PlayerData()->purchase;
    // Purchases can be null, which counts as not owned.
    return purchases && CountIn(purchases->mallMap, mallId) > 0;
}

int LevelPassMallId(int groupId) {
    // Group 3 looks up LEVEL_QUEST_MALL_3. The lookup is tested first so that a group without this
    // parameter yields 0.
    auto parameter = Format("LEVEL_QUEST_MALL_{0}", groupId);
    return GameTable::Parameter->Find(parameter) ? ToInt(Game::GetParameterTableValue(parameter)) : 0;
}

int ReachedLevelPassPoints(int groupId) {
    // Adds the points of the steps whose level the player has reached. With steps at levels 5, 10
    // and 15 worth 10, 20 and 30 points, level 12 gives 30, which meets the requirement of the
    // second step.
    int points = 0;
    for (auto& [id, step] : GameTable::CareerQuest->DataMap)
        if (step->QuestType == ECareerQuestType::LevelPass && (groupId == anyPassGroup || step->GroupId == groupId) &&
            step->Param1 <= Game::PlayerData()->stats->level)
            points += step->RewardPoint;
    return points;
}

PassRewards LevelPassRewards(int groupId) {
    PassRewards totals;
    int points = ReachedLevelPassPoints(groupId);
    for (auto& step : StepsWithoutPackage(ECareerQuestType::LevelPass, groupId))
        AddPassReward(totals, points >= step->PointRequirement, step->PassRewardId_1, step->PassRewardCount_1);
    return totals;
}

PassRewards EventPassRewards(int groupId) {
    PassRewards totals;
    auto* record = EventPassRecord(groupId);
    // Without a record both totals stay empty, even if the table has steps for this group.
    if (!record) return totals;
    for (auto& step : StepsWithoutPackage(ECareerQuestType::EventPass, groupId)) {
        // One id stands for both pass rewards, so a step that was taken drops out of both totals
        // entirely.
        if (ListsId(record->passList, step->Id)) continue;
        bool isReached = record->GetTotalPoint() >= step->PointRequirement;
        AddPassReward(totals, isReached, step->PassRewardId_1, step->PassRewardCount_1);
        AddPassReward(totals, isReached, step->PassRewardId_2, step->PassRewardCount_2);
    }
    return totals;
}

void ListRewards(const ScrollView& scroll, const Ref<ItemReward>& sample, const Amounts& rewards) {
    // Old entries go first; otherwise showing the list again would append to it.
    ClearEntries(*scroll.content);
    for (auto& [id, count] : rewards) ItemReward::AddTo(*scroll.content, sample, id, count);
}

void UpdateNoviceQuestPrompt() {
    Game::AddOrUpdateNoviceQuestNode(ECareerQuestType::LevelPass, 0);
    for (auto& [groupId, record] : Game::PlayerData()->records->eventPassMap)
        Game::AddOrUpdateNoviceQuestNode(ECareerQuestType::EventPass, groupId);
    // Sent after all nodes are updated, so listeners see the complete new state.
    Game::EventManager().SendEvent(EUIEvent::UpdateNoviceQuestPrompt);
}

void ClaimPassStep(int pointId, const Amounts* preview, Action<bool> onClaimed) {
    auto* game = Game::UIManager().AsEntity();
    // Whether to animate is worked out now and stored as a bool, since the preview pointer belongs
    // to the caller and may be gone when the answer arrives.
    Action<> claim(game, [=, animates = preview == nullptr] { SendPassClaim(pointId, {game, [=] { onClaimed(animates); }}); });
    if (!preview) {
        claim();
        return;
    }
    // The amounts are copied into the callback because the caller's map may be a local that ends
    // before the popup opens.
    WithScreen<UIItemCheckBox>([claim, items = *preview](UIItemCheckBox& popup) {
        popup.Set(Game::GetMessage("1915"), items, claim, true);  // "Rewards received"
        popup.Open();
    });
}

void PassRewardSlot::Set(int rewardType, int id, int count) {
    // Only reward type 0 with a known item shows an item. Another type, or an unknown positive id,
    // falls back to the package image, and an id of 0 or less hides the whole slot.
    bool isItem = rewardType == 0 && id > 0 && ItemReward::IsKnown(id);
    GetObject().SetActive(id > 0);
    SetShown(itemReward, isItem);
    packageImage->SetActive(!isItem);
    if (isItem) itemReward->Init(id, count);
    SetRewardEffect(Glow::None);
}

void PassRewardSlot::SetMarks(bool isUnlocked, bool isReceived) {
    itemReward->SetEnable(isUnlocked);
    itemReward->SetCheckerActive(isReceived);
    // The item and the package are both marked, whichever is visible, so callers need not know
    // what the slot shows. A received package is dimmed, an open one gets full alpha back.
    packageImage->GetOrAdd<CanvasGroup>().SetAlpha(isReceived ? 0.35f : 1);
}

void PassRewardSlot::SetRewardEffect(Glow glow) {
    // The two effects exclude each other, and None turns both off.
    psE80144->SetActive(glow == Glow::Claimable);
    psE81374->SetActive(glow == Glow::Special);
}

void PassRewardSlot::PlayClaim() {
    constexpr int flyingCopies = 5;
    // A package or an empty slot has no item icon to copy, so it plays neither the burst nor the
    // flight.
    if (!itemReward->GetObject().IsActive()) return;
    auto& burst = CopyToRewardAnchor(psE81081->GetObject());
    burst.Get<ParticleSystem>()->Play();
    DestroyEffectLater(burst);

    auto& item = *GameTable::ItemData(itemReward->ItemId());
    // Picks what to copy by item kind: the raw icon for weapons, the whole reward object for
    // soldiers, and the plain icon for the rest.
    auto& visual = item.IsWeapon()                       ? itemReward->ItemRawIcon().GetObject()
                   : item.Type == EItemType::SoldierType ? itemReward->GetObject()
                                                         : itemReward->ItemIcon().GetObject();
    for (int i = 0; i < flyingCopies; ++i) {
        auto& copy = CopyToRewardAnchor(visual);
        copy.name = Format("flyCard_{0}", i);
        // The index tells the tween which of the five copies this is, from 0 to 4.
        UIUtils::PlayRewardFlyTween(copy, i);
    }
}

}  // namespace game
