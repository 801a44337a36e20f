#include "game/ui/progression/claims/claim_utils.h"

#include "game/shell/ui_root.h"
#include "game/ui/common/popups/ui_material_list.h"
#include "game/ui/common/widgets.h"
#include "runtime/motion/particles.h"

namespace game {

namespace {

Routine RunReceiveDiamondEffect(Ref<Image> icon, int count, Vector3 from) {
    Game::PlayOneShotSFX(claimSound);
    for (int i = 0; i < count; ++i) {
        auto& copy = AddEntry(icon, UIRoot::Instance()->RewardGoalAnchor());
        copy.GetTransform().SetPosition(from);
        UIUtils::PlayRewardFlyTween(copy.GetObject(), i);
        co_await Seconds(0.3);
    }
}

}  // namespace

PlayerRecords* RecordsOrNull() { return Game::PlayerData() ? Game::PlayerData()->records.get() : nullptr; }

std::vector<CareerQuestRow> QuestsOfType(ECareerQuestType type) {
    return GameTable::CareerQuest->Where([=](auto& quest) { return quest.QuestType == type; });
}

std::vector<PointRewardRow> PointRewardsOfType(ECareerQuestType type) {
    auto rewards = GameTable::PointReward->Where([=](auto& reward) { return reward.QuestType == type; });
    SortBy(rewards, &PointRewardData::PointRequirement);
    return rewards;
}

int ProgressOf(const NoviceQuestData& record, const CareerQuestData& quest) {
    auto* count = record.recordMap.Find(quest.Id);
    return count ? *count : 0;
}

bool IsComplete(const NoviceQuestData& record, const CareerQuestData& quest) {
    return ProgressOf(record, quest) >= quest.TargetCount;
}

std::vector<ItemCount> RewardContents(int type, int id, int count) {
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
    WithScreen<UIMaterialList>([=](UIMaterialList& list) {
        list.Set(Game::GetMessage(titleId), Game::GetMessage(tipId), WithItemRows(items));
        list.Open();
    });
}

void ClaimPointReward(const PointRewardData& reward, Action<DReceiveLordReward&> onReceived) {
    UReceiveLordReward request;
    request.PointId(reward.Id);
    request.Flag(false);
    auto onResponse = [onReceived](DReceiveLordReward& response) {
        if (!IsAccepted(response)) {
            LogInfo("RequestReceiveLordReward Fail");
        } else if (response.Items.empty()) {
            Game::ShowMessageBox("1836", {});  // nothing was received
        } else {
            onReceived(response);
            LogInfo("RequestReceiveLordReward SUCCESS");
        }
    };
    ServerAPI::RequestReceiveLordReward(request, {Game::UIManager().AsEntity(), onResponse});
}

void SetClaimableLoop(bool playing) {
    if (playing) Game::PlayLoopSFX("sou_006", 1);
    else Game::StopLoopSFX(0);
}

void FlyDiamonds(Component& owner, const Ref<Image>& icon, int count, Vector3 from) {
    StartRoutine(&owner, "diamonds", Again::SideBySide, Tie::Life, RunReceiveDiamondEffect(icon, count, from));
}

void PlayBurst(const Ref<ParticleSystem>& effect) {
    SetShown(effect, true);
    effect->Restart();
}

Tween StampMark(const Ref<Image>& mark, float fromScale, Ease ease) {
    SetShown(mark, true);
    FadeTo(mark, 1, 0.2).From(0).SetEase(Ease::OutQuart);
    return ScaleTo(&mark->GetTransform(), 1.f, 0.2).From(Vector3(1, 1, 1) * fromScale).SetEase(ease);
}

std::string LocalDate(std::int64_t unixSeconds, std::string_view pattern) {
    auto date = DateTimeUtils::UnixToDataTimeLocal(unixSeconds);
    return Format(pattern, date.Year(), date.Month(), date.Day());
}

}  // namespace game
