// The donation panel: the clan's level, the donation options and today's donors.
#pragma once
#include "game/competitive/widgets/rank_widgets.h"
#include "game/social/clan/panels/clan_panel.h"
#include "game/social/clan_symbol_module.h"
#include "game/ui/common/items/item_icon.h"

namespace game {

class ClanDonateEntry : public Component {
    COMPONENT(ClanDonateEntry, Component)
    FIELDS(bg, costItemIcon, costAmountText, scoreText, feedbackIcon, feedbackText, donateButton)

public:
    void Set(const ContributionInfoData& option);
    void SetItem(const OwnedAmounts& itemMap);
    void SetCount(int left);
    void SetCostAmount(std::int64_t held, int needed);
    NorvaneButton& DonateButton() const { return *donateButton; }

protected:
    void Awake() override { bg->SetSprite(Game::GetBgItemBSprite(EItemColor::Grey)); }

private:
    void UpdateButton() { donateButton->SetInteractable(itemEnough && hasCount); }

    Ref<Image> bg;
    Ref<ItemIcon> costItemIcon, feedbackIcon;
    Ref<NorvaneText> costAmountText, scoreText, feedbackText;
    Ref<NorvaneButton> donateButton;
    ContributionInfoData contributionInfoData;
    bool itemEnough = false, hasCount = false;
};

class ClanDonateRankEntry : public Component {
    COMPONENT(ClanDonateRankEntry, Component)
    FIELDS(rankIcon, memberNameText, scoreText)

public:
    void Set(int rank, const std::string& name, std::int64_t score);

private:
    Ref<RankIcon> rankIcon;
    Ref<NorvaneText> memberNameText, scoreText;
};

class ClanDonate : public ClanPanel {
    COMPONENT(ClanDonate, ClanPanel)
    FIELDS(nameText, levelText, expText, donateCountText, closeBtn, buffTipBtn, expBar, donateScroll, rankScroll, donateEntry,
           rankEntry, noDonorsText, symbolModule)

public:
    void Open() override;
    void SetContribution(List<ContributionInfoData> table);
    void SetLevelBonus(List<ClanLevelBonusData> table) { buffTable = std::move(table); }
    void OnClanInfo(const ClanInfoData& oldValue, const ClanInfoData& newValue);
    void OnMyClanMemberInfo(const MyClanMemberInfo& oldValue, const MyClanMemberInfo& newValue);
    void OnContributionRecord(const ContributionRecordData& oldValue, const ContributionRecordData& newValue);
    void OnUpdateItemMap(const OwnedAmounts& oldValue, const OwnedAmounts& newValue);

    Event<int> OnDonate;  // the option's index

protected:
    void Awake() override;

private:
    void CreateContribution();
    void CreateRank();

    Ref<NorvaneText> nameText, levelText, expText, donateCountText, noDonorsText;
    Ref<NorvaneButton> closeBtn, buffTipBtn;
    Ref<NorvaneBar> expBar;
    Ref<ScrollView> donateScroll, rankScroll;
    Ref<ClanDonateEntry> donateEntry;
    Ref<ClanDonateRankEntry> rankEntry;
    Ref<ClanSymbolModule> symbolModule;

    QuestQuota donateCount;
    OwnedAmounts itemMap;
    List<ContributionRecordData::Donor> memberRecords;
    List<ContributionInfoData> donateTable;
    List<ClanLevelBonusData> buffTable;
    std::vector<Ref<ClanDonateEntry>> donateEntries;
};

}  // namespace game
