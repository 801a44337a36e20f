/*
 * Fills a mini map tile with its unit, badges, number and health, and handles clicks and drags on
 * it. During a drag, tiles report the pointer to a shared receiver, which remembers the card last
 * entered; the source tile then ends the drag, and the receiver passes both uids to its callback.
 * Apart from that, a looping routine can fade the hero's badge in and out, and it controls that
 * badge's alpha while it runs.
 */
#include "game/ui/quest/entry/mini_map_item.h"

#include "game/ui/common/widgets.h"
#include "game/ui/quest/entry/quest_utils.h"

namespace game {

REGISTER(MiniMapItem)

void MiniMapDragReceiver::OnEndDrag(const std::string& sourceUid) {
    // Dropping a card on itself does nothing. If the pointer has entered no tile, the callback
    // receives an empty target.
    if (targetCardUid != sourceUid) switchDeckCard(sourceUid, std::exchange(targetCardUid, {}));
}

void MiniMapItem::Init() {
    ClearMainUnit();
    SetShown(numberText, false);
    hpBarObj->SetActive(false);
    unitImage->SetEnabled(false);
    SetLock(false);
    SetDragEnable(false);
}

void MiniMapItem::SetUnitSprite(SpritePtr sprite) { SetSpriteOrDisable(*unitImage, std::move(sprite)); }
void MiniMapItem::SetTypeSprite(SpritePtr sprite) { SetSpriteOrDisable(*typeImage, std::move(sprite)); }

void MiniMapItem::SetNumber(int number, ETextColor textColor) {
    SetShown(numberText, true);
    numberText->SetText(ToText(number));
    numberText->SetTextColor(textColor);
}

void MiniMapItem::SetHpPercent(float hpPercent) {
    hpBarObj->SetActive(true);
    // Values outside 0 to 1 are cut off, so 1.2 shows a full bar.
    hpBar->SetValue(std::clamp(hpPercent, 0.f, 1.f));
}

void MiniMapItem::ShowBadge(UIBadgeCardDetail& badge, const BattleUnitData& unit, EWeapon questAdvantage) {
    SetTypeSprite(Game::GetBattleIconTypeF(unit.Weapon));
    badge.SetStrength(questAdvantage);
    badge.GetObject().SetActive(true);
    // While the hint runs, PlayHint sets this alpha, and a jump to 1 would disturb its fade.
    if (!hint.Alive()) mainBadgeCanvasGroup->SetAlpha(1);
}

void MiniMapItem::SetMainUnit(const PlayerCardData& card, EWeapon questAdvantage) {
    cardUid = card.uid;
    badgeMain->Set(card);
    ShowBadge(*badgeMain, *card.UnitData(), questAdvantage);
}

void MiniMapItem::SetMainUnit(const UnitRow& unit, EWeapon questAdvantage) {
    badgeMain->Set(unit);
    ShowBadge(*badgeMain, *unit, questAdvantage);
}

void MiniMapItem::SetMainUnitGray(bool isGrayScale) { badgeMain->SetGrayScale(isGrayScale); }

void MiniMapItem::ClearMainUnit() {
    cardUid.clear();
    // Ends the fade as well, so that it does not go on changing the alpha of an emptied tile.
    StopHintTween();
    SetShown(badgeMain, false);
    SetShown(badgeSub, false);
    SetShown(badgeEquipment, false);
    typeImage->SetEnabled(false);
}

void MiniMapItem::SetSubUnit(const PlayerCardData& card, EWeapon questAdvantage) {
    badgeSub->Set(card);
    ShowBadge(*badgeSub, *card.UnitData(), questAdvantage);
}

void MiniMapItem::SetSubUnit(const UnitRow& unit, EWeapon questAdvantage) {
    badgeSub->Set(unit);
    ShowBadge(*badgeSub, *unit, questAdvantage);
}

void MiniMapItem::SetEmptySubUnit() {
    badgeSub->SetEmpty();
    badgeSub->SetStrength({});
    SetShown(badgeSub, true);
}

void MiniMapItem::SetEquipment(const PlayerItemData& item) {
    auto& row = *item.Data();
    if (!row.IsWeapon()) return;
    auto weapon = EnumConvert::ToWeapon(row.Type);
    badgeEquipment->Set(Game::GetWeaponIcon(row.Icon), 0.8f);
    badgeEquipment->SetFrame(EnumConvert::ToQualityColor(row.Color));
    badgeEquipment->SetJobType(Game::GetBattleIconTypeD(weapon), Game::GetBattleIconTypeG(weapon));
    SetShown(badgeEquipment, true);
}

void MiniMapItem::SetEmptyEquipment() {
    badgeEquipment->Set(nullptr, 1);
    badgeEquipment->SetFrame(EQualityColor::White);
    badgeEquipment->SetJobType(nullptr, nullptr);
    badgeEquipment->SetAddHint(true);
    SetShown(badgeEquipment, true);
}

void MiniMapItem::SetMainBadgeVisible(bool visible) {
    // The flag converts to an alpha of 1 or 0, so the main badge shows alone or gives way to both
    // others.
    mainBadgeCanvasGroup->SetAlpha(visible);
    subBadgeCanvasGroup->SetAlpha(!visible);
    equipmentBadgeCanvasGroup->SetAlpha(!visible);
}

void MiniMapItem::SetSubBadgeVisible(bool visible) {
    subBadgeCanvasGroup->SetAlpha(visible);
    equipmentBadgeCanvasGroup->SetAlpha(!visible);
}

void MiniMapItem::RunHintTween() {
    // The fade is separate from the routine that started it, so replacing the routine alone would
    // let it run on.
    mainTween.Kill();
    hint = StartRoutine(this, "hint", IfRunning::Replace, StopWhen::Inactive, PlayHint());
}

void MiniMapItem::StopHintTween() {
    hint.Stop();
    mainTween.Kill();
}

Routine MiniMapItem::PlayHint() {
    mainBadgeCanvasGroup->SetAlpha(0);
    while (true) {
        // The wait includes the fade started just before it, so the view time counts from its end.
        // With the default times, the hero stays hidden for 2.3 seconds, fades in, and starts to
        // fade out 1.3 seconds after the fade-in began.
        co_await Seconds(subViewTime + fadingTime);
        mainTween = FadeTo(mainBadgeCanvasGroup, 1, fadingTime);
        co_await Seconds(mainViewTime + fadingTime);
        mainTween = FadeTo(mainBadgeCanvasGroup, 0, fadingTime);
    }
}

void MiniMapItem::OnPointerClick(const PointerEvent& e) {
    // Releasing a drag over the tile must not count as a click.
    if (!e.dragging) onClick();
}

void MiniMapItem::OnPointerEnter(const PointerEvent&) {
    if (receiver) receiver->OnPointerEdnter(cardUid);
}

void MiniMapItem::OnBeginDrag(const PointerEvent&) {
    // Dragging may be enabled only once a receiver is set, as it is not checked here.
    if (enableDrag) receiver->OnBeginDrag();
}

void MiniMapItem::OnDrag(const PointerEvent& e) {
    constexpr float copyScale = 0.6f;
    if (!enableDrag) return;
    // The copy is made on the first movement and then reused for the rest of the drag.
    if (!cloneCard) {
        cloneCard = &QuestUtils::CreateDragCopy(badgeMain->GetObject(), GetObject());
        cloneCard->GetTransform().SetLocalScale({copyScale, copyScale, copyScale});
    }
    QuestUtils::FollowPointer(*cloneCard, e);
}

void MiniMapItem::OnEndDrag(const PointerEvent&) {
    // Not tied to enableDrag, so the copy also goes away if dragging was disabled midway.
    if (cloneCard) cloneCard->Destroy();
    if (enableDrag) receiver->OnEndDrag(cardUid);
}

}  // namespace game
