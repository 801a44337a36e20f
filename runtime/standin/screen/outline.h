// A class as its sketch sees it: every field that refers to an object, and every method that needs a control.
#pragma once
#include <cstddef>
#include <optional>
#include <vector>
#include "runtime/standin/controls.h"
#include "runtime/standin/words.h"

namespace rt::sketch {

// Where a field's references lie in its component: one, or one in each entry of a list.
struct Place {
    std::size_t offset = 0;
    const Type* type = nullptr;  // the field's own; none if there is no field
    std::size_t inner = 0;       // in an entry, if those are records
};

struct Part {
    std::string name;
    Place place;
    const Type* component = nullptr;  // wanted by the field; none for the object alone
    ControlKind kind = ControlKind::Holder;
    int entries = 0;            // of a list; 0 for a single object
    std::vector<Words> labels;  // of the entries, where the class names them
    Words words, meaning;       // the name, and what is left of it without words for the kind
    std::string on;             // the field that it lies on
    bool off = false;           // hidden at first
    bool sample = false;        // code makes copies of it
    bool window = false;        // opens later, over everything else
    bool silent = false;        // decoration, marks and effects: there for the code, not for the eye
    struct Call {
        std::string method, constant;
    };
    std::vector<Call> calls;  // what a press does

    bool HasField() const { return place.type; }  // else only a method asks for this control
    bool Is(ControlKind k) const { return kind == k; }
    bool Means(std::string_view any) const { return HasAny(meaning, any); }
    bool Named(std::string_view any) const { return HasAny(words, any); }
};

struct Outline {
    const Type* type;
    std::vector<Part> parts;
    struct Art {
        std::string name;
        Place place;
    };
    std::vector<Art> pictures;  // that the code will show somewhere
    std::optional<Part> back;   // the button that leads back, where no field is one
};
const Outline& OutlineOf(const Type& component);  // made once

}  // namespace rt::sketch
