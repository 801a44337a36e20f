/*
 * Looks up mission and point rewards, sends the claim of a point reward, and plays the effects
 * that go with claiming. The lookups read the game tables and the player's record without changing
 * either. The effects run as routines that end with their owner, so a caller can start one and
 * forget it. DiamondPool is the one part with state of its own: it keeps its images for reuse
 * between flights.
 */
#include "game/ui/progression/claims/claim_utils.h"

#include "game/shell/ui_root.h"
#include "game/ui/common/popups/ui_material_list.h"
#include "game/ui/common/widgets.h"
#include "runtime/motion/particles.h"

namespace game {

namespace {

// Runs on the effect itself, so it simply ends if the effect is destroyed earlier.
Routine DestroyAfterParticles(Ref<Object> effect) {
    co_await Seconds(3);
    effect->Destroy();
}

}  // namespace

PlayerRecords* RecordsOrNull() { return Game::PlayerData() ? Game::PlayerData()->records.get() : nullptr; }

std::vector<CareerQuestRow> QuestsOfType(ECareerQuestType type) {
    return GameTable::CareerQuest->Where([=](auto& quest) { return quest.QuestType == type; });
}

std::vector<PointRewardRow> PointRewardsOfType(ECareerQuestType type) {
    auto rewards = GameTable::PointReward->Where([=](auto& reward) { return reward.QuestType == type; });
    // Callers can walk the rewards from the lowest requirement to the highest without relying on
    // the table's order.
    SortBy(rewards, &PointRewardData::PointRequirement);
    return rewards;
}

int ProgressOf(const NoviceQuestData& record, const CareerQuestData& quest) {
    auto* count = record.recordMap.Find(quest.Id);
    // A quest without an entry has not been started and counts as 0.
    return count ? *count : 0;
}

bool IsComplete(const NoviceQuestData& record, const CareerQuestData& quest) {
    // Reaching the target is enough: 5 of 5 is complete. A quest with a target of 0 is complete
    // even without an entry.
    return ProgressOf(record, quest) >= quest.TargetCount;
}

std::vector<ItemCount> RewardContents(int type, int id, int count) {
    // An id below 1 means no reward. For a drop row the amounts come from the row and count is
    // ignored; otherwise type 0, id 40 and count 3 give the single entry {40, 3}.
    if (id < 1) return {};
    if (type == dropRewardType) return GameTable::DropData(id)->DropItemList;
    return {{id, count}};
}

std::vector<std::pair<Shared<const ItemData>, int>> WithItemRows(const std::vector<ItemCount>& items) {
    UIMaterialList::Amounts rows;
    for (auto [id, count] : items)
        if (ItemReward::IsKnown(id)) rows.emplace_back(GameTable::ItemData(id), count);
    return rows;
}

void PreviewRewards(std::string titleId, std::string tipId, const std::vector<ItemCount>& items) {
    // Captures copies, so the callback does not depend on the caller's list still existing.
    WithScreen<UIMaterialList>([=](UIMaterialList& list) {
        list.Set(Game::GetMessage(titleId), Game::GetMessage(tipId), WithItemRows(items));
        list.Open();
    });
}

void ClaimPointReward(int pointId, Action<DReceiveLordReward&> onReceived) {
    UReceiveLordReward request;
    request.PointId(pointId);
    request.Flag(false);
    // Three outcomes: a failure is only logged, a success without items shows a message, and only
    // received items reach the caller. A caller that locks its screen must not count on onReceived
    // to unlock it.
    auto onResponse = [onReceived](DReceiveLordReward& response) {
        if (!response.Succeeded()) {
            LogInfo("RequestReceiveLordReward Fail");
        } else if (response.Items.empty()) {
            Game::ShowMessageBox("1836", {});  // nothing was received
        } else {
            onReceived(response);
            LogInfo("RequestReceiveLordReward SUCCESS");
        }
    };
    // The response is tied to the UI manager and not to the screen that made the claim.
    ServerAPI::RequestReceiveLordReward(request, {Game::UIManager().AsEntity(), onResponse});
}

void SetClaimableLoop(bool playing) {
    if (playing) Game::PlayLoopSFX("sou_006", 1);
    else Game::StopLoopSFX(0);
}

void DiamondPool::Fly(const Image& icon, int diamondCount, Vector3 position) {
    // The first icon becomes the sample for all later flights, so one pool serves one kind of
    // icon.
    if (!images) images.emplace(UIRoot::Instance()->RewardGoalAnchor().GetObject(), icon.GetObject());
    // Parallel, so that a second claim does not cut off images still in flight.
    StartRoutine(this, "diamonds", IfRunning::Parallel, StopWhen::Destroyed, RunReceiveDiamondEffect(diamondCount, position));
}

// Each image is taken when its turn comes, so that an interrupted effect leaves no hidden copies under the anchor.
Routine DiamondPool::RunReceiveDiamondEffect(int diamondCount, Vector3 position) {
    constexpr double interval = 0.3;
    Game::PlayOneShotSFX(claimSound);
    std::vector<Ref<Image>> taken;
    for (int i = 0; i < diamondCount; ++i) {
        auto& image = images->Get();
        taken.push_back(&image);
        image.GetTransform().SetPosition(position);
        image.GetObject().SetActive(true);
        UIUtils::PlayRewardFlyTween(image.GetObject(), i);
        co_await Seconds(interval);
    }
    // Four diamonds take 4 * 0.3 s to launch, then 3 * 0.3 + 0.4 = 1.3 s pass before all images go
    // back together. max() keeps the wait positive when there are no diamonds.
    co_await Seconds(std::max(diamondCount - 1, 0) * interval + 0.4);
    images->Return(taken);
}

Object& SpawnEffect(const Object& sample, Object& parent) {
    auto& effect = Instantiate(sample, &parent);
    effect.SetActive(true);
    return effect;
}

void DestroyEffectLater(Object& effect) {
    // Refuse keeps a second call from starting another countdown for the same effect.
    StartRoutine(&effect, "destroy", IfRunning::Refuse, StopWhen::Destroyed, DestroyAfterParticles(&effect));
}

void PlayBurst(const Ref<ParticleSystem>& effect) {
    SetShown(effect, true);
    effect->Restart();
}

Tween StampMark(const Ref<Image>& mark, float fromScale, Ease ease) {
    SetShown(mark, true);
    FadeTo(mark, 1, 0.2).From(0).SetEase(Ease::OutQuart);
    // Both tweens last 0.2 s, so a caller that awaits the returned scale tween has also waited for
    // the fade.
    return ScaleTo(&mark->GetTransform(), 1.f, 0.2).From(Vector3(1, 1, 1) * fromScale).SetEase(ease);
}

std::string LocalDate(std::int64_t unixSeconds, std::string_view pattern) {
    auto date = DateTimeUtils::UnixToDataTimeLocal(unixSeconds);
    return Format(pattern, date.Year(), date.Month(), date.Day());
}

}  // namespace game
