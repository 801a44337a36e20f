// Edits the deck that friends fight when they challenge the player. It always uses the first arena map.
#pragma once
#include "game/competitive/arena/defense_deck.h"

namespace game {

class UIPVPFriend : public UICanvasBase {
    COMPONENT(UIPVPFriend, UICanvasBase)
    FIELDS(miniMap, closeButton, mapToggleGroup)

public:
    static constexpr const char* AssetName = "ui_PVP_friend";
    static bool CheckNewMap(PromptNode& node);

protected:
    void Awake() override;
    void AfterOpen() override;

private:
    void StartInit();

    Ref<QuestInfoMiniMap> miniMap;
    Ref<NorvaneButton> closeButton;
    Ref<NorvaneToggleGroup> mapToggleGroup;
    Shared<DefenseDeckBinding> binding = MakeShared<DefenseDeckBinding>();
};

}  // namespace game
