// Bases for model-view-viewmodel screens: the model holds the data, and the view-model exposes what is shown as bindable
// properties.
#pragma once
#include "framework/ui/bindable_property.h"

namespace Norvane {

class UIModelBase : public Entity {};

class UIViewModelBase : public Entity {
public:
    virtual void OnViewOpened() {}   // the view calls both
    virtual void OnViewCloesed() {}  // i.e. closed
    virtual void Dispose() {}        // called when the view is destroyed
};

}  // namespace Norvane
