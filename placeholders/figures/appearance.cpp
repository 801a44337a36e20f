#include "placeholders/figures/appearance.h"

#include "game/tables/battle/battle_unit_table.h"
#include "game/tables/game_table.h"
#include "game/tables/growth/hero_skin_table.h"
#include "placeholders/images/palette.h"
#include "placeholders/models/overrides.h"

namespace rt::models {

REGISTER(Appearance)
REGISTER(ArtOverrides)

namespace {

using game::EJob;
using game::ERace;
using game::GameTable;

constexpr unsigned clothColors[] = {0x3F7BE8, 0xE0443E, 0x2FA878, 0x7D55D6, 0xF39A2E, 0x22A9C4, 0xEC6A9C, 0x3D4470};
constexpr unsigned hairColors[] = {0xFFD66E, 0xE2583A, 0x9A6038, 0xF4A6C6, 0xDDE4FA, 0x474268, 0x62C3D6, 0xB497EE};
constexpr unsigned skinColors[] = {0xFFE0C4, 0xFFE0C4, 0xF7CBA2, 0xCF9668};
constexpr const char* overridesFile = "figure_appearances";

enum Trait { ClothTrait, HairTrait, SkinTrait, HairdoTrait, JobTrait, OrnamentTrait, WeaponTrait };

template <std::size_t n> Color PickColor(const unsigned (&palette)[n], const Seed& seed, Trait trait) {
    return Color::Hex(palette[seed.Pick(trait, int(n))]);
}

Headgear HeadgearFor(const Appearance& appearance) {
    if (appearance.body == FigureBody::Imp) return Headgear::Hood;
    switch (appearance.job) {
        case EJob::Tank: return appearance.body == FigureBody::Hero ? Headgear::Helmet : Headgear::KettleHat;
        case EJob::Ranged: return Headgear::Cap;
        case EJob::Magic: return Headgear::WizardHat;
        case EJob::Support: return Headgear::Halo;
        case EJob::Melee: break;
    }
    return appearance.body != FigureBody::Hero ? Headgear::KettleHat
           : appearance.ornaments >= 2         ? Headgear::Crown
                                               : Headgear::Headband;
}

FigureBody BodyOf(const game::BattleUnitData& unit) {
    bool gigantic = unit.BodySize == game::EBodySize::Gigantic;
    switch (unit.Race) {
        case ERace::Hero: return FigureBody::Hero;
        case ERace::Castle: return FigureBody::Castle;
        case ERace::Tower: return FigureBody::Tower;
        case ERace::Dragon: return FigureBody::Dragon;
        case ERace::Energy: return FigureBody::Spark;
        case ERace::Beast: return FigureBody::Wolf;
        case ERace::PhantomBeast: return FigureBody::Unicorn;
        case ERace::Machine:
            return unit.UnitType == game::EBattleUnitType::UnMovableUnit ? FigureBody::Ballista : FigureBody::Golem;
        case ERace::Undead: return gigantic ? FigureBody::Ogre : FigureBody::Skeleton;
        case ERace::Devil: return gigantic ? FigureBody::Ogre : FigureBody::Imp;
        case ERace::Human: break;
    }
    return gigantic ? FigureBody::Ogre : FigureBody::Soldier;
}

void UseSpeciesColors(Appearance& appearance) {
    static constexpr struct {
        FigureBody body;
        unsigned skin, hair;
    } species[] = {{FigureBody::Skeleton, 0xF1ECDD, 0xF1ECDD}, {FigureBody::Imp, 0xC58BE0, 0x474268},
                   {FigureBody::Wolf, 0x8E9AB8, 0xEDF1FA},     {FigureBody::Unicorn, 0xFFF8F4, 0xF4A6C6},
                   {FigureBody::Golem, 0xA9A4B4, 0x62E6F0},    {FigureBody::Spark, 0xFFE27A, 0xFF8A2E},
                   {FigureBody::Dragon, 0x58C080, 0xFFC94F},   {FigureBody::Ogre, 0x8266C6, 0xE8502E}};
    for (auto& one : species)
        if (one.body == appearance.body) {
            appearance.skin = Color::Hex(one.skin);
            appearance.hair = Color::Hex(one.hair);
        }
}

float ScaleOf(const game::BattleUnitData& unit) {
    constexpr float heroScales[] = {1.14f, 1.2f, 1.28f, 1.4f}, otherScales[] = {0.82f, 0.95f, 1.25f, 3.2f};
    if (!unit.IsNotBuilding()) return 1;
    int size = std::clamp(int(unit.BodySize) - 1, 0, 3);
    // The game multiplies by the row's own scale, which is meant for real models.
    return (unit.IsHero() ? heroScales : otherScales)[size] / std::max(unit.ModelScale, 1.f);
}

// Tries every unit row with each of its skins, and then plain.
template <class Matches> std::optional<Appearance> FindAppearance(Matches matches) {
    if (!GameTable::BattleUnit) return {};
    if (GameTable::HeroSkin)
        for (auto& [skinId, skin] : GameTable::HeroSkin->DataMap)
            for (auto& [id, unit] : GameTable::BattleUnit->DataMap) {
                if (unit->GroupIndex != skin->UnitGroupIndex) continue;
                if (matches(unit->ModelIndex + "_" + skin->ModulePostfix, *skin))
                    return UnitAppearance(*unit, skin->ModulePostfix);
                break;
            }
    for (auto& [id, unit] : GameTable::BattleUnit->DataMap)
        if (matches(unit->ModelIndex, *unit)) return UnitAppearance(*unit);
    return {};
}

}  // namespace

Appearance RandomHero(std::string_view name) {
    Seed seed(name);
    Appearance appearance{.job = EJob(1 + seed.Pick(JobTrait, 5)),
                          .ornaments = 1 + seed.Pick(OrnamentTrait, 2),
                          .cloth = PickColor(clothColors, seed, ClothTrait),
                          .hair = PickColor(hairColors, seed, HairTrait),
                          .skin = PickColor(skinColors, seed, SkinTrait),
                          .hairdo = Hairdo(seed.Pick(HairdoTrait, 5)),
                          .axe = seed.Pick(WeaponTrait, 3) == 0,
                          .scale = 1.2f};
    appearance.headgear = HeadgearFor(appearance);
    return appearance;
}

Appearance ChickenAppearance(const std::string& model) {
    Appearance appearance = RandomHero(model);
    appearance.body = FigureBody::Chicken;
    appearance.skin = Color::Hex(Seed(model).Pick(SkinTrait, 2) ? 0xF2B05C : 0xFFF6E6);
    appearance.scale = 0.8f;
    ApplyOverrides(overridesFile, model, appearance);
    return appearance;
}

Appearance UnitAppearance(const game::BattleUnitData& unit, const std::string& skinPostfix) {
    Appearance appearance = RandomHero(unit.ModelIndex);
    appearance.body = BodyOf(unit);
    appearance.job = unit.Job >= EJob::Tank && unit.Job <= EJob::Support ? unit.Job : EJob::Ranged;
    appearance.ornaments = unit.IsHero() ? std::clamp(int(unit.Quality) - 2, 0, 3) : 0;
    appearance.headgear = HeadgearFor(appearance);
    appearance.scale = ScaleOf(unit);
    UseSpeciesColors(appearance);
    ApplyOverrides(overridesFile, unit.ModelIndex, appearance);
    if (skinPostfix.empty()) return appearance;
    auto model = unit.ModelIndex + "_" + skinPostfix;
    appearance.cloth = PickColor(clothColors, Seed(model), ClothTrait);
    appearance.ornaments = 3;
    ApplyOverrides(overridesFile, model, appearance);
    return appearance;
}

std::optional<Appearance> AppearanceOfModel(std::string_view address) {
    return FindAppearance([&](const std::string& model, auto&) { return model == address; });
}

std::optional<Appearance> AppearanceOfImage(std::string_view address) {
    auto padded = "_" + std::string(address) + "_";
    return FindAppearance([&](const std::string& model, auto& row) {
        return address == row.CardIcon || address == row.CgName || address == row.SpineName || address == "ic_" + model + "01" ||
               (!model.empty() && padded.find("_" + model + "_") != padded.npos);
    });
}

}  // namespace rt::models
