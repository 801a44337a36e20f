#include "game/social/clan/panels/clan_donate.h"

#include "game/ui/common/tips/tip_content.h"
#include "game/ui/common/tips/ui_tip.h"

namespace game {

REGISTER(ClanDonateEntry)
REGISTER(ClanDonateRankEntry)
REGISTER(ClanDonate)

void ClanDonateEntry::Set(const ContributionInfoData& option) {
    contributionInfoData = option;
    costItemIcon->Set(option.ItemId);
    scoreText->SetText(Format("+{0}", option.EXP));
    feedbackIcon->Set(option.FeedbackItemId);
    feedbackText->SetText("+" + GeneralUtilities::ToBigNumberString(option.FeedbackAmount));
}

void ClanDonateEntry::SetItem(const OwnedAmounts& itemMap) {
    auto* amount = itemMap ? itemMap->Find(contributionInfoData.ItemId) : nullptr;
    auto held = amount ? *amount : 0;
    SetCostAmount(held, contributionInfoData.Count);
    itemEnough = held >= contributionInfoData.Count;
    UpdateButton();
}

void ClanDonateEntry::SetCount(int left) {
    hasCount = left > 0;
    UpdateButton();
}

void ClanDonateEntry::SetCostAmount(std::int64_t held, int needed) {
    costAmountText->SetText(
        Format("{0}/{1}", Colored(ToText(held), held < needed ? ETextColor::Red : ETextColor::White), needed));
}

void ClanDonateRankEntry::Set(int rank, const std::string& name, std::int64_t score) {
    rankIcon->Set(rank);
    memberNameText->SetText(EscapeMarkup(name));
    scoreText->SetText(ToText(score));
}

void ClanDonate::Awake() {
    closeBtn->OnClick += {this, &ClanDonate::Close};
    buffTipBtn->OnClick += {this, [this] { UITip::OpenClanBuff(*buffTable); }};
}

void ClanDonate::Open() {
    ClanPanel::Open();
    CreateContribution();
    CreateRank();
}

void ClanDonate::SetContribution(List<ContributionInfoData> table) {
    donateTable = std::move(table);
    if (IsOpen()) CreateContribution();
}

void ClanDonate::OnClanInfo(const ClanInfoData& oldValue, const ClanInfoData& newValue) {
    if (newValue.Uid.empty()) return;
    symbolModule->UpdateSymbolData(*newValue.ClanSymbol);
    nameText->SetText(EscapeMarkup(newValue.Name));
    levelText->SetText(LevelLabel(newValue.Level));
    bool isTopLevel = newValue.NextLvEXP == -1;
    expText->SetText(Format("{0}/{1}", newValue.EXP, isTopLevel ? "-" : ToText(newValue.NextLvEXP)));

    float fraction = isTopLevel ? 1 : float(newValue.EXP - newValue.NowLvEXP) / float(newValue.NextLvEXP - newValue.NowLvEXP);
    KillTweens(expBar);
    if (oldValue.Uid.empty()) {
        expBar->SetValue(fraction);
        return;
    }
    // A new level runs the bar over the top. Its value is then reduced again, or the next donation would run it backwards.
    float laps = oldValue.NowLvEXP == newValue.NowLvEXP ? 0 : 1;
    expBar->PlayBar(fraction + laps, 0.3f).OnComplete({this, [=, this] { expBar->SetValue(fraction); }});
}

void ClanDonate::OnMyClanMemberInfo(const MyClanMemberInfo&, const MyClanMemberInfo& newValue) {
    donateCount = newValue.MyContributionCount;
    donateCountText->SetText(Game::GetMessage("2888", donateCount.left, donateCount.total));  // donations left
    for (auto& row : donateEntries) row->SetCount(donateCount.left);
}

void ClanDonate::OnContributionRecord(const ContributionRecordData&, const ContributionRecordData& newValue) {
    memberRecords = newValue.MemberRecords;
    if (IsOpen()) CreateRank();
}

void ClanDonate::OnUpdateItemMap(const OwnedAmounts&, const OwnedAmounts& newValue) {
    itemMap = newValue;
    if (!IsOpen()) return;
    for (auto& row : donateEntries) row->SetItem(itemMap);
}

void ClanDonate::CreateContribution() {
    donateEntries.clear();
    ClearEntries(*donateScroll->content);
    for (auto& option : donateTable) {
        auto& row = AddEntry(donateEntry, *donateScroll->content);
        row.Set(option);
        row.SetItem(itemMap);
        row.SetCount(donateCount.left);
        row.DonateButton().OnClick += {this, [this, index = int(donateEntries.size())] { OnDonate(index); }};
        donateEntries.push_back(&row);
    }
}

void ClanDonate::CreateRank() {
    ClearEntries(*rankScroll->content);
    for (int rank = 0; auto& donor : memberRecords)
        AddEntry(rankEntry, *rankScroll->content).Set(++rank, donor.name, donor.amount);
    SetShown(noDonorsText, memberRecords.size() == 0);
}

}  // namespace game
