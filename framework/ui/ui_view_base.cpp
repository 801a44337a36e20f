#include "framework/ui/ui_view_base.h"

#include "runtime/base/type.h"
#include "runtime/ui/rect_transform.h"

namespace Norvane {

REGISTER(UIViewBase)

UIViewBase::UIViewBase() { viewModel.OnValueChanged += {this, &UIViewBase::OnBindingVMChanged}; }

void UIViewBase::OnDestroy() {
    viewModel.OnValueChanged -= {this, &UIViewBase::OnBindingVMChanged};
    if (auto& bound = BindingViewModel()) bound->Dispose();
}

}  // namespace Norvane
