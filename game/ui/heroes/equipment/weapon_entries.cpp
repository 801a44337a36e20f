#include "game/ui/heroes/equipment/weapon_entries.h"

namespace game {

using namespace heroes;

REGISTER(ItemToggle)
REGISTER(UpgradeMaterial)

void ItemToggle::Awake() {
    events.Add(EPlayerDataEvent::UpdateItem, {this, [this](const EventArguments& arguments) {
                                                  if (auto weapon = FindChanged<PlayerItemData>(arguments, uid)) SetUI(*weapon);
                                              }});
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
    userIcon->SetSprite(userIconSprites.at(heroData && heroData->Uid == weapon.use ? 0 : 1));
}

void UpgradeMaterial::Set(ItemPtr weapon) {
    Data = std::move(weapon);
    baseObj->Set(Data);
    SetShown(userIcon, !Data->use.empty());
    SetShown(useTip, !Data->use.empty());
    SetClickHandler(useTip, {this, [this] {
                                 Game::ShowMessageBox("1334", Action<>([] {}), CardName(Data->use, "???"));
                             }});  // "{0} is using it"
    toggle->OnBlocked.Clear();
    toggle->OnBlocked += {this, &UpgradeMaterial::ShowBlocked};
    ShowBlocked();
}

}  // namespace game
