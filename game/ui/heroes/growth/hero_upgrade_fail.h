// Reports a failed star-up and its compensation.
#pragma once

#include "game/ui/heroes/common/hero_utils.h"

namespace game {

class HeroUpgradeFail : public Component {
    COMPONENT(HeroUpgradeFail, Component)
    FIELDS(titleText, contentText, confirmBtn)

public:
    // Needs the uid of a card that the player still owns.
    void Open(const std::string& cardUid, Amounts compensation);
    void Close() { GetObject().SetActive(false); }

protected:
    void Awake() override;

private:
    Ref<NorvaneText> titleText, contentText;
    Ref<NorvaneButton> confirmBtn;
    // Held from Open until the confirm button is pressed; another Open replaces it.
    Amounts rewards;
};

}  // namespace game
