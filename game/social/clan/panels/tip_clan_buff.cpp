#include "game/social/clan/panels/tip_clan_buff.h"

#include "game/ui/common/widget_utils.h"

namespace game {

REGISTER(TipClanBuffEntry)
REGISTER(TipClanBuff)

void TipClanBuffEntry::Set(const ClanLevelBonusData& data) {
    auto [first, last] = data.LevelRange;
    levelText->SetText(first == last ? ToText(first) : Format("{0}~{1}", first, last));
    attackText->SetText(ToText(data.Combat, "P0"));
    hpText->SetText(ToText(data.Hp, "P0"));
    meleeText->SetText(ToText(data.Melee, "P0"));
    rangedText->SetText(ToText(data.Range, "P0"));
    magicText->SetText(ToText(data.Magic, "P0"));
}

void TipClanBuff::Awake() {
    meleeIcon->SetSprite(Game::GetBattleIconTypeC(EWeapon::Melee));
    rangedIcon->SetSprite(Game::GetBattleIconTypeC(EWeapon::Ranged));
    magicIcon->SetSprite(Game::GetBattleIconTypeC(EWeapon::Magic));
}

void TipClanBuff::Init(const std::vector<ClanLevelBonusData>& bonuses) {
    ClearEntries(*scroll->content);
    ScrollToTop(*scroll);
    for (auto& bonus : bonuses) AddEntry(entry, *scroll->content).Set(bonus);
}

}  // namespace game
