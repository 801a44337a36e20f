#include "game/social/clan/model/clan_table_model.h"

namespace game {

bool HasPermission(const ClanPermissions& table, EClanPosition position, EClanPermission permission) {
    return (int(table->at(permission)) & int(position)) == int(position);
}

const ClanPermissions& ClanTableModel::GetPermissionTable() {
    if (permissionTable) return permissionTable;
    using enum EClanPermission;
    constexpr auto leader = EClanPosition::Leader, officers = EClanPosition(int(leader) | int(EClanPosition::SubLeader));
    std::map<EClanPermission, EClanPosition> table;
    for (auto permission : {DisbandClan, AssignSubLeader, TransferClanLeader, EditClanSymbol}) table[permission] = leader;
    for (auto permission : {ReviewClanMember, EditClanIntro, EditClanAnnouncement, EditClanReviewType})
        table[permission] = officers;
    return permissionTable = MakeShared<decltype(table)>(std::move(table));
}

const List<ContributionInfoData>& ClanTableModel::GetContributionTable() {
    if (contributionTable) return contributionTable;
    std::vector<ContributionInfoData> options;
    for (int i = 0, count = ToInt(Game::GetParameterTableValue("CLAN_DONATE_NUMBER")); i < count; ++i) {
        auto& price = *GameTable::ChargeData(DonateType(i));
        options.push_back({.ItemId = price.Type,
                           .Count = price.value,
                           .EXP = ToInt(Game::GetParameterTableValue(DonateType(i))),
                           .FeedbackItemId = ToInt(Game::GetParameterTableValue("CLAN_DONATE_FEEDBACK_ITEM")),
                           .FeedbackAmount = ToInt(Game::GetParameterTableValue(Format("CLAN_DONATE_FEEDBACK_{0}", i + 1)))});
    }
    return contributionTable = std::move(options);
}

// The first level of a group defines its bonuses; the others only extend its range.
const List<ClanLevelBonusData>& ClanTableModel::GetClanLevelBonusTable() {
    if (clanLevelBonusTable) return clanLevelBonusTable;
    OrderedMap<int, ClanLevelBonusData> groups;
    for (auto& [level, row] : GameTable::Clan->DataMap) {
        auto [bonus, isNew] = groups.Add(row->Group);
        if (isNew) {
            auto [combat, hp, melee, range, magic] = row->GetBuffEffectValueArray();
            *bonus = {{level, level}, combat, hp, melee, range, magic};
        }
        bonus->LevelRange.second = level;
    }
    std::vector<ClanLevelBonusData> bonuses;
    for (auto& [group, bonus] : groups) bonuses.push_back(bonus);
    return clanLevelBonusTable = std::move(bonuses);
}

}  // namespace game
