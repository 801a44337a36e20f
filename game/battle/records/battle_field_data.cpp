#include "game/battle/records/battle_field_data.h"

#include "runtime/base/type.h"
#include "runtime/content/record.h"

namespace game {

REGISTER(BattleFieldData)

namespace {

// The placeholder field: the attacker on the left, the defender's castle on the right.
Shared<Content> MakeField(const std::string&, const Type*) {
    auto field = MakeShared<Record<BattleFieldData>>();
    std::vector<int> left{4, 5, 3, 6, 0, 2}, right{22, 23, 21, 24, 25, 27};
    field->value = {.tilePrefabIndices = std::vector<std::string>(28, "b099_1"),
                    .castleTileNumber = 26,
                    .playerOffenceTileNumbers = left,
                    .enemyDefenceTileNumbers = right,
                    .enemyOffenceTileNumbers = left,
                    .playerDefenceTileNumbers = right};
    return field;
}
[[maybe_unused]] const bool placeholders = AddPlaceholders(Record<BattleFieldData>::rtContent, "*", MakeField);

}  // namespace

}  // namespace game
