// Makes the objects of a screen that is laid out, and fills the fields that refer to them.
#pragma once
#include <map>
#include <memory>
#include "runtime/object/object.h"
#include "runtime/standin/screen/composer.h"

namespace rt::sketch {

class Builder {
public:
    explicit Builder(const Composer& composer) : composer(composer), owners(composer.scopes.size()) {}
    std::unique_ptr<Object> Build(const Node& screen);

private:
    std::unique_ptr<Object> Make(const Node& node, Vector2 room, ControlParts& around);
    void AddComponents(Object& object, const Node& node);
    AnyRef& FieldFor(int scope, const Part& part, int entry);
    void FillFields(Object& object, const Node& node);
    void GivePictures(const Outline& outline, Component& owner);
    void WireCalls(Object& object, const Node& node);

    const Composer& composer;
    std::vector<Component*> owners;  // the component of each scope
    std::map<std::pair<int, const Part*>, std::vector<AnyRef*>> fields;
    std::vector<std::pair<Object*, const Node*>> made;  // all that stand for fields
};

}  // namespace rt::sketch
