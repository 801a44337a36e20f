// What the level pass and the event pass share: reward totals, claiming a step, and the effects of reward slots.
#pragma once
#include "game/ui/progression/claims/claim_utils.h"
#include "game/ui/shop/common/purchases.h"
#include "runtime/motion/particles.h"

namespace game {

inline constexpr int anyPassGroup = -1;

// What a pass gives in total, and the part of it that the player could take at once. Steps with a package are left out.
struct PassRewards {
    Amounts all, current;
};
PassRewards LevelPassRewards(int groupId);  // only first rewards, including those already taken
PassRewards EventPassRewards(int groupId);  // both rewards, without those already taken

const EventPassData* EventPassRecord(int groupId);  // may be null
bool OwnsProduct(int mallId);
int LevelPassMallId(int groupId);  // 0 if the group has no product
int ReachedLevelPassPoints(int groupId);

void ListRewards(const ScrollView& scroll, const Ref<ItemReward>& sample, const Amounts& rewards);
void UpdateNoviceQuestPrompt();  // rechecks the red dots of all passes

// Claims a step. With a preview the player first sees those items, and onClaimed gets false: they have been shown already.
void ClaimPassStep(int pointId, const Amounts* preview, Action<bool> onClaimed);

// A reward slot of a pass row, with its glow and its claim animation. Rows are recycled, so Set resets everything.
class PassRewardSlot : public Component {
    COMPONENT(PassRewardSlot, Component)
    FIELDS(itemReward, packageImage, psE80144, psE81374, psE81081)

public:
    enum class Glow { None, Claimable, Special };

    void Set(int rewardType, int id, int count);
    void SetMarks(bool isUnlocked, bool isReceived);
    void SetRewardEffect(Glow glow);
    void PlayClaim();  // a burst, and icons that fly away

private:
    Ref<ItemReward> itemReward;
    Ref<Object> packageImage, psE80144, psE81374;
    Ref<ParticleSystem> psE81081;
};

}  // namespace game
