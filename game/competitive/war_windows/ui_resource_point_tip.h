// A panel of the tile details that explains a resource or the camp's level. The player can browse the other levels.
#pragma once
#include "game/competitive/war_windows/war_utils.h"

namespace game {

class UIResourcePointTip : public Component {
    COMPONENT(UIResourcePointTip, Component)
    FIELDS(resSprite, resSpriteBoard, resBlockSprite, previewContain, title, campLevelText, needCampblocksText, resOutputText,
           nextButton, lastButton)
    METHODS(SetNext, SetLast, Hide)

public:
    // Levels below `range` can be browsed.
    void InitRes(EWorldWar_BlockResourceType type, int campLevel, int range);
    void SetNext();
    void SetLast();
    void Hide() { GetObject().SetActive(false); }

private:
    void Reset(int campLevel, int range);
    void ShowLevel(int level);

    Ref<Image> resSprite, resSpriteBoard, resBlockSprite;
    Ref<Object> previewContain;
    Ref<NorvaneText> title, campLevelText, needCampblocksText, resOutputText;
    Ref<NorvaneButton> nextButton, lastButton;

    bool isResType = true;
    EWorldWar_BlockResourceType resType{};
    EWorldWar_Camp campType{};
    int myCampLevel = -1, searchLevel = -1, tableRange = 0;

public:
    // Unused interface (docs/architecture.md)
    void InitCampLevel(EWorldWar_Camp type, int campLevel, int range);
};

}  // namespace game
