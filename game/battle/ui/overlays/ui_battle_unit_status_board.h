// The overlay that follows one unit: its HP bar, speech bubble, buff words and damage numbers.
#pragma once
#include "game/battle/forward.h"
#include "game/ui/screen.h"
#include "runtime/draw/camera.h"

namespace game {

class UIBattleUnitStatusBoard : public Component {
    COMPONENT(UIBattleUnitStatusBoard, Component)
    FIELDS(hpBar, speakBubble, buffHintText, rectTransform, canvasGroup, outputPopupTransform)

public:
    using PopupPool = PlaceablePool<UIBattleOutputPopup>;

    void Init(BattleUnitBase& battleUnit, PopupPool& outputPool);  // the pool outlives the board's use
    void Dispose();
    void UpdateAnchoredPosition(const Camera& sceneCam);
    // Boards of lower rank are drawn first: soldiers before all others, and within each group those farther away.
    std::pair<bool, float> DrawRank() const { return {!isSoldier, -distance}; }
    void ReturnAllPopupOutput();

    void SetStatusBoardVisible(bool visible) { canvasGroup->SetAlpha(visible ? 1 : 0); }
    void SetHpBarVisible(bool visible, bool useTween);
    void SetSpeakBubbleVisible(bool visible, bool useTween);

    int UnitInstanceID = 0;

private:
    void UpdateHPBar(HealthPointInfo& hp);
    void UpdateShield(const BuffCache& cache);
    void SetHpBarAutoHide(const EventArguments& arguments);
    void SetHpBarResident(bool isResident);
    void BuffIsTriggered(BattleUnitBase&, const BuffBase& buff);
    void BuffIsImmuned(BattleUnitBase&, const BuffBase& buff);
    void ShowBuffWord(std::string_view messageId, bool isPositive);
    void PopupOutputResult(const SkillOutputResult& result);
    float PopupSize(const SkillOutputResult& result) const;
    Vector3 NextPopupOffset(ESkillFlag skill);
    void ReturnPopup(UIBattleOutputPopup& popup);

    Ref<UIBattleUnitHPBar> hpBar;
    Ref<UIBattleSpeakBubble> speakBubble;
    Ref<NorvaneText> buffHintText;
    Ref<RectTransform> rectTransform;
    Ref<CanvasGroup> canvasGroup;
    Ref<Object> outputPopupTransform;

    UnitRef target;
    bool isSoldier = false;
    float distance = 0;                                  // from the camera
    float offsetY = 0;                                   // above the unit's position, in world units
    std::vector<Ref<UIBattleOutputPopup>> outputPopups;  // in flight
    std::size_t popupColumn = 0;
    PopupPool* outputPoolToReturn = nullptr;
    Sequence buffHintSeq;

public:
    // Unused interface (docs/architecture.md)
    void SetOutputPopupVisible(bool visible);
};

}  // namespace game
