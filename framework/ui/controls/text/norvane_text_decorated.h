// A label as wide as its text, with an ornament on either side.
#pragma once
#include "framework/forward.h"
#include "framework/ui/controls/text/norvane_text.h"

namespace Norvane {

class NorvaneTextDecorated : public NorvaneText {
    COMPONENT(NorvaneTextDecorated, NorvaneText)
    FIELDS(MaxWidth, Left, Right, LeftMargin, RightMargin)

public:
    float MaxWidth = 0;  // 0: unlimited
    Ref<Graphic> Left, Right;
    int LeftMargin = 0, RightMargin = 0;

protected:
    void Awake() override;
    void Start() override;
    void OnDestroy() override;

private:
    void UpdateLayout();
};

}  // namespace Norvane
