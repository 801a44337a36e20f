// The runners of the chicken race, with their portraits, medals and winner's effects.
#include "game/minigames/racing/race_chicken.h"
#include "placeholders/effects/effect_recipes.h"
#include "placeholders/figures/figure.h"
#include "placeholders/figures/portraits.h"
#include "placeholders/models/template_root.h"
#include "placeholders/sprites/painted.h"

namespace rt::models {
namespace {

// Pads the number to two digits, so 3 gives "chicken_03". Portraits and winner's effects thereby
// use the same kind of key as the templates and meshes, which pass their address, and the looks
// agree.
Appearance ChickenWithId(int id) { return ChickenAppearance(Format("chicken_{0:00}", id)); }

Shared<Content> MakeChickenTemplate(const std::string& address, const Type*) {
    auto motions = GetContent<Record<AnimatorGraph>>("race_chicken_motions");
    auto model = MakeFigure(address, ChickenAppearance(address), motions);
    // The controller has to exist before the runner component, which stores a pointer to it.
    auto& controller = model->AddComponent<game::RaceChickenAnimatorController>();
    model->AddComponent<game::RaceChicken>().animatorCtrler = &controller;
    return MakeShared<Template>(std::move(model));
}

// For scenes that assemble their own runners.
Shared<Content> MakeChickenMesh(const std::string& address, const Type*) {
    // Makes a separate copy instead of handing out the figure's own mesh.
    return MakeShared<Mesh>(*FigureMesh(ChickenAppearance(address), FigureDetail::CloseUp));
}

// "ic_ch00301" is chicken 3.
Shared<Content> MakeChickenPortrait(const std::string& address, const Type*) {
    // Skips the five characters of "ic_ch". The remaining 00301 is read as 301, and the integer
    // division drops the last two digits.
    return MakePortrait(ChickenWithId(std::atoi(address.c_str() + 5) / 100), PortraitKind::Avatar);
}

Shared<Content> MakeWinnerEffect(const std::string& address, const Type*) {
    auto root = MakeTemplateRoot(address);
    // The effects take the color of the winner's cloth, found through the number in the address.
    Color color = ChickenWithId(sprites::NumberIn(address)).cloth;
    for (auto style : {EffectStyle::Summon, EffectStyle::Sparkle})
        root->Add(MakeEffect("effect", {style, color, 0.8f})).GetTransform().SetLocalPosition({0, 1.25f, 0});
    return MakeShared<Template>(std::move(root));
}

Shared<Content> MakeRaceMedal(const std::string& address, const Type*) {
    // One row per rank, from first to fourth, each running from the lightest tone to the darkest.
    constexpr sprites::Tone metals[] = {{Color::Hex(0xFFF4B8), Color::Hex(0xFFCE44), Color::Hex(0xD8861C)},
                                        {Color::Hex(0xFFFFFF), Color::Hex(0xD4DEF2), Color::Hex(0x8492B8)},
                                        {Color::Hex(0xFFDCB8), Color::Hex(0xE89C60), Color::Hex(0xA85A2C)},
                                        {Color::Hex(0xC4D0EC), Color::Hex(0x8C9CC4), Color::Hex(0x5C6A94)}};
    // The rank also selects the row, so a number outside 1 to 4 is moved to the nearest end: 7
    // gets the medal of rank 4.
    int rank = std::clamp(sprites::NumberIn(address), 1, 4);
    return sprites::Painted({128, 128}, [rank, metal = metals[rank - 1]](const sprites::Brush& brush) {
        brush.Disc(brush.Square(0.98f), metal.main, metal.dark, brush.Side() * 0.035f, metal.dark);
        // Drawn over the larger disc, whose edge stays visible as a rim. The sizes are fractions
        // of the brush's square, so the medal scales with the image.
        brush.Disc(brush.Square(0.78f), metal.light, metal.main, brush.Side() * 0.025f, metal.light);
        brush.Text(std::to_string(rank), brush.Square(0.58f), Color::Hex(0x4A3420), Color::Hex(0x2C2438));
    });
}

// Runs during static initialization. The && stops at the first registration that returns false.
// "chicken_*" is registered twice, as a template and as a mesh, so the requested type decides
// which one is made.
[[maybe_unused]] const bool raceChickensAdded = AddPlaceholders(Template::rtContent, "chicken_*", MakeChickenTemplate) &&
                                                AddPlaceholders(Mesh::rtContent, "chicken_*", MakeChickenMesh) &&
                                                AddPlaceholders(Sprite::rtContent, "ic_ch0*01", MakeChickenPortrait) &&
                                                AddPlaceholders(Template::rtContent, "win_effects_*", MakeWinnerEffect) &&
                                                AddPlaceholders(Sprite::rtContent, "race_medal_*", MakeRaceMedal);

}  // namespace
}  // namespace rt::models
