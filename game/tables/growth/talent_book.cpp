/*
 * Builds a talent book from the skill tree and buff tables, which must both be loaded first. The
 * row for the level supplies the name, icon and costs, while the group's nodes of the same type
 * supply the values: unlocked normal nodes are summed and a center node gives the core. The
 * constructor also creates the book of the next level, so one call yields a chain through Next
 * that ends at the last normal node.
 */
#include "game/tables/growth/talent_book.h"

#include "game/shell/game.h"
#include "game/tables/battle/buff_table.h"
#include "game/tables/game_table.h"
#include "game/tables/growth/skill_tree_table.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"

namespace game {
namespace {

using Node = SkillTreeTable::RowPtr;

// Throws instead of returning null, because ValueOf and the constructor read the command without a
// check.
const CommandDetailInfo& FirstCommand(const Node& node) {
    if (auto* command = GameTable::BuffData(node->BuffId)->CommandData_1()) return *command;
    throw std::runtime_error(Format("Buff {0} of a talent has no first command", node->BuffId));
}

// The value is the second argument for center nodes and critical hits, and the first for the rest.
// The bool serves as the index, 0 or 1.
float ValueOf(const Node& node) {
    auto& command = FirstCommand(node);
    bool second = node->SkillTreeNodeType == ESkillTreeNodeType::Center || command.commandType == CommandContentType::CriticalHit;
    return command.commandArgs[second];
}

}  // namespace

REGISTER(TalentTypeData)

std::string TalentTypeData::NameUpgrade() const { return Game::GetMessage(nameUpgradeMsgId); }

TalentBookData::TalentBookData(int group, int count) : Level(count) {
    auto& tree = *GameTable::SkillTree;
    // Level 0 has no row of its own and borrows that of level 1: group 3 reads row 3101 for counts
    // 0 and 1, and row 3102 for count 2.
    auto& node = *tree.Get(group * 1000 + 100 + (count ? count : 1));
    Id = node.Group;
    Type = node.SkillTreeType;
    Name = node.NameKey;
    BuffIcon = node.Icon;
    UnlockQuestId = node.UnlockQuest;
    UpgradeRequire1 = node.RequireItem1();
    UpgradeRequire2 = node.RequireItem2();

    auto nodes = [&](ESkillTreeNodeType kind) {
        std::vector<Node> found;
        for (auto& one : tree.GetGroup(Id))
            if (one->SkillTreeType == Type && one->SkillTreeNodeType == kind) found.push_back(one);
        // File order is not enough: the search for the next center below needs ascending counts.
        SortBy(found, &SkillTreeData::Count);
        return found;
    };
    auto normal = nodes(ESkillTreeNodeType::Normal), centers = nodes(ESkillTreeNodeType::Center);
    // Three normal nodes give levels up to 3. The recursion needs a row for each of them.
    if (int(normal.size()) > count) Next = MakeShared<TalentBookData>(group, count + 1);
    BuffType = ConvertBuffType(FirstCommand(normal.at(0)).commandType);
    BuffCoreIcon = centers.at(0)->Icon;

    Node core;
    // The last center in the order of GetAvalable becomes the core.
    for (auto& reached : tree.GetAvalable(group, count)) {
        if (reached->SkillTreeType != Type) continue;
        if (reached->SkillTreeNodeType == ESkillTreeNodeType::Normal) BuffValue += ValueOf(reached);
        else core = reached;
    }
    // Finds the first center still locked. With a core of count 2, a center of count 3 is next.
    // After the last center nothing is found and NextBuffCoreValue stays 0.
    auto next = std::ranges::find_if(centers, [&](auto& center) { return center->Count > (core ? core->Count : 0); });
    if (core) BuffCoreValue = ValueOf(core);
    if (next != centers.end()) NextBuffCoreValue = ValueOf(*next);

    // Without a core, at() throws if no center has a count above 0.
    auto& shown = core ? core : centers.at(std::size_t(next - centers.begin()));
    auto& buff = *GameTable::BuffData(shown->BuffId);
    BuffCoreName = buff.NameMsg();
    BuffCoreContent = buff.TipMsg();
}

ESkillTreeBuffType TalentBookData::ConvertBuffType(CommandContentType type) {
    switch (type) {
        case CommandContentType::MoveSpeed: return ESkillTreeBuffType::MoveSpeed;
        case CommandContentType::AttackSpeed: return ESkillTreeBuffType::AttackSpeed;
        case CommandContentType::CombatPower: return ESkillTreeBuffType::Attack;
        case CommandContentType::CriticalHit: return ESkillTreeBuffType::CriticalDamage;
        case CommandContentType::MaxHpAdjust: return ESkillTreeBuffType::Hp;
        // An unknown command is logged but doesn't stop the book from being built.
        default: LogError(Format("Unknown buff type: {0}", type)); return ESkillTreeBuffType::None;
    }
}

}  // namespace game
