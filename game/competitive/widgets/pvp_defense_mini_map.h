// A schematic of a battlefield: the numbered positions of both sides, and its holes, towers and castle. It can also show a
// deck on the defending positions, or let the player swap their numbers.
#pragma once
#include "game/battle/records/battle_field_data.h"
#include "game/ui/common/widgets.h"

namespace game {

class PVPDefenseMiniMapPosition : public Component {
    COMPONENT(PVPDefenseMiniMapPosition, Component)
    FIELDS(positionIndexText, actionBtn)

public:
    void Init(int tileIndex);
    void AssignAsCurrentPosition(int posIndex);
    void SetCardNumber(int number);
    void SetPositionCallback(Action<int> callback);

    int TileIndex = 0, PositionIndex = -1, CardNumber = 0;

private:
    Ref<NorvaneText> positionIndexText;
    Ref<NorvaneButton> actionBtn;  // optional
    Action<int> positionIndexCallback;

public:
    // Unused interface (docs/architecture.md)
    bool IsAssigned() const { return PositionIndex != -1; }
};

class PVPDefenseMiniMap : public Component {
    COMPONENT(PVPDefenseMiniMap, Component)
    FIELDS(miniMapRoot, ownPositionRef, otherPositionRef, badgeRef, selectNumberObj, selectNumberImage, iconRef, castleIcon,
           towerIcon, holeIcon, gridRadius, gridOffset)

public:
    using Field = Shared<const BattleFieldData>;

    // With `reverse` the viewer is the attacker.
    void Init(const std::string& fieldName, bool reverse) { Init(fieldName, nullptr, reverse); }
    void Init(const std::string& fieldName, Shared<PlayerDeckData> deckData, bool reverse);
    void Init(Field field, bool reverse);
    // Swap mode. The map goes from position numbers (1 to 6) to deck slots (from 0).
    void Init(Field field, const OrderedMap<int, int>& positionMap, Action<int, int> positionSwitchCallback);
    void SetBadge(const Shared<PlayerDeckData>& deck);
    void Dispose();  // also drops a field that is still loading

private:
    template <class T> T& Place(const Ref<T>& sample, int tile);
    PVPDefenseMiniMapPosition& AddPosition(bool isOwn, int tile, int number);
    void Clear();
    void AddFieldIcons();
    void OnPositionNumberClick(int number);
    void ClearSelection();

    Ref<RectTransform> miniMapRoot;
    Ref<PVPDefenseMiniMapPosition> ownPositionRef, otherPositionRef;
    Ref<UIBadgeCardSimple> badgeRef;
    Ref<Object> selectNumberObj;
    Ref<Image> selectNumberImage, iconRef;
    SpritePtr castleIcon, towerIcon, holeIcon;
    float gridRadius = 48;
    Vector2 gridOffset;

    Field fieldData;
    std::vector<Vector2> gridPos;
    std::vector<Ref<PVPDefenseMiniMapPosition>> positionItemList;  // the defending positions 1 to 6
    bool isReverse = false;
    int prevClickNumber = -1;
    Action<int, int> onPositionSwitch;
    Tween pulse;
};

}  // namespace game
