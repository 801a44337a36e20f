// Which component draws how on a screen that has no template. Whoever owns a class of controls says so here; the sketch
// makes the objects and hands them over.
#pragma once
#include "runtime/object/component.h"

namespace rt {

enum class ControlKind : unsigned char {
    Holder,  // no look of its own
    Text,
    Button,
    Toggle,
    Tabs,  // holds toggles together
    Picture,
    Model,  // a figure
    Board,  // the battle field from above
    Input,
    Bar,
    Slider,  // a bar that a finger sets
    Scroll,
    Counter,  // an amount beside its icon
    Stars,
    Panel  // anything else that has fields to show
};

// What a control is made of. Parts that its kind lacks are none.
struct ControlParts {
    Object* face = nullptr;                          // its own object: the graphic there takes the touches
    Object *text = nullptr, *picture = nullptr;      // of a screen: what lies behind everything
    Object *on = nullptr, *off = nullptr;            // of a toggle: shown in one state only
    Object* hint = nullptr;                          // of an input field, while it is empty
    Object *range = nullptr, *fill = nullptr;        // of a bar: what cuts the fill, and the fill
    Object* handle = nullptr;                        // of a slider
    Object *viewport = nullptr, *content = nullptr;  // of a list
};
using EquipControl = void (*)(Component& control, const ControlParts& parts);

// Holds for the classes that derive from it too. A class with an equipping function looks after its own fields; the fields
// of all others are sketched.
bool AddControl(const Type& component, ControlKind kind, EquipControl equip = nullptr);

// For equipping: points a field that FIELDS lists at the object, or at the component there that it wants; a list gets one
// entry more.
void SetReference(Component& control, std::string_view field, Object* to);

// What a method in METHODS gets if the class has no buttons of its own. The one added last counts.
bool AddMethodButton(const Type& component);
const Type* MethodButton();

struct ControlClass {
    ControlKind kind;
    EquipControl equip;
};
const ControlClass* FindControl(const Type& component);
const ControlClass* FindOwnControl(const Type& component);  // not that of a class it derives from

}  // namespace rt
