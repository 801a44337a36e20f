/*
 * Shows the daily login rewards one week at a time and claims the one that is due. Set wires the
 * buttons and goes to page 0, the week of the next reward; each page turn recomputes the days from
 * the player's record and refills the items. A claim locks the window, waits for the server, plays
 * the item's received animation and then shows the rewards. The claim button's handlerId remembers
 * which slot was due, and that is how the response finds its item.
 */
#include "game/ui/progression/claims/login_reward_panel.h"

#include "game/ui/common/models/hero_cg.h"
#include "game/ui/common/news_box.h"
#include "game/ui/common/request_utils.h"
#include "game/ui/common/widgets.h"
#include "game/ui/shop/common/daily_gift_row.h"
#include "runtime/motion/particles.h"

namespace game {

REGISTER(LoginRewardItem)
REGISTER(LoginRewardPanel)

namespace {

// Pages run from 0 to lastLoginPage, so the player can look three weeks ahead of the current one.
constexpr int daysPerWeek = 7, lastLoginPage = 3;

}  // namespace

void LoginRewardItem::Set(const DailyRewardData& rewardData, bool hasReceiveReward) {
    // Only the day's first reward is drawn, while itemDataList keeps them all. A day whose first
    // reward is not in the item table hides the slot.
    auto [id, amount] = rewardData.Rewards.empty() ? ItemCount{} : rewardData.Rewards.front();
    auto item = GameTable::Item->Find(id);
    GetObject().SetActive(bool(item));
    if (!item) return;
    itemDataList = rewardData.Rewards;
    centerBg->SetSpriteState(hasReceiveReward);
    SetShown(lightFrame, false);
    itemIcon->SetSprite(Game::GetWeaponIcon(item->Icon));
    itemClassImage->SetSprite(Game::GetSignItemSprite(item->Color));
    amountText->SetText(ToText(amount));
    SetShown(hintImage, hasReceiveReward);
    centerCanvas->SetInteractable(!hasReceiveReward);
    // Items are refilled on each page turn, so the old handler goes first or a click would run it
    // several times. A received item is left without one.
    SetClickHandler(itemButton, {});
    if (!hasReceiveReward) itemButton->OnClick += {this, &LoginRewardItem::OnClickItemButton};
    if (!hasReceiveReward && rewardData.IsSpecialReward()) ShowBehind(specialEfxObj, *psE84904);
    else if (specialEfxObj) specialEfxObj->Destroy();
}

void LoginRewardItem::ShowRewardEffect(bool isShow) {
    centerCanvas->SetInteractable(!isShow);
    if (isShow) ShowBehind(efxObj, *psE80154);
    // The two glows exclude each other: a claimable item hides its special glow, and an item that
    // is not claimable hides the claim glow.
    if (auto& hidden = isShow ? specialEfxObj : efxObj) hidden->SetActive(false);
}

void LoginRewardItem::ShowBehind(Ref<Object>& effect, const Object& sample) {
    // Created once and then shown again, so page turns do not pile up copies.
    if (!effect) effect = &SpawnEffect(sample, GetObject());
    effect->SetAsFirst();
    effect->SetActive(true);
}

void LoginRewardItem::SetRewardedState(Action<> onTweenEndCallback) {
    centerBg->SetSpriteState(1);
    // Taken out of efxObj before it is destroyed, so that a later ShowBehind makes a new glow
    // instead of reviving one that is about to go.
    if (auto glow = std::exchange(efxObj, nullptr)) {
        glow->SetActive(false);
        DestroyEffectLater(*glow);
    }
    SetClickHandler(itemButton, {});
    StartRoutine(this, "received", IfRunning::Replace, StopWhen::Destroyed, PlayReceived(std::move(onTweenEndCallback)));
}

Routine LoginRewardItem::PlayReceived(Action<> onEnd) {
    // The burst waits until the mark has landed, and the callback comes a second after that.
    co_await StampMark(hintImage, 3, Ease::OutQuart);
    DestroyEffectLater(SpawnEffect(*psE80151, GetObject()));
    co_await Seconds(1);
    onEnd();
}

bool LoginRewardPanel::CanClaim() {
    auto* records = RecordsOrNull();
    // The deadline is the moment from which the next reward may be claimed, so the exact second
    // counts. Without records nothing can be claimed.
    return records && DateTimeUtils::UtcNowTimestampSync() >= records->loginRewardMap.deadline;
}

void LoginRewardPanel::Set() {
    SetClickHandler(nextPageBtn, {this, [this] { TurnPage(1); }});
    SetClickHandler(prevPageBtn, {this, [this] { TurnPage(-1); }});
    SetClickHandler(receiveRewardBtn, {this, &LoginRewardPanel::OnClickReceiveRewardBtn});
    // Moves back by the current index, for instance 2 - 2 = 0, so the panel starts on the first
    // page.
    TurnPage(-curPageIndex);
}

void LoginRewardPanel::TurnPage(int by) {
    curPageIndex = std::clamp(curPageIndex + by, 0, lastLoginPage);
    OnPageSwitch(CanClaim(), curPageIndex);
}

void LoginRewardPanel::OnPageSwitch(bool canReceiveReward, int pageIndex) {
    auto record = Game::PlayerData()->records->loginRewardMap;
    // A 0 in rewardList marks a day not yet received, and the first one is the next reward. If
    // there is none, the count starts over at day 0.
    auto firstOpen = std::ranges::find(record.rewardList, 0);
    bool isAllReceived = firstOpen == record.rewardList.end();
    int next = isAllReceived ? 0 : int(firstOpen - record.rewardList.begin());
    // With next = 9, page 0 starts at (9 / 7 + 0) * 7 = 7 and shows days 8 to 14; page 1 starts at
    // 14.
    int firstDay = (next / daysPerWeek + pageIndex) * daysPerWeek;  // from 0
    auto days = DaysOfRewardGroup(record.group);
    bool isNextCycle = firstDay >= int(days.size());
    if (isNextCycle) {
        // Past the end of the group the view goes on in the repeating group. With 28 days, a start
        // of 35 becomes 7, again days 8 to 14. Dividing and multiplying by 7 rounds down to a
        // whole week if the group's length is not a multiple of 7.
        firstDay = (firstDay - int(days.size())) / daysPerWeek * daysPerWeek;
        days = DaysOfRewardGroup(ToInt(Game::GetParameterTableValue("DAILY_REWARD_GROUP_CYCLE")));
    }
    // Day counts from 1 and firstDay from 0, hence "greater than firstDay" for the first day kept.
    std::erase_if(days, [=](auto& day) { return day->Day <= firstDay || day->Day > firstDay + daysPerWeek; });
    ShowImages(days);

    bool canClaim = pageIndex == 0 && canReceiveReward;
    for (std::size_t slot = 0; slot < loginRewardItemArr.size(); ++slot) {
        auto& item = loginRewardItemArr[slot];
        // Hidden first, so that slots beyond the last day stay empty. Set shows the others again.
        SetShown(item, false);
        if (slot >= days.size()) continue;
        // Assumes that the days are in order without gaps, so that slot and day match.
        auto day = std::size_t(firstDay) + slot;
        // The record covers the current group only. Days of the next cycle, or of a finished group
        // that starts over, count as not received.
        item->Set(*days[slot], !isAllReceived && !isNextCycle && day < record.rewardList.size() && record.rewardList[day] == 1);
        dayText.at(slot)->SetText(Format("DAY <size=60>{0}</size>", day + 1));
        bool isClaimable = canClaim && int(day) == next;
        item->ShowRewardEffect(isClaimable);
        if (!isClaimable) continue;
        SetShown(receiveRewardBtn, !isNextCycle);
        // OnClaimed uses this slot to find the item to animate.
        receiveRewardBtn->handlerId = int(slot);
    }
    SetFrozen(*receiveRewardBtn, !canClaim);
    // Also stops the sound when the player turns away from page 0.
    SetClaimableLoop(canClaim);
    SetShown(hintText, pageIndex > 0);
    SetShown(nextPageBtn, pageIndex < lastLoginPage);
    SetShown(prevPageBtn, pageIndex > 0);
}

void LoginRewardPanel::ShowImages(const std::vector<Shared<const DailyRewardData>>& days) {
    bool isFirstGroup =
        Game::PlayerData()->records->loginRewardMap.group == ToInt(Game::GetParameterTableValue("DAILY_REWARD_GROUP_INIT"));
    SetShown(dayImage, !days.empty());
    SetShown(rewardImage, !days.empty() && isFirstGroup);
    std::string banner = "bn_login_s1";
    if (!days.empty()) {
        heroCg->Set("cg_" + days.front()->Spine, days.front()->Spine, true);
        // Named after the last day shown: a week ending on day 7 in the first group gives
        // "bn_login_day07_1", and "_01" or "_02" follows.
        auto prefix = Format("bn_login_day{0:00}_{1}", days.back()->Day, isFirstGroup ? 1 : 2);
        banner = prefix + "_02";
        dayImage->SetSprite(Game::GetBanner(prefix + "_01"));
        rewardImage->SetSprite(Game::GetBanner(banner));
    }
    // The page is captured because the player may have turned it before the banner has loaded; a
    // late banner is dropped.
    auto onLoaded = [this, page = curPageIndex](SpritePtr sprite) {
        if (sprite && page == curPageIndex) bannerImage->SetSprite(sprite);
    };
    Game::LoadUIImage(banner, {this, onLoaded});
}

void LoginRewardPanel::OnClickReceiveRewardBtn() {
    SetClaimableLoop(false);
    // The button is frozen and the window locked before the request goes out, so a second click
    // cannot send another claim.
    receiveRewardBtn->Freeze();
    baseCanvas->Lock();
    ServerAPI::RequestGetDailyReward({}, {this, &LoginRewardPanel::OnClaimed});
}

void LoginRewardPanel::OnClaimed(DGetDailyReward& response) {
    if (!response.Succeeded()) {
        // A failure undoes the freeze and the lock, so the player can try again.
        receiveRewardBtn->Resume();
        baseCanvas->Unlock();
        LogInfo("OnClickReceiveRewardBtn Fail");
        return;
    }
    auto& item = *loginRewardItemArr.at(std::size_t(receiveRewardBtn->handlerId));
    // Puts the item back to its plain state before SetRewardedState stamps it and removes the
    // glow.
    item.ShowRewardEffect(false);
    // The rewards are copied, because the callback runs only after the animation, when the
    // response may be gone.
    item.SetRewardedState(
        {this, [this, hasItems = !response.Items.empty(), rewards = response.RewardUi] { ShowReceived(hasItems, rewards); }});
    Game::PromptManager().CheckNode("cycleRewardLogin");
    LogInfo("OnClickReceiveRewardBtn SUCCESS");
}

// The screen stack unlocks the window when the box above it closes.
void LoginRewardPanel::ShowReceived(bool hasItems, const Amounts& rewards) {
    if (!hasItems) {
        ShowNews("2729", {});  // the reward was sent by mail
        return;
    }
    // If no popup opens, none will close and release the window, so it is unlocked here.
    if (!OpenRewardPopup("1915", "", rewards, true)) baseCanvas->Unlock();  // "Rewards received"
}

}  // namespace game
