// Named shader parameters. Changes affect every user of the material; copy it to change only one.
//
// Graphics use the number "_GreyScale" (0 is full color, 1 is grey) and the color "_Color", which multiplies their
// own. Other values are only stored.
#pragma once
#include "runtime/base/entity.h"
#include "runtime/base/fields.h"
#include "runtime/base/math.h"
#include "runtime/base/ordered_map.h"
#include "runtime/base/shared.h"
#include "runtime/content/content.h"
#include "runtime/forward.h"

namespace rt {

class Material : public Entity, public Content {
public:
    static const ContentKind rtContent;
    struct Values {
        OrderedMap<std::string, float> numbers;
        OrderedMap<std::string, Color> colors;
        OrderedMap<std::string, Vector4> vectors;
        OrderedMap<std::string, bool> keywords;
        FIELDS(numbers, colors, vectors, keywords)
    };
    Material() = default;
    explicit Material(Values values) : values(std::move(values)) {}
    Material(const Material& o) : Entity(), Content(o), values(o.values), textures(o.textures) {}

    bool Has(std::string_view name) const;
    float GetNumber(std::string_view name, float otherwise = 0) const;
    Color GetColor(std::string_view name, Color otherwise = {}) const;
    Vector4 GetVector(std::string_view name) const;
    bool GetKeyword(std::string_view name) const;
    Shared<const Texture> GetTexture(std::string_view name) const;
    void SetNumber(std::string_view name, float to);
    void SetColor(std::string_view name, Color to);
    void SetVector(std::string_view name, Vector4 to);
    void SetKeyword(std::string_view name, bool on);
    void SetTexture(std::string_view name, Shared<const Texture> to);

private:
    Values values;
    OrderedMap<std::string, Shared<const Texture>> textures;
};
using MaterialPtr = Shared<Material>;

}  // namespace rt
