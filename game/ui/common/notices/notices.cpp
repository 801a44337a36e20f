/*
 * Fills the notice contents with their texts, icons and reward entries, and holds the timed wait
 * that the simpler ones share as their Process. Set only changes what is displayed; sound and
 * timing start when a window runs Process.
 */
#include "game/ui/common/notices/notices.h"
#include "game/ui/common/widget_utils.h"

namespace game {

REGISTER(NoticeBase)
REGISTER(NoticePlayerExp)
REGISTER(NoticeAreaStat)
REGISTER(NoticeProsperity)
REGISTER(NoticeSecurity)
REGISTER(NoticePvpTier)
REGISTER(NoticePvpTierExtra)
REGISTER(NoticeStarCrumb)
REGISTER(NoticePvpGoalkeeper)
REGISTER(NoticePvpAdvancedMode)
REGISTER(NoticeVipBossClear)

Routine NoticeBase::Present(bool withSound, double seconds) {
    if (withSound) Game::PlayOneShotSFX(noticeSound);
    co_await Seconds(seconds);
}

void NoticeAreaStat::Set(std::string_view areaName, float oldValue, float newValue) {
    areaNameText->SetText(areaName);
    statsBar->Set(oldValue, newValue);
}

void NoticeAreaStat::ShowStatName(std::string_view messageId) {
    // The name is looked up first and then inserted into the sentence, so "1685" reads "Prosperity
    // increased".
    contentText->SetText(Game::GetMessage("1686", Game::GetMessage(messageId)));  // "{0} increased"
}

Routine NoticeProsperity::Process() {
    Game::PlayOneShotSFX(noticeSound);
    co_await NoticeAreaStat::Process();
}

void NoticePvpTier::Set(int tier) {
    tierIcon->Set(tier);
    tierNameText->SetText(Game::GetRankLevelMessage(tier));
}

void NoticeStarCrumb::Set(std::string titleId, const OrderedMap<int, int>& rewards) {
    // Without this, a second Set would append to the rewards of the first.
    ClearEntries(*itemRewardRoot);
    title->SetMessageIndex(std::move(titleId));
    for (auto& [id, amount] : rewards) ItemReward::AddTo(*itemRewardRoot, itemRewardModel, id, amount);
}

}  // namespace game
