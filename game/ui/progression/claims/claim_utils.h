// Rules and effects shared by the screens on which the player claims mission rewards.
#pragma once
#include "framework/core/placeable_pool.h"
#include "game/ui/screen.h"

namespace game {

using CareerQuestRow = Shared<const CareerQuestData>;
using PointRewardRow = Shared<const PointRewardData>;

constexpr auto claimSound = "sou_005";
constexpr int dropRewardType = 1;  // the reward id names a drop row; with type 0 it names an item

inline bool ListsId(const std::vector<int>& ids, int id) { return std::ranges::find(ids, id) != ids.end(); }
// Null before login. Red dot checks also run then.
PlayerRecords* RecordsOrNull();

std::vector<CareerQuestRow> QuestsOfType(ECareerQuestType type);        // in table order
std::vector<PointRewardRow> PointRewardsOfType(ECareerQuestType type);  // by ascending requirement
int ProgressOf(const NoviceQuestData& record, const CareerQuestData& quest);
bool IsComplete(const NoviceQuestData& record, const CareerQuestData& quest);

// A reward column names a drop row or a single item.
std::vector<ItemCount> RewardContents(int type, int id, int count);
// Logs and leaves out unknown items.
std::vector<std::pair<Shared<const ItemData>, int>> WithItemRows(const std::vector<ItemCount>& items);
void PreviewRewards(std::string titleId, std::string tipId, const std::vector<ItemCount>& items);

// Claims a point reward. The callback runs only if items were received.
void ClaimPointReward(int pointId, Action<DReceiveLordReward&> onReceived);
void SetClaimableLoop(bool playing);  // the looping sound of a waiting reward
// Flies one copy of an icon per diamond from a world position to the reward anchor.
class DiamondPool : public Entity {
public:
    void Fly(const Image& icon, int diamondCount, Vector3 position);

private:
    Routine RunReceiveDiamondEffect(int diamondCount, Vector3 position);

    std::optional<PlaceablePool<Image>> images;  // created on first use
};

Object& SpawnEffect(const Object& sample, Object& parent);  // an active copy
void DestroyEffectLater(Object& effect);                    // once its particles have faded
void PlayBurst(const Ref<ParticleSystem>& effect);
// Drops a mark onto its place from a larger scale.
Tween StampMark(const Ref<Image>& mark, float fromScale, Ease ease);
std::string LocalDate(std::int64_t unixSeconds, std::string_view pattern);  // {0} year, {1} month, {2} day

}  // namespace game
