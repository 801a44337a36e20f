// A button for a feature that has to be unlocked. While locked it is grey, and a tap explains how to unlock it.
#pragma once
#include "game/ui/common/cards/ui_default_mask.h"

namespace game {

class GameProgressButton : public NorvaneButton {
    COMPONENT(GameProgressButton, NorvaneButton)
    FIELDS(key, lockIcon, grayState)

public:
    const std::string& Key() const { return key; }
    void SetKey(std::string to);
    void UpdateSprite() override;

protected:
    void Awake() override;
    void OnDestroy() override;
    void RaiseClick() override;

private:
    const PlayerUnlock::UnlockQuest* Gate() const;  // null if the key has no gate
    void OnUpdatePlayerUnlock(const EventArguments& arguments);

    std::string key;
    Ref<Object> lockIcon;           // optional
    Ref<ImageGrayState> grayState;  // optional
};

}  // namespace game
