/*
 * Turns the stored layout of a battlefield into tile positions, tile lists by role and model keys.
 * The record holds separate lists for attack and defence, and the flag for the player's side
 * selects the matching pair. ExistingTiles filters the lists on the way out and leaves the record
 * unchanged. A placeholder layout is registered at program start.
 */
#include "game/battle/records/battle_field_data.h"

#include "runtime/base/type.h"
#include "runtime/content/record.h"

namespace game {

REGISTER(BattleFieldData)

std::vector<Vector2> VerticalTileGridSettings::GenerateTilePositions() const {
    constexpr float root3 = 1.7320508f, gaps = gridShape.size() - 1;
    // With a TileSize of 2 and no spacing, columns are 3 apart and tiles in a column about 3.46.
    float columnStep = 1.5f * TileSize + TileSpacing / root3, rowStep = root3 * TileSize + TileSpacing;
    float left = TileSpacing / root3 * gaps * 0.5f - 1.5f * TileSize * gaps * 0.5f;
    std::vector<Vector2> positions;
    for (int column = 0; int count : gridShape) {
        // Rows run from the highest y down, centred on 0. Three tiles lie at 1, 0 and -1 row
        // steps, four at 1.5, 0.5, -0.5 and -1.5, so neighbouring columns interlock.
        for (int row = 0; row < count; ++row)
            positions.push_back({left + float(column) * columnStep, float(count - 1) * rowStep * 0.5f - float(row) * rowStep});
        ++column;
    }
    return positions;
}

namespace {

std::vector<int> ExistingTiles(std::vector<int> tileNumbers) {
    // Later entries move up: {4, -1, 6} becomes {4, 6}, so a position in the result is not a slot
    // number.
    std::erase_if(tileNumbers, [](int number) { return number < 0; });
    return tileNumbers;
}

}  // namespace

std::vector<int> BattleFieldData::GenerateEnemyTileIndices(bool isPlayerOffenceSide) const {
    return ExistingTiles(isPlayerOffenceSide ? enemyDefenceTileNumbers : enemyOffenceTileNumbers);
}

std::vector<int> BattleFieldData::GenerateUnitTileIndices(bool isQuestOffence, bool isOffence) const {
    // Equal flags mean that the player's own side is asked for. If the player defends, asking for
    // the offence gives the enemy's attacking tiles.
    return isQuestOffence == isOffence ? ExistingTiles(GeneratePlayerTileIndices(isQuestOffence))
                                       : GenerateEnemyTileIndices(isQuestOffence);
}

std::vector<int> BattleFieldData::GenerateBuildingTileIndices() const {
    auto tiles = ExistingTiles(towerTileNumbers);
    // Inserted after the filter, so index 0 is the castle even when its number is negative: castle
    // 26 and towers {22, 23} give {26, 22, 23}.
    tiles.insert(tiles.begin(), castleTileNumber);
    return tiles;
}

std::vector<std::string> BattleFieldData::GetTilePrefabKeys() const {
    auto keys = tilePrefabIndices;
    // With style 1 the key becomes "b001_1". Holes and special tiles keep their entries.
    std::ranges::replace(keys, std::string("b099_1"), Format("b00{0}_1", tileStyleIndex));
    return keys;
}

OrderedMap<EMiniMapTileType, std::vector<int>> BattleFieldData::GetBattleFieldOverview(bool isPlayerOffenceSide) const {
    OrderedMap<EMiniMapTileType, std::vector<int>> overview;
    auto add = [&](EMiniMapTileType type, std::vector<int> tiles) {
        // A role's entry is created by its first real tile, which is why a role without tiles is
        // absent.
        for (int tile : ExistingTiles(std::move(tiles))) overview[type].push_back(tile);
    };
    // The model list must cover all 28 tiles, or at() throws.
    for (int tile = 0; tile < VerticalTileGridSettings::tileCount; ++tile)
        if (tilePrefabIndices.at(std::size_t(tile)).empty()) add(EMiniMapTileType::None, {tile});
    add(EMiniMapTileType::Castle, {castleTileNumber});
    add(EMiniMapTileType::Tower, towerTileNumbers);
    add(EMiniMapTileType::Player, GeneratePlayerTileIndices(isPlayerOffenceSide));
    add(EMiniMapTileType::Enemy, GenerateEnemyTileIndices(isPlayerOffenceSide));
    return overview;
}

namespace {

// The placeholder field: the attacker on the left, the defender's castle on the right.
Shared<Content> MakeField(const std::string&, const Type*) {
    auto field = MakeShared<Record<BattleFieldData>>();
    std::vector<int> left{4, 5, 3, 6, 0, 2}, right{17, 19, 18, 21, 24, 25};
    field->value = {.sceneIndex = "field_meadow",
                    .tileStyleIndex = 1,
                    .tilePrefabIndices = std::vector<std::string>(28, "b099_1"),
                    .castleTileNumber = 26,
                    .towerTileNumbers = {22, 23},
                    .playerOffenceTileNumbers = left,
                    .enemyDefenceTileNumbers = right,
                    .enemyOffenceTileNumbers = left,
                    .playerDefenceTileNumbers = right};
    return field;
}
// The variable exists so that its initializer registers the placeholder.
[[maybe_unused]] const bool placeholders = AddPlaceholders(Record<BattleFieldData>::rtContent, "*", MakeField);

}  // namespace

}  // namespace game
