#include "game/minigames/archery/archery_field_info.h"

#include "game/ui/common/widget_utils.h"

namespace game {

REGISTER(ArcheryFieldInfo)

void ArcheryFieldInfo::Set(int /*archeryId*/, const BowStageData& stageData) {
    leftArrowText->SetText(Format("x{0}", stageData.bow - stageData.bowUse));
    totalArrowText->SetText(Format("/{0}", stageData.bow));
    ShowTargetIcons(*layoutTrans, targetBgImageRef, stageData.target, stageData.targetHit);
}

void ShowTargetIcons(const RectTransform& row, const Ref<Image>& sample, int targets, int hits) {
    ClearEntries(row);
    for (int i = 0; i < targets; ++i) {
        auto& icon = AddEntry(sample, row);
        TransformUtils::ResetLocalTransform(icon.GetTransform());
        Ref<Object>(icon.GetObject().Find("isHitImage"))->SetActive(i < hits);
    }
}

}  // namespace game
