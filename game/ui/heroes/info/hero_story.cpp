/*
 * Shows a hero's chapters by quality and collects their rewards. Open groups the hero's rows by
 * quality and picks a tab; OpenData then makes that quality current, rebuilds the chapter list and
 * refreshes the reward. The reward shown and the ids sent to the server both depend on the current
 * quality, so it is set before either is worked out. After a collection the reward area, the tab
 * prompts and the hero panel's story button are brought up to date.
 */
#include "game/ui/heroes/info/hero_story.h"

#include "game/ui/heroes/info/hero_info.h"

namespace game {

using namespace heroes;

REGISTER(HeroStoryTitle)
REGISTER(HeroStory)

namespace {

// A player without a record of this badge type has collected nothing, so a missing record gives
// false.
bool IsCollected(const BattleUnitData& row) {
    auto* record = Game::PlayerData()->records->badgeMap.Find(EBadgeType::upgradeStoryReward);
    return record && record->rewardList.contains(row.Index);
}

}  // namespace

void HeroStory::Awake() {
    getRewardBgBtn->OnClick += {this, &HeroStory::Collect};
    getRewardBgLockBtn->OnClick += {this, &HeroStory::OpenRewardTip};
}

void HeroStory::Open(HeroPtr hero, Ref<HeroInfo> infoPage) {
    curHero = std::move(hero);
    curInfo = std::move(infoPage);
    auto& unit = *curHero->Data;
    // Rows are appended below, so without this the chapters of the hero shown before would remain.
    heroDataDic.clear();
    for (auto& row : GameTable::BattleUnit->GetGroup(unit.GroupIndex)) heroDataDic[row->Quality].push_back(row);
    for (auto& tab : starPanels) tab->Init(true);
    heroName->SetText(unit.NameMsg());
    bool complete = unit.Quality == EQualityColor::Rainbow && unit.Star == BattleUnitData::MaxStarCount;
    // "Every chapter is open", "Each new star opens a chapter and its reward"
    heroStoryRemind->SetMessageIndex(complete ? "2364" : "2355");
    GetObject().SetActive(true);
    // Collect turns the button off until its response is handled, so each opening starts with it
    // on.
    getRewardBgBtn->SetInteractable(true);
    // Must follow the filling of heroDataDic, which both FirstTab and OpenData read.
    OpenData(FirstTab());
}

void HeroStory::ReturnToInfo() {
    Close();
    curInfo->Open();
}

// The first tab with a reward to collect, or else the first with chapters.
int HeroStory::FirstTab() const {
    // If only the third tab has a reward, this gives 2 even when the first has chapters. With
    // neither rewards nor chapters anywhere it falls back to 0.
    auto tab =
        std::ranges::find_if(starPanels, [&](auto& one) { return Game::HasHeroUpgradeReward(*curHero->Data, one->Quality()); });
    if (tab == starPanels.end())
        tab = std::ranges::find_if(starPanels, [&](auto& one) { return heroDataDic.Contains(one->Quality()); });
    return tab == starPanels.end() ? 0 : int(tab - starPanels.begin());
}

// The index must be a valid tab, or at() throws. The button of the open tab is turned off, so it
// cannot be chosen again.
void HeroStory::OpenData(int index) {
    curQuality = starPanels.at(std::size_t(index))->Quality();
    for (std::size_t i = 0; i < starPanels.size(); ++i) {
        starPanels[i]->SetEnable(int(i) == index);
        starPanelButtons.at(i)->SetInteractable(int(i) != index);
    }
    RefreshReward();
    auto& content = *storyScrollView->content;
    ClearEntries(content);
    for (auto& row : heroDataDic[curQuality]) AddChapter(*row);
    emptyHint->SetActive(heroDataDic[curQuality].empty());
    // The new entries need their final height before the view can be scrolled to the top of them.
    RebuildLayoutNow(content);
    ScrollToTop(*storyScrollView);
}

// Star and quality are joined into one grade, because a star number alone starts over with each
// quality. The hero's own star counts as reached.
bool HeroStory::IsReached(const BattleUnitData& row) const {
    return TalentData::Grade(curHero->Data->Star, curHero->Data->Quality) >= TalentData::Grade(row.Star, row.Quality);
}

void HeroStory::AddChapter(const BattleUnitData& row) {
    bool reached = IsReached(row);
    auto& title = AddEntry(titleSample, *storyScrollView->content);
    title.Bg->SetSpriteState(reached);
    title.Star->SetSprite(Game::GetIcStarSprite(reached ? curQuality : EQualityColor::None));
    title.TitleText->SetText(MessageOf(row.StoryTitle));
    FlowText(contentTextSample, *storyScrollView->content, reached ? MessageOf(row.StoryInput) : "???", "nowStory_line{0}");
}

void HeroStory::RefreshReward() {
    for (auto& tab : starPanels) tab->SetPrompt(Game::HasHeroUpgradeReward(*curHero->Data, tab->Quality()));
    auto& rows = heroDataDic[curQuality];
    // Takes the first uncollected row in table order, so the area shows one reward at a time; when
    // none is left, it is hidden.
    auto next = std::ranges::find_if(rows, [](auto& row) { return !IsCollected(*row); });
    getRewardContain->SetActive(next != rows.end());
    if (next == rows.end()) return;

    auto& row = **next;
    // Kept for OpenRewardTip, which explains the reward now on show.
    curHeroTipIndex = row.Index;
    bool reached = curHero->Data->Index >= row.Index;
    SetShown(getRewardBgBtn, reached);
    getRewardEffect->SetActive(reached);
    SetShown(getRewardBgLockBtn, !reached);
    auto& item = *GameTable::ItemData(row.UpgradeStoryRewardId);
    UIUtils::SetNativeSizeWith(*rewardIcon, Game::GetWeaponIcon(item.Icon));
    // The scale follows the native size: weapons and soldier types are reduced to 0.7, and other
    // icons enlarged to 1.25.
    rewardIcon->GetTransform().SetLocalScale(Vector3(1, 1, 1) *
                                             (item.IsWeapon() || item.Type == EItemType::SoldierType ? 0.7f : 1.25f));
    rewardQuality->SetSprite(Game::GetIcLevelASprite(item.Rarity()));
    rewardCount->SetText(ToText(row.UpgradeStoryRewardCount));
}

// Claims every reached and uncollected chapter of the open tab at once, not just the one shown:
// with chapters 1 to 3 reached and 1 collected, the ids of 2 and 3 are sent.
void HeroStory::Collect() {
    std::vector<int> ids;
    for (auto& row : heroDataDic[curQuality])
        if (IsReached(*row) && !IsCollected(*row)) ids.push_back(row->Index);
    if (ids.empty()) {
        OpenRewardTip();
        return;
    }
    // Stays off until AfterCollect, so a second tap cannot send the same ids while the first
    // request is pending.
    getRewardBgBtn->SetInteractable(false);
    UReceiveBadgeReward command;
    command.type(int(EBadgeType::upgradeStoryReward));
    command.idList(ids);
    auto onResponse = [this](DReceiveBadgeReward& response) {
        if (response.Succeeded())
            // "Rewards received"
            OpenRewardPopup("1812", "", response.diffItems, true, {this, &HeroStory::AfterCollect});
        else AfterCollect();
    };
    ServerAPI::RequestReceiveBadgeReward(command, {this, onResponse});
}

// Both outcomes end here, through the popup's callback on success and directly on failure, so the
// button is usable again either way.
void HeroStory::AfterCollect() {
    curInfo->CheckHeroStoryButton();
    RefreshReward();
    Game::Prompt::UpdateAllHeroNode(PromptType::heroCardUpgrade);
    getRewardBgBtn->SetInteractable(true);
}

}  // namespace game
