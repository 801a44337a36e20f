// One tile of the mini map. A player tile stacks the badges of a hero, its soldiers and its weapon, and can be dragged onto
// another to swap the two heroes.
#pragma once
#include "game/ui/common/forward.h"
#include "game/ui/screen.h"

namespace game {

// Tracks the card under the pointer during a drag.
class MiniMapDragReceiver : public Entity {
public:
    void SetCallback(Action<std::string, std::string> callback) { switchDeckCard = std::move(callback); }
    void OnPointerEdnter(const std::string& uid) { targetCardUid = uid; }  // i.e. enter
    void OnBeginDrag() { Clear(); }
    void OnEndDrag(const std::string& sourceUid);
    void Clear() { targetCardUid.clear(); }

private:
    Action<std::string, std::string> switchDeckCard;
    std::string targetCardUid;
};

class MiniMapItem : public Component,
                    public PointerClickHandler,
                    public PointerEnterHandler,
                    public BeginDragHandler,
                    public DragHandler,
                    public EndDragHandler {
    COMPONENT(MiniMapItem, Component)
    FIELDS(unitImage, typeImage, numberText, hpBarObj, hpBar, lockImage, badgeMain, badgeSub, badgeEquipment,
           mainBadgeCanvasGroup, subBadgeCanvasGroup, equipmentBadgeCanvasGroup, mainViewTime, subViewTime, fadingTime)

public:
    using UnitRow = Shared<const BattleUnitData>;

    void Init();  // empties the tile
    void SetUnitSprite(SpritePtr sprite);
    void SetTypeSprite(SpritePtr sprite);
    void SetNumber(int number, ETextColor textColor);
    void SetHpPercent(float hpPercent);
    void SetLock(bool enable) { lockImage->SetEnabled(enable); }

    void SetMainUnit(const PlayerCardData& card, EWeapon questAdvantage);
    void SetMainUnit(const UnitRow& unit, EWeapon questAdvantage);
    void SetMainUnitGray(bool isGrayScale);
    void ClearMainUnit();
    void SetSubUnit(const PlayerCardData& card, EWeapon questAdvantage);
    void SetSubUnit(const UnitRow& unit, EWeapon questAdvantage);
    void SetEmptySubUnit();
    void SetEquipment(const PlayerItemData& item);  // ignores anything but a weapon
    void SetEmptyEquipment();

    void SetClick(Action<> action) { onClick = std::move(action); }
    void SetReceiver(Shared<MiniMapDragReceiver> to) { receiver = std::move(to); }
    void SetDragEnable(bool enable) { enableDrag = enable; }

    void SetMainBadgeVisible(bool visible);
    void SetSubBadgeVisible(bool visible);
    void SetEquipmentBadgeVisible(bool visible) { SetSubBadgeVisible(!visible); }
    // Fades the hero in and out above its soldiers or weapon, to show whose they are.
    void RunHintTween();
    void StopHintTween();

    void OnPointerClick(const PointerEvent& e) override;
    void OnPointerEnter(const PointerEvent& e) override;
    void OnBeginDrag(const PointerEvent& e) override;
    void OnDrag(const PointerEvent& e) override;
    void OnEndDrag(const PointerEvent& e) override;

protected:
    void OnDisable() override { StopHintTween(); }

private:
    void ShowBadge(UIBadgeCardDetail& badge, const BattleUnitData& unit, EWeapon questAdvantage);
    Routine PlayHint();

    Ref<Image> unitImage, typeImage, lockImage;
    Ref<NorvaneText> numberText;
    Ref<Object> hpBarObj, cloneCard;
    Ref<NorvaneBar> hpBar;
    Ref<UIBadgeCardDetail> badgeMain, badgeSub;
    Ref<UIBadge> badgeEquipment;
    Ref<CanvasGroup> mainBadgeCanvasGroup, subBadgeCanvasGroup, equipmentBadgeCanvasGroup;
    float mainViewTime = 1, subViewTime = 2, fadingTime = 0.3f;

    Action<> onClick;
    RoutineHandle hint;
    Tween mainTween;
    std::string cardUid;
    bool enableDrag = false;
    Shared<MiniMapDragReceiver> receiver;
};

}  // namespace game
