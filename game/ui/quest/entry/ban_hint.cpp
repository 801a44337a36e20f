/*
 * Shows the name and icon of the banned weapon and starts an endless sideways shake with pauses.
 */
#include "game/ui/quest/entry/ban_hint.h"

namespace game {

REGISTER(BanHint)

void BanHint::Set(EWeapon bannedType) {
    bannedTypeText->SetText(Game::GetMessage("303") + Game::GetEnumMessage(bannedType));  // "Banned: "
    bannedTypeIcon->SetSprite(Game::GetBattleIconTypeB(bannedType));
    GetObject().SetActive(true);

    auto* rect = &RectTransform::Of(*this);
    // Read only once, because a later call may catch the hint in mid-swing and would take the
    // shifted x as its resting place.
    if (!restX) restX = rect->AnchoredPosition().x;
    auto swing = [&](float distance, double seconds) {
        return MoveAnchoredX(rect, *restX + distance, seconds)
            .From(Vector2{*restX, rect->AnchoredPosition().y}, false)
            .SetEase(Ease::InOutSine)
            .SetLoops(2, Loops::PingPong);
    };
    NewSequence().AppendGap(2.5).Append(swing(14, 0.1)).Append(swing(10, 0.15)).SetEase(Ease::Linear).SetLoops(-1).SetOwner(this);
}

}  // namespace game
