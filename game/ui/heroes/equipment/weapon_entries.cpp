/*
 * Draws weapons as plain list entries with lock and wearer marks, or as upgrade materials. A plain
 * entry redraws its marks when its weapon changes in the player data; a material is drawn by Set,
 * and afterwards only its blocked look follows its toggle.
 */
#include "game/ui/heroes/equipment/weapon_entries.h"

namespace game {

using namespace heroes;

REGISTER(ItemToggle)
REGISTER(UpgradeMaterial)

void ItemToggle::Awake() {
    auto onItemUpdated = [this](const EventArguments& arguments) {
        if (auto weapon = FindChanged<PlayerItemData>(arguments, uid)) SetUI(*weapon);
    };
    events.Add(EPlayerDataEvent::UpdateItem, {this, onItemUpdated});
}

void ItemToggle::Set(const ItemPtr& weapon, HeroPtr currentHero) {
    uid = weapon->uid;
    heroData = std::move(currentHero);
    item->Set(weapon);
    SetUI(*weapon);
}

void ItemToggle::SetUI(const PlayerItemData& weapon) {
    SetShown(protectIcon, weapon.protectStatus);
    SetShown(userIcon, !weapon.use.empty());
    // Sprite 0 stands for the current hero and sprite 1 for another wearer, or for the case
    // without a hero. The list therefore needs two sprites.
    userIcon->SetSprite(userIconSprites.at(heroData && heroData->Uid == weapon.use ? 0 : 1));
}

void UpgradeMaterial::Set(ItemPtr weapon) {
    Data = std::move(weapon);
    baseObj->Set(Data);
    SetShown(userIcon, !Data->use.empty());
    SetShown(useTip, !Data->use.empty());
    auto onClicked = [this] {
        Game::ShowMessageBox("1334", Action<>([] {}), CardName(Data->use, "???"));  // "{0} is using it"
    };
    SetClickHandler(useTip, {this, onClicked});
    // Set can run again on the same entry; without clearing, each run would add one more handler.
    toggle->OnBlocked.Clear();
    toggle->OnBlocked += {this, &UpgradeMaterial::ShowBlocked};
    ShowBlocked();
}

}  // namespace game
