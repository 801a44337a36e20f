/*
 * Fits the label's width to its text and places the ornaments, once in Start and again whenever
 * the label reports a layout change.
 */
#include "framework/ui/controls/text/norvane_text_decorated.h"

#include "runtime/base/type.h"
#include "runtime/ui/label.h"
#include "runtime/ui/rect_transform.h"

namespace Norvane {

REGISTER(NorvaneTextDecorated)

void NorvaneTextDecorated::Awake() { targetText->layoutChanged += {this, &NorvaneTextDecorated::UpdateLayout}; }

void NorvaneTextDecorated::OnDestroy() {
    // The label may already be destroyed at this point.
    if (targetText) targetText->layoutChanged -= {this, &NorvaneTextDecorated::UpdateLayout};
}

void NorvaneTextDecorated::Start() {
    NorvaneText::Start();
    UpdateLayout();
}

void NorvaneTextDecorated::UpdateLayout() {
    constexpr float ornamentHeight = -2.5f;
    float wanted = targetText->PreferredWidth();
    auto& rect = targetText->GetRectTransform();
    if (std::abs(wanted - rect.Size().x) < 0.001f) return;
    // With MaxWidth 200, a text that wants 340 gets 200; with MaxWidth 0 it gets 340.
    rect.SetSize(Axis::Horizontal, MaxWidth > 0 ? std::min(wanted, MaxWidth) : wanted);
    if (Left) Left->GetRectTransform().SetAnchoredPosition({float(-LeftMargin), ornamentHeight});
    if (Right) Right->GetRectTransform().SetAnchoredPosition({float(RightMargin), ornamentHeight});
}

}  // namespace Norvane
