#include "runtime/draw/material.h"

#include "runtime/base/type.h"
#include "runtime/content/record.h"
#include "runtime/object/scene.h"

namespace rt {

REGISTER(Material::Values)

namespace {

template <class V> V Find(const OrderedMap<std::string, V>& in, std::string_view name, V otherwise = {}) {
    auto* found = in.Find(name);
    return found ? *found : otherwise;
}

template <class V> void Change(OrderedMap<std::string, V>& in, std::string_view name, V to) {
    auto [value, isNew] = in.Add(name);
    if (!isNew && *value == to) return;
    *value = std::move(to);
    ++World::changes;
}

Shared<Content> ReadMaterial(const ContentFile& file) {
    Material::Values values;
    ReadRecord(file, Material::Values::rtType, &values);
    return MakeShared<Material>(std::move(values));
}

// The placeholder is a greyscale material if its address says so, and neutral otherwise.
Shared<Content> MakeMaterial(const std::string& address, const Type*) {
    auto material = MakeShared<Material>();
    for (auto* word : {"gray", "Gray", "grey", "Grey"})
        if (address.find(word) != address.npos) material->SetNumber("_GreyScale", 1);
    return material;
}

}  // namespace

constinit const ContentKind Material::rtContent = KindOf<Material>("material", ".json", ReadMaterial);
[[maybe_unused]] static const bool materialPlaceholdersAdded = AddPlaceholders(Material::rtContent, "*", MakeMaterial);

bool Material::Has(std::string_view name) const {
    return values.numbers.Contains(name) || values.colors.Contains(name) || values.vectors.Contains(name) ||
           textures.Contains(name);
}
float Material::GetNumber(std::string_view name, float otherwise) const { return Find(values.numbers, name, otherwise); }
Color Material::GetColor(std::string_view name, Color otherwise) const { return Find(values.colors, name, otherwise); }
Vector4 Material::GetVector(std::string_view name) const { return Find(values.vectors, name); }
bool Material::GetKeyword(std::string_view name) const { return Find(values.keywords, name); }
Shared<const Texture> Material::GetTexture(std::string_view name) const { return Find(textures, name); }

void Material::SetNumber(std::string_view name, float to) { Change(values.numbers, name, to); }
void Material::SetColor(std::string_view name, Color to) { Change(values.colors, name, to); }
void Material::SetVector(std::string_view name, Vector4 to) { Change(values.vectors, name, to); }
void Material::SetKeyword(std::string_view name, bool on) { Change(values.keywords, name, on); }
void Material::SetTexture(std::string_view name, Shared<const Texture> to) { Change(textures, name, std::move(to)); }

}  // namespace rt
