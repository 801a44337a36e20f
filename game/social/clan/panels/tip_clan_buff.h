// The tip that lists the bonuses of each range of clan levels.
#pragma once
#include "game/social/clan/model/clan_table_model.h"

namespace game {

class TipClanBuffEntry : public Component {
    COMPONENT(TipClanBuffEntry, Component)
    FIELDS(levelText, attackText, hpText, meleeText, rangedText, magicText)

public:
    void Set(const ClanLevelBonusData& data);

private:
    Ref<NorvaneText> levelText, attackText, hpText, meleeText, rangedText, magicText;
};

class TipClanBuff : public Component {
    COMPONENT(TipClanBuff, Component)
    FIELDS(meleeIcon, rangedIcon, magicIcon, scroll, entry)

public:
    void Init(const std::vector<ClanLevelBonusData>& bonuses);

protected:
    void Awake() override;

private:
    Ref<Image> meleeIcon, rangedIcon, magicIcon;
    Ref<ScrollView> scroll;
    Ref<TipClanBuffEntry> entry;
};

}  // namespace game
