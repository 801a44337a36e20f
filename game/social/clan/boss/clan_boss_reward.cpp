#include "game/social/clan/boss/clan_boss_reward.h"

#include "game/ui/progression/claims/claim_utils.h"

namespace game {

REGISTER(ClanBossRewardItem)
REGISTER(ClanBossReward)

void ClanBossRewardItem::Set(const ClanBossRewardData& data, Action<const ClanBossRewardData&> OnOpenPreview,
                             Action<int> OnGetReward) {
    using enum EClanBossRewardStatus;
    SetSpriteOrDisable(tipButton->TargetImage(), Game::GetWeaponIcon(data.RewardIcon));
    scoreText->SetText(GeneralUtilities::ToBigNumberString(data.RewardScore));
    claimedMark->SetActive(data.Status == Got);
    unclaimedMark->SetActive(data.Status != Got);
    claimableEffect->SetActive(data.Status == CanGet);
    if (data.Status == CanGet) SetClickHandler(tipButton, {this, [=, id = data.RewardId] { OnGetReward(id); }});
    if (data.Status == None) SetClickHandler(tipButton, {this, [=] { OnOpenPreview(data); }});
}

void ClanBossReward::OnReward(const List<ClanBossRewardData>&, const List<ClanBossRewardData>& newValue) {
    rewardList = newValue;
    Generate();
}

void ClanBossReward::Generate() {
    using enum EClanBossRewardStatus;
    ClearEntries(*itemRoot);
    int count = int(rewardList.size()), lastReached = -1;
    int anchor = -1;  // the last claimed reward before the first claimable one
    bool canClaim = false;
    for (int i = 0; i < count; ++i) {
        auto& reward = rewardList[std::size_t(i)];
        AddEntry(item, *itemRoot)
            .Set(reward, {this, [this](const ClanBossRewardData& data) { OnRewardPreview(data); }},
                 {this, [this](int id) { OnGetReward(id); }});
        if (reward.Status == Got && anchor == lastReached) anchor = i;
        if (reward.Status != None) lastReached = i;
        canClaim |= reward.Status == CanGet;
    }
    SetClaimableLoop(canClaim);

    float spacing = layoutGroup->Spacing(), left = layoutGroup->Padding().x, right = layoutGroup->Padding().z;
    float length = spacing * float(std::max(count - 1, 0)) + left + right;
    barRect->SetSize(Axis::Horizontal, length);
    float filled = length;
    if (lastReached < 0) filled = left * 0.7f * 0.5f;
    else if (lastReached + 1 < count) filled = (float(lastReached) + 0.5f) * spacing + left;
    barFill->SetFillAmount(count > 0 && length > 0 ? filled / length : 0);

    if (!std::exchange(isInit, false)) return;
    UpdateLayout();  // the screen has only just been shown
    float hidden = length - scrollRect->Size().x;
    float position = anchor < 1 || hidden <= 0 ? 0 : (spacing * float(anchor) + left + 50) / hidden;
    scroll->SetNormalizedPosition(Axis::Horizontal, std::min(position, 1.f));
}

}  // namespace game
