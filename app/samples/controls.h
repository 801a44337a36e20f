// Plain controls for the sample screens.
#pragma once
#include "runtime/base/action.h"
#include "runtime/input/pointer.h"
#include "runtime/object/object.h"
#include "runtime/object/template.h"
#include "runtime/ui/image.h"

namespace samples {

class SampleButton : public rt::Component, public rt::PointerClickHandler {
    COMPONENT(SampleButton, rt::Component)
    FIELDS(onClick)

public:
    rt::Event<> clicked;
    rt::TemplateCalls onClick;
    void OnPointerClick(const rt::PointerEvent&) override;
};

// One of those that share an object with tabs above them, or on its own.
class SampleToggle : public rt::Component, public rt::PointerClickHandler {
    COMPONENT(SampleToggle, rt::Component)
    FIELDS(onLook, offLook, on, onChanged)

public:
    rt::Event<bool> changed;
    rt::TemplateCalls onChanged;
    bool IsOn() const { return on; }
    void SetOn(bool to);
    void OnPointerClick(const rt::PointerEvent&) override;

protected:
    void Start() override;

private:
    void Show();

    rt::Ref<rt::Object> onLook, offLook;
    bool on = false;
};

// Exactly one of the toggles below it is on.
class SampleTabs : public rt::Component {
    COMPONENT(SampleTabs, rt::Component)
    FIELDS()

public:
    void Choose(SampleToggle& chosen);

protected:
    void Start() override;
};

class SampleBar : public rt::Component {
    COMPONENT(SampleBar, rt::Component)
    FIELDS(fill)

public:
    void Set(float share);

private:
    rt::Ref<rt::Image> fill;
};

// Where a figure stands.
class SampleModel : public rt::Component {
    COMPONENT(SampleModel, rt::Component)
    FIELDS()
};

}  // namespace samples
