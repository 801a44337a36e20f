/*
 * Gathers the battle buffs that an account has earned and keeps them in one list per source, with
 * the skins listed by hero group. A calculation empties the lists, reads the player's records and
 * looks up the matching table rows. Most rewards are summed by command type and written into
 * carrier rows of the shared buff table; academy center nodes and skins are listed with their own
 * rows. Since the lists hold pointers to those rows, a list fetched earlier shows the new sums
 * after a recalculation.
 */
#include "game/player/stats/player_buff_caculator.h"

#include "game/player/records/player_data.h"
#include "game/player/records/progress/player_records.h"
#include "game/shell/game.h"
#include "game/shell/per_session.h"
#include "game/tables/battle/buff_table.h"
#include "game/tables/game_table.h"
#include "game/tables/growth/hero_skin_table.h"
#include "game/tables/growth/skill_tree_table.h"
#include "game/tables/rewards/achievement_buff_table.h"
#include "game/tables/story/collection_table.h"
#include "runtime/base/log.h"
#include "runtime/base/number.h"

namespace game {
namespace {

// The argument that screens show.
float MainValue(const CommandDetailInfo& command) {
    // The comparison serves as the index: 1 for a critical hit, 0 for all other types.
    return command.commandArgs[command.commandType == CommandContentType::CriticalHit];
}

// Adds argument by argument, so equal command types from different buffs merge into one entry.
// Triggers are not taken over; those of the carrier row apply.
void AddTo(OrderedMap<CommandContentType, std::array<float, 7>>& sums, const BuffData& buff) {
    for (auto* command : buff.CommandList()) {
        auto& sum = sums[command->commandType];
        for (std::size_t i = 0; i < sum.size(); ++i) sum[i] += command->commandArgs[i];
    }
}

const PlayerRecords& Records() {
    // Static because a reference to it is returned. Callers then simply loop over empty records.
    static const PlayerRecords empty;  // a demo battle's player may have no records
    auto& player = Game::PlayerData();
    return player && player->records ? *player->records : empty;
}

template <class F> void LogErrors(F calculate) try { calculate(); } catch (const std::exception& e) {
    LogError(Format("PlayerBuffCaculator: {0}", e.what()));
}

}  // namespace

PlayerBuffCaculator& PlayerBuffCaculator::Instance() {
    static PerSession<PlayerBuffCaculator> instance;
    return *instance;
}

// Access by [] also creates missing entries, which is how every source gets one when the
// constructor calls this.
void PlayerBuffCaculator::Clear() {
    for (auto type : {EPlayerBuffType::Achievement, EPlayerBuffType::Album, EPlayerBuffType::Academy}) {
        BuffDict[type].clear();
        BuffValueDict[type].clear();
    }
    SkinBuffDict.clear();
}

void PlayerBuffCaculator::StartCalculate() {
    Clear();
    // One guard surrounds all four steps: after an error the later sources stay empty, while what
    // was added before it remains.
    LogErrors([this] {
        CalculateAchievementBuff();
        CalculateAlbumBuff();
        CalculateAcademyBuff();
        CaculateHeroSkinBuff();
    });
}

// The other sources and the skins keep their earlier results.
void PlayerBuffCaculator::StartCalculate(EPlayerBuffType type) {
    BuffDict[type].clear();
    BuffValueDict[type].clear();
    LogErrors([=, this] {
        switch (type) {
            case EPlayerBuffType::Achievement: CalculateAchievementBuff(); break;
            case EPlayerBuffType::Album: CalculateAlbumBuff(); break;
            case EPlayerBuffType::Academy: CalculateAcademyBuff(); break;
        }
    });
}

PlayerBuffCaculator::Buffs PlayerBuffCaculator::BuffList() const {
    Buffs all;
    for (auto& [type, buffs] : BuffDict) all.insert(all.end(), buffs.begin(), buffs.end());
    return all;
}

// A group without skins gets just the account-wide buffs.
PlayerBuffCaculator::Buffs PlayerBuffCaculator::GetAllBattleBuff(int groupIndex) const {
    auto all = BuffList();
    if (auto* skins = SkinBuffDict.Find(groupIndex)) all.insert(all.end(), skins->begin(), skins->end());
    return all;
}

// Adds to the stored totals, so the source must be cleared before it is calculated again. The
// arguments are read now, so a carrier must be filled before it is passed in.
void PlayerBuffCaculator::AddBuff(EPlayerBuffType buffType, Shared<BuffData> buffData) {
    OrderedMap<CommandContentType, float> sums;
    for (auto* command : buffData->CommandList()) sums[command->commandType] += MainValue(*command);
    for (auto& [kind, sum] : sums) BuffValueDict[buffType][kind] += sum;
    BuffDict[buffType].push_back(std::move(buffData));
}

void PlayerBuffCaculator::AddCarriers(EPlayerBuffType type, int firstRow, const Sums& sums) {
    // The first command of each of the five rows decides which sum it takes. A sum whose type has
    // no carrier is dropped.
    for (int id = firstRow; id < firstRow + 5; ++id) {
        auto& carrier = GameTable::BuffData(id);
        auto& command = carrier->commands[0];
        auto* sum = sums.Find(command.commandType);
        if (!sum) continue;
        // Assigned, not added, because the row still holds the sums of the previous calculation.
        command.commandArgs = *sum;
        AddBuff(type, carrier);
    }
}

void PlayerBuffCaculator::CalculateAchievementBuff() {
    std::array<float, 4> totals{};  // by reward type: flat combat, flat HP, combat ratio, HP ratio
    for (auto& [badge, data] : Records().badgeMap) {
        auto* rows = GameTable::AchievementBuff->GroupDataMap.Find(badge);
        if (!rows) continue;
        for (auto& [category, score] : data.score)
            for (auto& row : *rows) {
                // Scores of the weapon badge are keyed 20 higher than the table's categories: 25
                // there means category 5 here.
                int key = badge == EBadgeType::weapon ? category - 20 : category;
                // Every row up to the score counts, not just the highest one reached. The check of
                // the reward type also keeps the index into totals within 0 to 3.
                if (row->CategoryKey != key || row->Point > score || row->RewardType < 1 || row->RewardType > 4) continue;
                bool whole = row->RewardType <= 2;
                // Flat rewards are rounded one by one before they are added, with halves going to
                // the even number: 2.5 adds 2 and 3.5 adds 4.
                totals.at(std::size_t(row->RewardType - 1)) += whole ? float(RoundHalfEven(row->BuffValue)) : row->BuffValue;
            }
    }
    for (std::size_t i = 0; i < totals.size(); ++i) {
        if (totals[i] <= 0) continue;
        auto& carrier = GameTable::BuffData(100001 + int(i));
        // The index is 1 for the two flat totals and 0 for the two ratios, matching the argument
        // order of the commands.
        carrier->commands[0].commandArgs[i < 2] = totals[i];
        AddBuff(EPlayerBuffType::Achievement, carrier);
    }
}

void PlayerBuffCaculator::CalculateAlbumBuff() {
    Sums sums;
    for (int collection : Records().collectMap.rewardList)
        if (int buff = GameTable::Collection->Get(collection)->RewardBuffId; buff > 0) AddTo(sums, *GameTable::BuffData(buff));
    AddCarriers(EPlayerBuffType::Album, 600001, sums);
}

void PlayerBuffCaculator::CalculateAcademyBuff() {
    Sums sums;
    if (auto& player = Game::PlayerData())
        for (auto& [group, count] : player->skillTreeMap)
            for (auto& node : GameTable::SkillTree->GetAvalable(group, count)) {
                if (node->BuffId < 1) continue;
                auto& buff = GameTable::BuffData(node->BuffId);
                // A center node is listed with its own row, while the other nodes are summed for
                // the carriers.
                if (node->SkillTreeNodeType == ESkillTreeNodeType::Center) AddBuff(EPlayerBuffType::Academy, buff);
                else AddTo(sums, *buff);
            }
    AddCarriers(EPlayerBuffType::Academy, 610001, sums);
}

// Skins bypass AddBuff, so they appear in no totals of BuffValueDict. Several skins of one hero
// are all listed, and ids without a skin row are skipped.
void PlayerBuffCaculator::CaculateHeroSkinBuff() {
    for (int id : Records().skinList)                                            // worn or not
        if (auto& skin = GameTable::HeroSkinData(id); skin && skin->BuffId > 0)  // 0 has no buff row
            SkinBuffDict[skin->UnitGroupIndex].push_back(GameTable::BuffData(skin->BuffId));
}

}  // namespace game
