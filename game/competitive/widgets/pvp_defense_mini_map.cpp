/*
 * Builds the map by placing copies of sample objects on the tiles of a computed grid, all under
 * miniMapRoot. The Init that takes a name loads the field first and then continues with the one
 * that takes a field, which clears the old map before it draws. That step also fills
 * positionItemList, on which the badges and the swap mode depend, so both must follow it. In swap
 * mode the first tap selects a marker and the second exchanges two numbers and reports the
 * positions.
 */
#include "game/competitive/widgets/pvp_defense_mini_map.h"

#include "game/competitive/arena/arena_utils.h"
#include "game/ui/common/tutorial_manager.h"
#include "game/ui/common/tutorial_tag.h"

namespace game {

REGISTER(PVPDefenseMiniMapPosition)
REGISTER(PVPDefenseMiniMap)

namespace {

constexpr int numberedPositions = 6;

}  // namespace

void PVPDefenseMiniMapPosition::Init(int tileIndex) {
    TileIndex = tileIndex;
    PositionIndex = -1;
    GetObject().SetActive(true);
    positionIndexText->SetText("");
}

void PVPDefenseMiniMapPosition::AssignAsCurrentPosition(int posIndex) {
    // PositionIndex stays with the marker, while CardNumber moves when the player swaps. Position
    // 7 and above get a marker without a number.
    PositionIndex = CardNumber = posIndex;
    positionIndexText->SetText(posIndex > numberedPositions ? "" : std::to_string(posIndex));
}

void PVPDefenseMiniMapPosition::SetCardNumber(int number) {
    CardNumber = number;
    positionIndexText->SetText(std::to_string(number));
}

void PVPDefenseMiniMapPosition::SetPositionCallback(Action<int> callback) {
    positionIndexCallback = std::move(callback);
    // The lambda reads PositionIndex at the time of the tap, so a later assignment is respected.
    if (actionBtn) SetClickHandler(actionBtn, {this, [this] { positionIndexCallback(PositionIndex); }});
}

template <class T> T& PVPDefenseMiniMap::Place(const Ref<T>& sample, int tile) {
    auto& copy = AddEntry(sample, *miniMapRoot);
    // Needs gridPos to be filled, and at() throws for a tile outside the grid. Callers skip
    // negative tiles, which would become huge indexes.
    Vector2 at = gridPos.at(std::size_t(tile)) + gridOffset;
    copy.GetTransform().SetLocalPosition({at.x, at.y, 0});
    return copy;
}

void PVPDefenseMiniMap::Init(const std::string& fieldName, Shared<PlayerDeckData> deckData, bool reverse) {
    // The deck is captured by value because loading may end after this call has returned. SetBadge
    // comes second since it needs the markers.
    auto draw = [=, this](Field field) {
        Init(field, reverse);
        SetBadge(deckData);
    };
    StartRoutine(this, "load field", IfRunning::Replace, StopWhen::Destroyed, ArenaUtils::LoadField(fieldName, {this, draw}));
}

void PVPDefenseMiniMap::Init(Field field, bool reverse) {
    Clear();
    fieldData = std::move(field);
    isReverse = reverse;
    // The divisor is the ratio of a regular hexagon's inner to its outer radius, so 48 becomes
    // about 55.4.
    gridPos = VerticalTileGridSettings(gridRadius / (std::sqrt(3.f) / 2), 0).GenerateTilePositions();

    int number = 0;
    // The number rises even for a skipped tile: with tiles 12, -1 and 30, the markers get the
    // numbers 1 and 3.
    for (int tile : fieldData->playerOffenceTileNumbers)
        if (++number; tile >= 0) AddPosition(isReverse, tile, number);
    number = 0;
    for (int tile : fieldData->enemyDefenceTileNumbers) {
        if (++number; tile < 0) continue;
        auto& marker = AddPosition(!isReverse, tile, number);
        if (number <= numberedPositions) positionItemList.push_back(&marker);
        if (number == 1 && TutorialManager::CheckExist())
            marker.GetObject().GetOrAdd<TutorialUiTag>().SetTag("pvp_defense_map_pos_1", true);
    }
    AddFieldIcons();
}

void PVPDefenseMiniMap::Init(Field field, const OrderedMap<int, int>& positionMap, Action<int, int> positionSwitchCallback) {
    // Keeps the viewing side of the previous Init, and rebuilds the markers that the loop below
    // fills in.
    Init(std::move(field), isReverse);
    onPositionSwitch = std::move(positionSwitchCallback);
    int number = 0;
    for (auto& marker : positionItemList) {
        // Slots count from 0 and labels from 1, so a position mapped to slot 3 shows 4.
        marker->SetCardNumber(positionMap.At(++number) + 1);
        marker->SetPositionCallback({this, &PVPDefenseMiniMap::OnPositionNumberClick});
    }
}

PVPDefenseMiniMapPosition& PVPDefenseMiniMap::AddPosition(bool isOwn, int tile, int number) {
    auto& marker = Place(isOwn ? ownPositionRef : otherPositionRef, tile);
    marker.Init(tile);
    marker.AssignAsCurrentPosition(number);
    return marker;
}

void PVPDefenseMiniMap::AddFieldIcons() {
    using enum EMiniMapTileType;
    for (auto& [type, tiles] : fieldData->GetBattleFieldOverview(true)) {
        if (type != None && type != Tower && type != Castle) continue;
        float scale = type == None ? 0.75f : 0.85f;
        for (int tile : tiles) {
            if (tile < 0) continue;
            auto& icon = Place(iconRef, tile);
            icon.SetSprite(type == None ? holeIcon : type == Tower ? towerIcon : castleIcon);
            icon.GetTransform().SetLocalScale({scale, scale, scale});
        }
    }
}

void PVPDefenseMiniMap::SetBadge(const Shared<PlayerDeckData>& deck) {
    if (!deck) return;
    // Positions count from 1 and cardArray from 0. A slot for which no card is found gets no
    // badge.
    for (auto& marker : positionItemList)
        if (auto card = Game::PlayerData()->cards->Find(deck->cardArray.at(std::size_t(marker->PositionIndex - 1))))
            Place(badgeRef, marker->TileIndex).Set(*card);
}

void PVPDefenseMiniMap::Dispose() {
    StopRoutines(this);
    Clear();
}

void PVPDefenseMiniMap::Clear() {
    // Badges and icons go as well as markers, since Place puts them all under this root.
    ClearEntries(*miniMapRoot);
    positionItemList.clear();
    ClearSelection();
}

void PVPDefenseMiniMap::OnPositionNumberClick(int number) {
    auto& tapped = *positionItemList.at(std::size_t(number - 1));
    int selected = prevClickNumber;
    if (selected < 1) {
        prevClickNumber = number;
        selectNumberObj->SetActive(true);
        selectNumberObj->GetTransform().SetLocalPosition(tapped.GetTransform().LocalPosition());
        pulse = ScaleTo(&selectNumberImage->GetTransform(), 1.2f, 1).SetLoops(-1, Loops::PingPong);
        return;
    }
    // Resets prevClickNumber, which is why its value was copied to selected above. Tapping the
    // selected marker again thus only deselects it.
    ClearSelection();
    if (selected == number) return;
    auto& other = *positionItemList.at(std::size_t(selected - 1));
    int otherNumber = other.CardNumber;
    other.SetCardNumber(tapped.CardNumber);
    tapped.SetCardNumber(otherNumber);
    // Reports positions, not card numbers: if positions 2 and 4 show 5 and 1, they now show 1 and
    // 5, and the callback gets 2 and 4.
    onPositionSwitch(selected, number);
}

void PVPDefenseMiniMap::ClearSelection() {
    prevClickNumber = -1;
    pulse.Kill();
    // The pulse can be stopped at any size, so the scale has to be restored by hand.
    selectNumberImage->GetTransform().SetLocalScale({1, 1, 1});
    selectNumberObj->SetActive(false);
}

}  // namespace game
