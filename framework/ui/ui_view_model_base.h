// What stands behind a screen that shows one subject: its model holds the data, its view-model says in bindable properties what
// is to be seen of it.
#pragma once
#include "framework/ui/bindable_property.h"

namespace Norvane {

class UIModelBase : public Entity {};

class UIViewModelBase : public Entity {
public:
    virtual void OnViewOpened() {}  // the view calls both
    virtual void OnViewCloesed() {}
    virtual void Dispose() {}  // its view is gone
};

}  // namespace Norvane
