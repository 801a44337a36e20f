// What a unit looks like. It is derived from the unit's table row, so its model, card and illustration show the same character.
// "figure_appearances.json" may override any field for a model address.
#pragma once
#include <optional>
#include "game/tables/enums/units.h"
#include "placeholders/models/geometry.h"

namespace rt::models {

ENUM(FigureBody, Hero, Soldier, Skeleton, Imp, Wolf, Unicorn, Golem, Spark, Dragon, Ogre, Ballista, Chicken, Castle, Tower)
ENUM(Hairdo, Spikes, Ponytail, Pigtails, Long, Bob)
ENUM(Headgear, Headband, Crown, Helmet, KettleHat, Cap, WizardHat, Halo, Hood, Flowers)

struct Appearance {
    FigureBody body = FigureBody::Hero;
    game::EJob job = game::EJob::Melee;  // selects the weapon and the attack animation
    int ornaments = 0;                   // 1 adds a cape, 2 shoulder plates and a jewel, 3 wings
    Color cloth, hair, skin;             // a creature's hide is its skin, its mane or crest its hair
    Hairdo hairdo = Hairdo::Spikes;
    Headgear headgear = Headgear::Headband;
    bool beard = false, axe = false;
    float scale = 1;  // meshes are about 2.5 units tall at scale 1
    FIELDS(body, job, ornaments, cloth, hair, skin, hairdo, headgear, beard, axe, scale)

    bool IsBuilding() const { return body == FigureBody::Castle || body == FigureBody::Tower; }
    bool IsQuadruped() const { return body == FigureBody::Wolf || body == FigureBody::Unicorn; }
};

// An arbitrary hero, the same for the same seed.
Appearance RandomHero(std::string_view seed);
Appearance ChickenAppearance(const std::string& model);
Appearance UnitAppearance(const game::BattleUnitData& unit, const std::string& skinPostfix = {});
// These search the unit and skin tables, and are empty if no row matches or the tables are not loaded.
std::optional<Appearance> AppearanceOfModel(std::string_view address);  // "h011", "h011_s1"
// Matches a row's card, illustration or skeleton name, or any address that contains a model address, such as "head_h011".
std::optional<Appearance> AppearanceOfImage(std::string_view address);

inline Rgb ToRgb(Color color) { return {color.r, color.g, color.b}; }
inline Color ToColor(Rgb color, float alpha = 1) { return {color.x, color.y, color.z, alpha}; }

}  // namespace rt::models
