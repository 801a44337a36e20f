// The fixed tables of clans: who may do what, what a donation costs and yields, and the bonuses of each level.
#pragma once
#include "game/ui/screen.h"

namespace game {

ENUM(EClanPermission, DisbandClan, AssignSubLeader, TransferClanLeader, EditClanSymbol, ReviewClanMember, EditClanIntro,
     EditClanAnnouncement, EditClanReviewType)

// Each value is a union of position bits.
using ClanPermissions = Shared<const std::map<EClanPermission, EClanPosition>>;
// True if the position has no bit outside the allowed ones, so None passes every test.
bool HasPermission(const ClanPermissions& table, EClanPosition position, EClanPermission permission);

// Mixin for panels that offer actions by position.
class IClanPermission {
public:
    void SetPermission(ClanPermissions table) { permission = std::move(table); }

protected:
    ~IClanPermission() = default;
    bool Holds(EClanPosition position, EClanPermission wanted) const { return HasPermission(permission, position, wanted); }

private:
    ClanPermissions permission;
};

// A donation option.
struct ContributionInfoData {
    int ItemId = 0, Count = 0;
    int EXP = 0;  // for the clan
    int FeedbackItemId = 0, FeedbackAmount = 0;
};

struct ClanLevelBonusData {
    std::pair<int, int> LevelRange;
    float Combat = 0, Hp = 0, Melee = 0, Range = 0, Magic = 0;
};

// Builds each table on first use.
class ClanTableModel {
public:
    // Names an option's charge row and parameter, and identifies it to the server.
    static std::string DonateType(int index) { return Format("CLAN_DONATE_{0}", index + 1); }

    const ClanPermissions& GetPermissionTable();
    const List<ContributionInfoData>& GetContributionTable();
    const List<ClanLevelBonusData>& GetClanLevelBonusTable();

private:
    List<ContributionInfoData> contributionTable;
    ClanPermissions permissionTable;
    List<ClanLevelBonusData> clanLevelBonusTable;
};

}  // namespace game
