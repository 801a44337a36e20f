// Chooses the placeholder for an effect address from the skill, buff or unit row that names it.
#pragma once
#include <optional>
#include "placeholders/effects/effect_recipes.h"

namespace rt::models {

// How the battle pools an effect, by the form of its name: "e1111", "e111_a" or "e71001", "e111_c".
enum class EffectUse { OneShot, Looped, Chain };
EffectUse UseOfEffect(std::string_view address);

// Empty if the address is not an effect's. One that no row names gets a generic effect of the right use.
std::optional<EffectPlan> PlanEffect(const std::string& address);

}  // namespace rt::models
