#include "runtime/content/template.h"

#include "runtime/base/json.h"
#include "runtime/base/log.h"
#include "runtime/base/plan.h"
#include "runtime/object/json_template.h"
#include "runtime/object/transform.h"

#include <deque>

namespace rt {
namespace {

using Parts = OrderedMap<std::string, RawJson>;

class TemplateReader : JsonLinks {
public:
    explicit TemplateReader(const std::string& address) : address(address) {}

    std::unique_ptr<Object> Read(std::string_view json) {
        Parts parts;
        FromJson(json, parts, address);
        top = std::make_unique<Object>(address);
        top->AddComponent<Transform>();
        ReadObject(parts, *top);
        Resolve(*top);
        CheckCalls(*top);
        return std::move(top);
    }

private:
    // A Ref's temporary target until the tree is complete. The field's address cannot be kept: lists grow while being read.
    struct Promise : Entity {
        Promise(const Type& type, std::string path, std::string where)
            : type(type), path(std::move(path)), where(std::move(where)) {}
        const Type& type;
        std::string path, where;
    };

    void Bad(const std::string& what) { LogError(address + ": " + what); }

    void ReadObject(const Parts& parts, Object& object) {
        for (auto& [key, part] : parts) {
            try {
                ReadPart(key, part.text, object);
            } catch (const DataError& e) { LogError(e.what()); }
        }
    }

    void ReadPart(const std::string& key, std::string_view text, Object& object) {
        std::string source = address + ": " + object.name;
        if (key == "name") FromJson(text, object.name, source);
        else if (key == "tag") FromJson(text, object.tag, source);
        else if (key == "layer") FromJson(text, object.layer, source);
        else if (key == "active") {
            bool on = true;
            FromJson(text, on, source);
            object.SetActive(on);
        } else if (key == "children") {
            std::vector<Parts> children;
            FromJson(text, children, source);
            for (auto& child : children) ReadObject(child, object.Add(std::make_unique<Object>()));
        } else {
            const Type* type = FindClass(std::string_view(key).substr(0, key.find(' ')));
            if (!type || !type->Is(Component::rtType) || !type->description->create)
                return Bad(object.name + " has no component " + key);
            where = object.name + "." + key;
            ReadJson(text, address + ": " + where, *type, &object.AddComponent(*type), this);
        }
    }

    void Link(const Type& type, void* field, std::string_view name, const std::string& place) override {
        if (type.kind == Kind::Reference) {
            auto& promise = promises.emplace_back(type, std::string(name), where + "." + place);
            *static_cast<AnyRef*>(field) = AnyRef(&promise, &promise);
        } else if (!name.empty()) {
            auto content = GetContent(*type.content, std::string(name));
            if (!content) Bad(where + "." + place + ": no " + type.content->name + " at " + std::string(name));
            type.content->give(field, content);
        }
    }

    void Resolve(Object& object) {
        for (auto& c : object.Components())
            EachReference(c->GetType(), c.get(), this, [](void* self, AnyRef& field) {
                if (auto* promise = dynamic_cast<Promise*>(static_cast<Entity*>(field.Get())))
                    field = static_cast<TemplateReader*>(self)->Keep(*promise);
            });
        for (auto& child : object.Children()) Resolve(*child);
    }

    AnyRef Keep(const Promise& promise) {
        auto& path = promise.path;
        Object* target = path.empty() || path == "." ? top.get() : top->Find(path);
        if (!target && path.find('/') == path.npos) target = top->FindAnywhere(path);
        if (!target) return Bad(promise.where + " finds no object " + path), AnyRef();
        auto* wanted = promise.type.element;
        Entity* found = wanted ? static_cast<Entity*>(target->Get(*wanted)) : target;
        if (!found) Bad(promise.where + ": " + path + " has no " + wanted->name);
        return AnyRef(found, found);
    }

    // Reports unknown methods at load time rather than when the player taps the control.
    void CheckCalls(const Object& object) {
        for (auto& c : object.Components()) {
            checked = c.get();
            CheckCalls(c->GetType(), c.get());
        }
        for (auto& child : object.Children()) CheckCalls(*child);
    }

    // A call holds a reference, so only fields with references need to be searched.
    void CheckCalls(const Type& type, const void* value) {
        if (&type == TypeOf<TemplateCall>()) return CheckCall(*static_cast<const TemplateCall*>(value));
        if (type.kind == Kind::Record) {
            for (auto& step : Plan::Of(type).references) CheckCalls(*step.type, static_cast<const char*>(value) + step.offset);
        } else if (type.each) {
            std::pair walk(this, &type);
            type.each(value, &walk, [](void* context, const rt::Key&, const void* value) {
                auto [reader, type] = *static_cast<decltype(walk)*>(context);
                if (type->kind == Kind::Own) reader->CheckCalls(static_cast<const Named*>(value)->GetType(), value);
                else reader->CheckCalls(*type->element, value);
            });
        }
    }

    void CheckCall(const TemplateCall& call) {
        if (call.target && !call.HasMethod())
            Bad(checked->Name() + "." + checked->GetType().name + ": " + call.target->name + " has no method " + call.method);
    }

    std::string address, where;
    std::unique_ptr<Object> top;
    std::deque<Promise> promises;
    const Component* checked = nullptr;
};

}  // namespace

std::unique_ptr<Object> ReadTemplate(std::string_view json, const std::string& address) {
    try {
        auto top = TemplateReader(address).Read(json);
        SetUpTree(*top);
        return top;
    } catch (const DataError& e) {
        LogError(e.what());
        return nullptr;
    }
}

}  // namespace rt
