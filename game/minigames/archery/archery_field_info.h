// The lobby's panel for one archery stage: the arrows left and the targets hit.
#pragma once
#include "game/ui/screen.h"

namespace game {

class ArcheryFieldInfo : public Component {
    COMPONENT(ArcheryFieldInfo, Component)
    FIELDS(leftArrowText, totalArrowText, layoutTrans, targetBgImageRef)

public:
    void Set(int archeryId, const BowStageData& stageData);

private:
    Ref<NorvaneText> leftArrowText, totalArrowText;
    Ref<RectTransform> layoutTrans;
    Ref<Image> targetBgImageRef;
};

// Refills the row with one copy of the sample for each target. The first `hits` show their child "isHitImage".
void ShowTargetIcons(const RectTransform& row, const Ref<Image>& sample, int targets, int hits);

}  // namespace game
