// A figure and its animations for the sandbox scenes, which run without the tables that describe the game's units.
#include "placeholders/figures/figure.h"
#include "runtime/content/content.h"

namespace rt::models {
namespace {

Shared<Content> MakeSandboxUnit(const std::string&, const Type*) {
    return MakeShared<Mesh>(*FigureMesh(Appearance(), FigureDetail::Battle));
}

Shared<Content> MakeSandboxUnitMotions(const std::string&, const Type*) { return UnitMotions(Appearance()); }

[[maybe_unused]] const bool sandboxUnitAdded =
    AddPlaceholders(Mesh::rtContent, "sandbox_unit", MakeSandboxUnit) &&
    AddPlaceholders(Record<Motions>::rtContent, "sandbox_unit_motions", MakeSandboxUnitMotions);

}  // namespace
}  // namespace rt::models
