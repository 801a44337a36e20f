#include "game/ui/common/tips/tip_content.h"

namespace game {

REGISTER(TipContent)

LayoutSize TipContent::GetLayoutSize(Axis axis) {
    return axis == Axis::Horizontal ? LayoutSize{0, width} : LayoutSize{minHeight, std::max(preferredHeight, minHeight)};
}

float TipContent::Measure(RectTransform& block) {
    RebuildLayoutNow(block);
    return block.Size().y;
}

void TipContent::SetPreferredHeight(float height) {
    preferredHeight = height;
    MarkLayout(*this);
}

std::string Colored(std::string_view text, ETextColor color) {
    return Format("<color={0}>{1}</color>", EnumUtils::Attribute<TextColorAttribute>(color)->GetHexString(), text);
}

}  // namespace game
