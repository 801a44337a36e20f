// Base of screens that show a view-model. The caller creates the view-model, binds it, lets it fetch its data, and then
// opens the screen.
#pragma once
#include "framework/forward.h"
#include "framework/ui/ui_canvas_base.h"
#include "framework/ui/ui_view_model_base.h"

namespace Norvane {

class UIViewBase : public UICanvasBase {
    COMPONENT(UIViewBase, UICanvasBase)
    FIELDS()

public:
    using ViewModel = Shared<UIViewModelBase>;
    UIViewBase();
    const ViewModel& BindingViewModel() const { return viewModel.Value(); }
    void SetBindingViewModel(ViewModel to) { viewModel.SetValue(std::move(to)); }

protected:
    // Moves the view's handlers from the old view-model's properties to the new one's; either may be null.
    virtual void OnBindingVMChanged(const ViewModel& /*oldModel*/, const ViewModel& /*newModel*/) {}
    void OnDestroy() override;

    // Rebinds one property: Rebind(from, to, &ClanViewModel::Members, this, &UIClan::ShowMembers)
    template <class M, class T, class C> static void Rebind(const ViewModel& from, const ViewModel& to,
                                                            BindableProperty<T> M::* property, C* view,
                                                            void (C::*handler)(const T&, const T&)) {
        if (auto* model = dynamic_cast<M*>(from.get())) (model->*property).OnValueChanged -= {view, handler};
        if (auto* model = dynamic_cast<M*>(to.get())) (model->*property).OnValueChanged += {view, handler};
    }

private:
    BindableProperty<ViewModel> viewModel;
};

}  // namespace Norvane
