// A figure and its animations for the sandbox scenes, which run without the tables that describe the game's units.
#include "placeholders/figures/figure.h"
#include "runtime/content/content.h"

namespace rt::models {
namespace {

Shared<Content> MakeSandboxUnit(const std::string&, const Type*) {
    Appearance appearance;
    appearance.cloth = Color::Hex(0x3F7BE8);
    appearance.hair = Color::Hex(0x8D5C3C);
    appearance.skin = Color::Hex(0xF6D0B0);
    return MakeShared<Mesh>(*FigureMesh(appearance, FigureDetail::Battle));
}

Shared<Content> MakeSandboxUnitMotions(const std::string&, const Type*) { return UnitMotions(Appearance()); }

[[maybe_unused]] const bool sandboxUnitAdded =
    AddPlaceholders(Mesh::rtContent, "sandbox_unit", MakeSandboxUnit) &&
    AddPlaceholders(Record<AnimatorGraph>::rtContent, "sandbox_unit_motions", MakeSandboxUnitMotions);

}  // namespace
}  // namespace rt::models
