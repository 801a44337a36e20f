// The read side of clans: builds the screens' records from the player's data. Every call returns a new snapshot.
#pragma once
#include "game/social/clan/model/clan_records.h"
#include "game/social/clan/model/clan_table_model.h"

namespace game {

class IClanModel {
public:
    virtual ~IClanModel() = default;

    virtual bool IsJoinClan() const = 0;
    // False while only the clan's id is known. The clan, its donors, its applicants and the boards need the details.
    virtual bool HasClanDetails() const = 0;
    virtual ClanPermissions GetPermissionTable() = 0;
    virtual List<ContributionInfoData> GetContributionTable() = 0;
    virtual List<ClanLevelBonusData> GetClanLevelBonusTable() = 0;
    virtual ClanInfoData GetClanData() const = 0;
    virtual MyClanMemberInfo GetMyClanMemberInfo() const = 0;
    virtual List<SuggestClanData> GetSuggestClanList() const = 0;  // the clans applied to come first
    virtual ContributionRecordData GetContributionRecord() const = 0;
    virtual List<ClanMemberInfo> GetReviewMemberList() const = 0;
    virtual ClanBoard GetClanLvLeaderBoardData() const = 0;
    virtual ClanBoard GetClanDamageLeaderBoardData() const = 0;
    virtual ClanMemberInfo GetMemberInfo(const std::string& userId) const = 0;  // Userid is empty if there is no such member
    virtual OwnedAmounts GetPlayerItemMapForContribution() = 0;
    // Records an accepted friend request or block, which the response itself does not carry.
    virtual void NoteRelationship(const URelationship& accepted) = 0;
};

class ClanModel : public UIModelBase, public IClanModel {
public:
    static ClanBossInfoData GetClanBossInfoData();
    static QuestQuota DonationQuota();

    bool IsJoinClan() const override;
    bool HasClanDetails() const override;
    ClanPermissions GetPermissionTable() override { return clanTableModel.GetPermissionTable(); }
    List<ContributionInfoData> GetContributionTable() override { return clanTableModel.GetContributionTable(); }
    List<ClanLevelBonusData> GetClanLevelBonusTable() override { return clanTableModel.GetClanLevelBonusTable(); }
    ClanInfoData GetClanData() const override;
    MyClanMemberInfo GetMyClanMemberInfo() const override;
    List<SuggestClanData> GetSuggestClanList() const override;
    ContributionRecordData GetContributionRecord() const override;
    List<ClanMemberInfo> GetReviewMemberList() const override;
    ClanBoard GetClanLvLeaderBoardData() const override;
    ClanBoard GetClanDamageLeaderBoardData() const override;
    ClanMemberInfo GetMemberInfo(const std::string& userId) const override;
    OwnedAmounts GetPlayerItemMapForContribution() override;
    void NoteRelationship(const URelationship& accepted) override;

private:
    static ClanMemberInfo ParseClanMemberInfo(const ClanUserInfo& clanUserInfo);
    static ClanMemberInfo ParseClanMemberInfo(const ClanBasicUser& clanUserInfo);
    ClanProfileData ParseProfile(const BasicClan& clan, const ClanBasicUser* leader) const;
    SuggestClanData ParseClanSuggest(const ClanSuggest& clanSuggest, bool isApply) const;
    ClanBoard GetLeaderBoard(int number, int ownRank) const;

    const int MEMBER_MAX = ToInt(Game::GetParameterTableValue("CLAN_MEMBER_LIMIT"));
    ClanTableModel clanTableModel;
};

PlayerClan* PlayerClanOrNull();  // null before login and without a clan

}  // namespace game
