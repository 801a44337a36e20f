/*
 * Sets the marks of a slot from the quest and the card's weapon, and passes clicks on to the
 * action set by the panel.
 */
#include "game/ui/heroes/deck_panel/card_deck_view_slot.h"

#include "game/ui/common/widgets.h"

namespace game {

REGISTER(CardDeckViewSlot)

namespace {

void ShowStrengthMark(const Ref<TweenPlayer>& tween, const Ref<ParticleSystem>& effect, bool shown) {
    SetShown(tween, shown);
    SetShown(effect, shown);
    // Particles left from the last card are removed in both cases, before the effect restarts or
    // stops.
    effect->Clear();
    if (shown) {
        tween->PlayForward();
        effect->Restart();
    } else {
        tween->Rewind();
        effect->Stop();
    }
}

}  // namespace

void CardDeckViewSlot::SetCardStrength(const QuestData* questData, EWeapon cardWeapon) {
    // Without a quest or a weapon neither mark shows. If the weapon matches both quest fields, the
    // advantage wins.
    bool isRated = questData && cardWeapon != EWeapon{};
    bool isFavoured = isRated && cardWeapon == questData->AdvantageWeapon;
    bool isHindered = isRated && !isFavoured && cardWeapon == questData->DisadvantageWeapon;
    strengthIcon->SetActive(isFavoured || isHindered);
    ShowStrengthMark(advantageTween, advantageEffect, isFavoured);
    ShowStrengthMark(disadvantageTween, disadvantageEffect, isHindered);
}

void CardDeckViewSlot::SetBadge(const std::string& cardIcon) {
    SetShown(badge, !cardIcon.empty());
    if (!cardIcon.empty()) badge->Set(Game::GetCardIcon(cardIcon), 0.5f);
}

void CardDeckViewSlot::OnPointerClick(const PointerEvent&) {
    Game::PlayOneShotSFX(soundEffectId);
    clickAction();
}

}  // namespace game
