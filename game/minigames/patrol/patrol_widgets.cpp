/*
 * Finds patrol records by slot index, picks banners by item and draws single hero positions. A
 * position remembers its uid, which its click handler passes on.
 */
#include "game/minigames/patrol/patrol_widgets.h"

namespace game {

REGISTER(PatrolBannerSprite)
REGISTER(PatrolBannerGroup)
REGISTER(PatrolHero)

Shared<PlayerPatrolData> FindPatrol(int index) {
    auto& player = Game::PlayerData();
    // Without player data or patrols, callers get the same null as for an unknown index.
    if (!player || !player->patrols) return nullptr;
    for (auto& patrol : player->patrols->patrolList)
        if (patrol->index == index) return patrol;
    return nullptr;
}

SpritePtr PatrolBannerGroup::GetBannerSprite(int itemId) const {
    auto found = std::ranges::find(patrolBannerSprites, itemId, &PatrolBannerSprite::ItemId);
    return found == patrolBannerSprites.end() ? nullptr : found->BannerSprite;
}

void PatrolHero::Set(EPatrolState curState, std::string cardUid) {
    uid = std::move(cardUid);
    if (uid.empty()) {
        // An unfilled position shows its marker only once the slot has left Idle.
        noHeroObj->SetActive(curState != EPatrolState::Idle);
    } else {
        auto card = Game::PlayerData()->cards->Find(uid);
        if (!card) return;
        patrolHeroBadge->Set(*card);
    }
    SetShown(patrolHeroBadge, !uid.empty());
    if (heroBtn) heroBtn->SetInteractable(!uid.empty());
}

void PatrolHero::SetHeroButtonEvent(Action<const std::string&> onButtonClicked) {
    if (!heroBtn) {
        LogError("[PatrolHero] Failed to SetHeroButtonEvent on NULL REFERENCE button.");
        return;
    }
    // The handler reads uid at the time of the click, so it may be installed before Set.
    SetClickHandler(heroBtn, {this, [=, this] { onButtonClicked(uid); }});
}

}  // namespace game
