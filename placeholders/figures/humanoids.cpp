// Heroes, soldiers, skeletons and imps.
#include "placeholders/figures/figure_parts.h"

namespace rt::models {
namespace {

using game::EJob;
using namespace paint;

Rgb TrimOf(const Appearance& appearance) { return appearance.ornaments > 0 ? gold : steel; }

// Builds one eye from overlapping spots, whose fifth value is the layer: ink at 0, white at 1,
// iris at 2 and 3, pupil at 4. AddSpot lifts higher layers further off the skin. The eye goes on
// the Eyes joint so that it can be posed apart from the head, while the blush and the brow stay on
// the head.
void AddDetailedEye(const MeshBuilder& side, const Appearance& appearance) {
    Rgb iris = ToRgb(appearance.cloth), skin = ToRgb(appearance.skin);
    MeshBuilder eye = side.On(Eyes).Glow({});
    AddSpot(side.Glow(skin, .55f).Paint(skin, Lerp(skin, Hex(0xFF8C88), .7f)), {40, -29, 13, 8});
    AddSpot(eye.Glow(ink), {26, -9.5f, 13, 13.5f, 0, 1});
    AddSpot(eye.Glow(white), {26, -13, 12, 12.5f, 1});
    AddSpot(eye.Paint(iris * .35f, iris * .7f), {24.5f, -12, 9.3f, 13, 2});
    AddSpot(eye.Paint(iris * .8f, Lerp(iris, white, .6f)), {24.5f, -18.5f, 6.5f, 5, 3});
    AddSpot(eye.Glow(ink), {24.5f, -10.5f, 4, 6.2f, 4});
    AddSpot(eye.Glow(ink), {28, 2.5f, 14, 2.2f, 4, .5f, 5.5f});
    // Relies on the order of EJob, as do the tests for robes and plate in Outfit.
    bool fierce = appearance.job < EJob::Ranged || appearance.body == FigureBody::Imp;
    // A slant of 2.5 with a bow of 1.5 puts the brow's outer end at 13 + 2.5 - 1.5 = 14 degrees
    // and its inner end at 13 - 2.5 - 1.5 = 9, which reads as a frown.
    AddSpot(side.Glow(ToRgb(appearance.hair) * .55f), {26, 13, 9, appearance.beard ? 2.6f : 1.2f, 0, fierce ? 2.5f : -.5f, 1.5f});
}

// Below detail 2 a face is a ball with two plain ink eyes, without mouth, blush or brows.
void AddFace(const MeshBuilder& head, const Appearance& appearance) {
    head.Glow(ToRgb(appearance.skin), .55f).Ball(headCenter, headRadii, 9);
    if (head.detail < 2) {
        Mirrored(head, [](MeshBuilder side, bool) { AddSpot(side.On(Eyes).Glow(ink), {25, -10, 8, 13}); });
        return;
    }
    Mirrored(head, [&](MeshBuilder side, bool) { AddDetailedEye(side, appearance); });
    // The glints are not mirrored: the irises are centred 24.5 degrees to either side, and both
    // glints sit 3 degrees to the same side of them, as from one light.
    for (float yaw : {-27.5f, 21.5f}) AddSpot(head.On(Eyes).Glow(white), {yaw, -6, 3, 3.4f, 6});
    bool smiles =
        appearance.hairdo == Hairdo::Ponytail || appearance.hairdo == Hairdo::Pigtails || appearance.hairdo == Hairdo::Long;
    // The negative bow lifts the corners of the mouth from -35 to -32.4 degrees; a smile just
    // opens it wider.
    AddSpot(head.Glow(Hex(0xB8474F)), {0, -35, 6, smiles ? 2.8f : 1, 0, 0, -2.6f});
}

void AddSkull(const MeshBuilder& head, const Appearance& appearance) {
    MeshBuilder bone = head.Glow(ToRgb(appearance.skin), .35f);
    bone.Ball(headCenter, headRadii, 9);
    Mirrored(head, [](MeshBuilder side, bool) {
        AddSpot(side.Glow(ink), {26, -10, 16, 16, 1, 3});
        AddSpot(side.Glow({}).Paint(Hex(0x38D8C0), white), {24, -11, 5.5f, 6.5f, 3});
        for (float yaw : {4, 12, 20}) AddSpot(side.Glow(ink), {yaw, -46 + yaw * .1f, 1.3f, 6, 1});
    });
    AddSpot(head.Glow(ink), {0, -29, 4, 5, 1});
}

void AddHairdo(const MeshBuilder& hair, const Appearance& appearance) {
    bool covered = appearance.headgear == Headgear::Helmet || appearance.headgear == Headgear::Cap ||
                   appearance.headgear == Headgear::WizardHat;
    switch (appearance.hairdo) {
        case Hairdo::Spikes:
            // Spikes 0 to 3 stand high on the head at pitch 58, and 4 to 8 run around the back
            // from yaw 100 to 260 at pitch 8. Under a covering hat the loop starts at 4, or the
            // high ones would stick through it.
            for (int i = covered ? 4 : 0; i < 9; ++i) {
                float yaw = i < 4 ? 35 + 97 * float(i) : 100 + 40 * float(i - 4), pitch = i < 4 ? 58 : 8;
                hair.Tube(OnHead(yaw, pitch + 12, .85f), OnHead(yaw, pitch + 4, 1.3f),
                          OnHead(yaw, pitch - 8, 1.52f) + Vector3(0, .08f, -.12f), {.26f, .15f, 0});
            }
            break;
        // Ponytail and pigtails hang on the Tail joint, so they can swing apart from the head. The
        // other styles move rigidly with it.
        case Hairdo::Ponytail:
            hair.On(Tail).Tube({0, 2.2f, -.4f}, {.45f, 2.7f, -1.25f}, {.5f, 1.05f, -.8f}, {.1f, .27f, .22f, 0}, {1, 0, 0});
            break;
        case Hairdo::Pigtails:
            Mirrored(hair.On(Tail), [](MeshBuilder side, bool) {
                side.Tube({.48f, 2.15f, -.2f}, {1.15f, 2.3f, -.35f}, {.85f, .9f, -.3f}, {.09f, .23f, .19f, 0});
            });
            break;
        case Hairdo::Long:
            for (float x : {-.4f, 0.f, .4f})
                hair.Tube({x * .8f, 2, -.3f}, {x * 1.4f, 1.4f, -.5f}, {x * 1.5f, .7f, -.45f}, {.28f, .32f, .25f, 0}, {0, 0, 1},
                          .7f);
            break;
        case Hairdo::Bob:
            Mirrored(hair, [](MeshBuilder side, bool) {
                side.Tube({.35f, 2.05f, -.2f}, {.72f, 1.6f, -.25f}, {.5f, 1.2f, -.1f}, {.2f, .26f, 0});
            });
    }
}

void AddHair(const MeshBuilder& head, const Appearance& appearance) {
    Rgb color = ToRgb(appearance.hair), dark = color * Rgb(.78f, .7f, .8f);
    MeshBuilder glossy = head.With(&MeshBuilder::shine, .22f), hair = glossy.Paint(color, Lerp(dark, color, .4f));
    // The transforms apply from right to left: the unit ball is tilted first and then stretched to
    // the head's shape, so the tilted cap still follows the skull.
    MeshBuilder cap = glossy.Paint(dark, color).At(Move(headCenter) * Scale(headRadii * 1.12f) * Pitch(-48));
    cap.Ball({}, {1, 1, 1}, 9, -18);
    // Closes the cap from below. A unit ball cut at -18 degrees has its rim at radius cos 18 = .95
    // and height -sin 18 = -.31, which is where this disc ends.
    cap.Paint(dark * .8f).Lathe({{0, -.3f}, {.95f, -.31f}}, head.Count(9));
    // Bends a lock from near the crown over a raised midpoint to its tip. Longer locks stand out
    // further: a tip at 2 degrees puts the midpoint at a factor of 1.40, one at -46 at 1.53.
    auto lock = [](const MeshBuilder& builder, float yaw, float tipYaw, float tip) {
        builder.Tube(OnHead(yaw * .6f, 66, 1.02f), OnHead(yaw, (66 + tip) / 2, 1.22f + (66 - tip) * .0028f),
                     OnHead(tipYaw, tip, 1.08f), {.1f, .17f, 0}, Outward(yaw, 30), .45f);
    };
    // Comes to -7, 0 or 7 degrees by hairdo, so the fringe leans to one side, hangs straight or
    // leans to the other.
    float sweep = float(int(appearance.hairdo) % 3 * 7 - 7);
    for (float yaw : {-44, -22, 0, 22, 44}) lock(hair, yaw, yaw * 1.12f + sweep, yaw != 0 ? 12 - std::abs(yaw) * .1f : 2);
    Mirrored(hair, [&](MeshBuilder side, bool) { lock(side, 72, 62, appearance.hairdo == Hairdo::Spikes ? -18 : -46); });
    // The longer styles would poke through a hood, and bodies other than heroes make do with the
    // cap and the locks above.
    if (appearance.body == FigureBody::Hero && appearance.headgear != Headgear::Hood) AddHairdo(hair, appearance);
    if (!appearance.beard) return;
    Mirrored(hair, [](MeshBuilder side, bool) {
        side.Tube(OnHead(2, -29, 1.04f), OnHead(18, -29, 1.16f), OnHead(36, -38, 1.14f), {.04f, .075f, 0});
        for (float yaw : {12, 36, 58})
            side.Tube(OnHead(yaw, -44 + yaw * .25f, .9f), OnHead(yaw, -52 + yaw * .2f, 1.25f),
                      {yaw * .005f, 1.0f + yaw * .004f, .52f - yaw * .003f}, {.13f, .16f, 0});
    });
}

// Caps the detail at 2, so that flowers a fraction of the head's size don't take the vertices of a
// large part.
void AddBlossom(const MeshBuilder& at, Rgb petals, float size) {
    MeshBuilder flower = at.At(Scale(size)).With(&MeshBuilder::detail, std::min(at.detail, 2.f));
    for (int i = 0; i < 5; ++i) flower.Glow(petals, .5f).At(Roll(72 * float(i))).Ball({0, .6f, 0}, {.42f, .5f, .2f}, 4);
    flower.Glow(gold, .6f).Ball({0, 0, .12f}, .3f, 4);
}

void AddHeadgear(const MeshBuilder& head, const Appearance& appearance) {
    Rgb cloth = ToRgb(appearance.cloth), trim = TrimOf(appearance);
    // Headgear shares a frame at the centre of the head, tilted by 20 degrees. A value without a
    // case below adds nothing.
    MeshBuilder hat = head.At(Move(headCenter) * Pitch(-20));
    int round = hat.Count(9);
    switch (appearance.headgear) {
        case Headgear::Flowers:
            for (float yaw : {-38, 0, 38}) AddBlossom(hat.At(Yaw(yaw) * Move({0, .58f, .56f}) * Pitch(-25)), ivory, .17f);
            // The flowers sit on the hat that the next case draws.
            [[fallthrough]];
        case Headgear::WizardHat:
            hat.Paint(cloth * .7f, cloth).Lathe({{0, .34f}, {.98f, .27f}, {.5f, .48f}}, round);
            hat.Paint(cloth).Tube({0, .42f, 0}, {0, 1.4f, 0}, {.5f, 1.3f, -.3f}, {.54f, .3f, .14f, 0});
            hat.Metal(trim).Lathe({{.57f, .44f}, {.47f, .62f}});
            break;
        case Headgear::Helmet:
            hat.Metal(steel).Ball({0, .14f, 0}, {.7f, .6f, .69f}, 9, 0);
            // The band's upper edge lies on the dome: at height .28 the dome's radius is .7 *
            // sqrt(1 - (.14 / .6)^2) = .68. A change to the dome has to be carried over here.
            hat.Metal(trim).Lathe({{.6f, .08f}, {.75f, .08f}, {.68f, .28f}}, round);
            hat.Paint(cloth, Lerp(cloth, white, .25f))
                .Tube({0, .65f, .2f}, {0, 1.35f, -.2f}, {0, .5f, -.95f}, {.08f, .24f, .2f, 0}, {1, 0, 0}, .7f);
            break;
        case Headgear::KettleHat:
            hat.Paint(cloth).Ball({0, .14f, 0}, {.7f, .6f, .69f}, 9, 0);
            hat.Metal(Hex(0x76809E)).Lathe({{.6f, .08f}, {.84f, .08f}, {.68f, .28f}}, round);
            hat.Metal(steel).Lathe({{.12f, .7f}, {0, 1}}, 4);
            break;
        case Headgear::Cap:
            hat.Paint(cloth)
                .At(Roll(-10) * Scale({.92f, 1, 1.1f}))
                .Lathe({{0, .3f}, {.76f, .28f}, {.58f, .46f}, {.36f, .76f}, {0, .95f}});
            hat.Paint(ivory, trim)
                .Tube({-.45f, .45f, .15f}, {-.65f, .95f, 0}, {-.55f, 1.2f, -.5f}, {.03f, .14f, 0}, {1, 0, .6f}, .3f);
            break;
        case Headgear::Halo:
            hat.Glow(Hex(0xFFE58A)).Lathe({{.36f, .9f}, {.43f, .85f}, {.5f, .9f}, {.43f, .95f}, {.36f, .9f}}, round);
            break;
        case Headgear::Crown: {
            // The move applies before the tilts, so the crown slides over the skull around the
            // head's centre instead of leaning in place.
            MeshBuilder crown = hat.Metal(gold).At(Roll(12) * Pitch(14) * Move({0, .58f, 0}));
            crown.Lathe({{.27f, 0}, {.31f, .16f}});
            crown.Paint(crimson).Ball({0, .12f, 0}, {.26f, .17f, .26f}, 5, 0);
            for (int i = 0; i < 5; ++i)
                crown.At(Around(90 + 72 * float(i), .25f)).Lathe({{.07f, .05f}, {.1f, .17f}, {0, .4f}}, 4);
            break;
        }
        case Headgear::Hood:
            hat.Paint(cloth).At(Pitch(-34)).Ball({0, .04f, 0}, {.8f, .76f, .8f}, 9, -8);
            hat.Paint(cloth).Tube({0, .35f, -.3f}, {0, .75f, -.75f}, {0, .3f, -1.15f}, {.36f, .2f, 0}, {1, 0, 0});
            break;
        case Headgear::Headband: hat.Paint(cloth).Lathe({{.66f, .13f}, {.76f, .17f}, {.7f, .35f}, {.6f, .38f}}, round);
    }
}

// Uses one outline twice, at full size in trim and at .8 in cloth, which leaves a rim of trim
// around the cloth.
void AddShield(const MeshBuilder& hand, Rgb cloth, Rgb trim) {
    MeshBuilder shield = hand.At(Move({-.05f, 0, 0}) * Yaw(-28) * Scale({1, 1, -1}) * Move({0, 0, -.12f}));
    std::vector<Vector2> heater{{0, -.66f}, {.38f, -.3f}, {.46f, .4f}, {0, .54f}, {-.46f, .4f}, {-.38f, -.3f}};
    shield.Metal(trim).Pillow(heater, .08f);
    shield.Paint(cloth).At(Move({0, 0, -.05f}) * Scale(.8f)).Pillow(heater, .14f);
    shield.Glow(ivory, .4f).At(Vector3(0, 0, -.15f)).Pillow({{0, -.26f}, {.16f, 0}, {0, .26f}, {-.16f, 0}}, .06f);
}

void AddAxe(const MeshBuilder& hand, Rgb trim) {
    hand.Paint(wood).Rod({0, -.4f, 0}, {0, 1.55f, 0}, .06f);
    // The outline begins and ends at x = 0, so the mirrored halves meet on the shaft as a double
    // blade.
    Mirrored(hand, [](MeshBuilder side, bool) {
        side.Metal(steel).Pillow({{0, 1.05f}, {.42f, .75f}, {.6f, 1}, {.6f, 1.35f}, {.42f, 1.6f}, {0, 1.3f}}, .08f);
    });
    hand.Metal(trim).Ball({0, 1.18f, 0}, .14f, 4);
}

// The first match picks the weapon, so the job goes before the body: a ranged soldier holds a bow
// and a magic one a staff, and soldiers of the remaining jobs get the spear. The shield is decided
// separately, so a tank carries it beside a spear, axe or sword.
void AddWeapons(const MeshBuilder& builder, const Appearance& appearance) {
    Rgb cloth = ToRgb(appearance.cloth), trim = TrimOf(appearance),
        blade = appearance.ornaments > 2 ? Lerp(cloth, white, .55f) : steel;
    // Weapons are modelled upright with the grip at the origin. This frame puts the grip at the
    // hand's pivot and turns the weapon by a quarter, so it follows the hand joint.
    MeshBuilder right = builder.On(RightHand).At(Move(JointPivot(appearance, RightHand)) * Pitch(90));
    MeshBuilder left = builder.On(LeftHand).At(Move(JointPivot(appearance, LeftHand)) * Pitch(90));
    if (appearance.job == EJob::Ranged) {
        AddBow(left.At(Move({-.1f, 0, 0}) * Roll(8) * Yaw(128)), appearance.ornaments > 1 ? trim : wood);
        builder.On(Chest).Paint(leather).Tube({-.2f, .75f, -.36f}, {0, 1, -.36f}, {.42f, 1.35f, -.36f}, {0, .13f, .13f, 0});
    } else if (appearance.job >= EJob::Magic) {
        bool heals = appearance.job == EJob::Support && appearance.body == FigureBody::Hero;
        AddStaff(right, heals ? ivory : wood, trim, heals ? Hex(0x58E0A0) : cloth);
    } else if (appearance.body == FigureBody::Soldier) {
        right.Paint(wood).Rod({0, -.6f, 0}, {0, 1.5f, 0}, .045f);
        right.Metal(steel).Lathe({{0, 1.4f}, {.13f, 1.58f}, {0, 2}}, 4);
    } else if (appearance.axe) {
        AddAxe(right.At(Roll(-4) * Scale(.9f)), trim);
    } else {
        bool tank = appearance.job == EJob::Tank;
        AddSword(right, tank ? 1.15f : 1.8f, tank ? .12f : .16f, blade, trim);
    }
    if (appearance.job == EJob::Tank) AddShield(left, cloth, trim);
}

// The choices that torso, limbs and ornaments have to agree on, derived once from the appearance.
struct Outfit {
    explicit Outfit(const Appearance& appearance)
        : hero(appearance.body == FigureBody::Hero),
          robe(appearance.job >= EJob::Magic),
          plate(hero && appearance.job <= EJob::Melee),
          healer(hero && appearance.job == EJob::Support),
          cloth(ToRgb(appearance.cloth)),
          coat(healer ? ivory : cloth),
          trim(TrimOf(appearance)) {}
    // Members are initialized in the order of declaration: hero has to come before plate and
    // healer, and healer and cloth before coat, which read them.
    bool hero, robe, plate, healer;
    Rgb cloth, coat, trim;
};

void AddTorso(const MeshBuilder& builder, const Appearance& appearance, const Outfit& outfit) {
    // The chest builder inherits the flattened depth. The chest starts at .78, below the top of
    // the hips at .85, and this overlap covers the seam when the two joints turn apart.
    MeshBuilder hips = builder.At(Scale({1, 1, .86f})), chest = hips.On(Chest);
    // A robe reaches lower and flares wider. Its middle ring lies at height (.2 + .85) / 2 = .525
    // with radius .52 * .8 = .416.
    float hem = outfit.robe ? .2f : .46f, width = outfit.robe ? .52f : .44f;
    hips.Paint(outfit.coat).Lathe({{0, hem}, {width, hem}, {width * .8f, (hem + .85f) / 2}, {.27f, .85f}});
    if (appearance.body == FigureBody::Skeleton) {
        // A dark core, with three rings standing out from radius .2 to .31 as ribs.
        chest.Paint(ink * 1.5f).Lathe({{.2f, .78f}, {.2f, 1.36f}});
        for (float y : {.92f, 1.06f, 1.2f})
            chest.Paint(ToRgb(appearance.skin)).Lathe({{.2f, y - .05f}, {.31f, y}, {.2f, y + .05f}});
    } else {
        (outfit.plate ? chest.Metal(steel) : chest.Paint(outfit.coat))
            .Lathe({{.26f, .78f}, {.34f, 1.06f}, {.28f, 1.26f}, {.1f, 1.38f}});
    }
    // Small figures other than heroes go without hem, belt and collar; heroes keep them at low
    // detail and lose just the gold buckle.
    if (!outfit.hero && builder.detail < 2) return;
    hips.Paint(outfit.healer ? outfit.cloth : outfit.trim).Lathe({{width + .02f, hem - .02f}, {width - .025f, hem + .09f}});
    hips.Paint(leather).Lathe({{.33f, .74f}, {.31f, .87f}});
    chest.Paint(outfit.plate || outfit.healer ? outfit.cloth : ivory).Lathe({{.2f, 1.14f}, {.36f, 1.26f}, {.25f, 1.4f}});
    if (builder.detail >= 2) builder.Metal(gold).Ball({0, .8f, .28f}, {.09f, .08f, .04f});
}

void AddLimbs(const MeshBuilder& side, bool left, const Appearance& appearance, const Outfit& outfit) {
    // The shapes below are written for one side, at positive x. Mirrored supplies the other, and
    // "left" merely selects the joints.
    MeshBuilder leg = side.On(left ? LeftLeg : RightLeg), arm = side.On(left ? LeftArm : RightArm);
    Rgb skin = ToRgb(appearance.skin), boot = leather * 1.2f;
    bool bony = appearance.body == FigureBody::Skeleton;
    leg.Paint(bony ? skin : ink * 1.5f).Rod({.16f, .15f, 0}, {.15f, .6f, 0}, bony ? .07f : .115f);
    leg.Paint(boot).Ball({.17f, .05f, .07f}, {.15f, .15f, .22f}, 5, -20);
    if (outfit.hero)
        (outfit.plate ? leg.Metal(steel) : leg.Paint(boot))
            .At(Vector3(.16f, 0, 0))
            .Lathe({{.12f, .1f}, {.16f, .36f}}, side.Count(5));
    float sleeve = bony ? .065f : .11f;
    arm.Paint(bony ? skin : outfit.coat)
        .Tube({.25f, 1.24f, 0}, {.42f, 1.05f, 0}, {.49f, .8f, 0}, {sleeve, sleeve, outfit.robe ? .17f : sleeve});
    // The right hand's pivot serves both sides because the builder mirrors it. The ball belongs to
    // the arm, so a weapon on the hand joint can turn in the grip without it.
    arm.Glow(skin, .4f).Ball(JointPivot(appearance, RightHand), .125f, 4);
    if (appearance.ornaments >= 2 && !outfit.robe)
        arm.Metal(outfit.trim).At(Move({.36f, 1.16f, 0}) * Roll(-32)).Ball({}, {.22f, .18f, .21f}, 6, -15);
}

// Ornaments add up: a cape from 1, a chest gem from 2 (with shoulder plates from AddLimbs unless
// robed) and wings of light from 3. An imp has its own wings at any count.
void AddOrnaments(const MeshBuilder& builder, const Appearance& appearance, const Outfit& outfit) {
    MeshBuilder chest = builder.On(Chest);
    // A crimson cape would blend into red cloth, so plate wearers in red get a darker shade of
    // their own colour instead.
    bool wearsRed = outfit.cloth.x > outfit.cloth.z * 1.5f;
    if (appearance.ornaments >= 1)
        builder.On(Cape)
            .Paint(outfit.plate && !wearsRed ? crimson : outfit.cloth * .72f)
            .Tube({0, 1.32f, -.16f}, {0, .9f, -.42f}, {0, .25f, -.5f}, {.28f, .48f, .62f}, {0, 0, 1}, .2f);
    if (appearance.ornaments >= 2)
        chest.Glow(gold, .6f).At(Vector3(0, 1.06f, .3f)).Pillow({{0, -.11f}, {.09f, 0}, {0, .11f}, {-.09f, 0}}, .06f);
    Mirrored(chest, [&](MeshBuilder side, bool) {
        if (appearance.body == FigureBody::Imp)
            side.Paint(ink * 2)
                .At(Move({.1f, 1.05f, -.3f}) * Yaw(25))
                .Pillow({{0, 0}, {.5f, -.15f}, {.95f, .05f}, {.75f, .7f}}, .05f);
        // The ornament test is part of the loop condition, so a side gets four feathers or none.
        // Their tips fan downwards from (1.55, 2.05) for the first to (1.16, .79) for the last.
        for (float i = 0; i < 4 && appearance.ornaments >= 3; ++i)
            side.Glow({}, .6f)
                .Paint(Hex(0xFFE2A8), white)
                .Tube({.12f, 1.1f, -.35f}, {.7f, 1.5f - i * .17f, -.55f}, {1.55f - i * .13f, 2.05f - i * .42f, -.65f},
                      {.05f, .2f, 0}, {0, 0, 1}, .25f);
    });
}

}  // namespace

// Lays a flat patch on the curved head: a centre point followed by a rim, with width and height in
// degrees of yaw and pitch, so that it bends with the face.
void AddSpot(const MeshBuilder& builder, const FaceSpot& spot) {
    // Layer 0 floats at 1.005 and layer 4 at 1.041. Overlapping spots need different layers, or
    // they would lie at the same depth and flicker.
    float out = 1.005f + .009f * float(spot.layer);
    std::vector<Vector3> points{OnHead(spot.yaw, spot.pitch, out)};
    for (int i = 0, n = builder.Count(6); i < n; ++i) {
        Vector3 p = Around(360 * float(i) / float(n));
        // The slant tilts the spot in proportion to x; the bow lowers both ends by the square of
        // x, or raises them when it is negative.
        float pitch = spot.pitch + p.z * spot.height + p.x * spot.slant - p.x * p.x * spot.bow;
        points.push_back(OnHead(spot.yaw + p.x * spot.width, pitch, out));
    }
    builder.Fan(points, Outward(spot.yaw, spot.pitch));
}

void AddSword(const MeshBuilder& builder, float length, float width, Rgb blade, Rgb trim) {
    builder.Paint(leather).Rod({0, -.22f, 0}, {0, .15f, 0}, .05f);
    if (builder.detail >= 2) builder.Metal(trim).Ball({0, -.25f, 0}, .085f, 4);
    builder.Metal(trim).Pillow({{0, .08f}, {width + .15f, .24f}, {0, .3f}, {-width - .15f, .24f}}, .1f);
    MeshBuilder edge = builder.Glow({}, .3f).Paint(blade, white).At(Scale({1, 1, .55f}));
    // Four sides squeezed in depth give a flat blade. It widens from .8 of the width at the guard
    // to the full width at .85 of the length, so a sword of 1.8 starts its point at 1.53.
    edge.With(&MeshBuilder::facets, builder.detail >= 2).Lathe({{width * .8f, .2f}, {width, length * .85f}, {0, length}}, 4);
}

void AddBow(const MeshBuilder& builder, Rgb limbs) {
    builder.Paint(limbs).Tube({0, -.85f, .32f}, {0, 0, -.36f}, {0, .85f, .32f}, {.02f, .07f, .06f, .07f, .02f}, {1, 0, 0});
    // The string ends just inside the tips of the limbs, at .82 against .85, so it doesn't stick
    // out past them.
    builder.Glow(ivory).Rod({0, -.82f, .3f}, {0, .82f, .3f}, .012f);
}

void AddStaff(const MeshBuilder& builder, Rgb shaft, Rgb trim, Rgb crystal) {
    builder.Paint(shaft).Rod({0, -.7f, 0}, {0, 1.2f, 0}, .05f);
    // The profile returns to its first point and so forms a closed ring, which is then turned
    // upright. Its inner radius of .24 leaves room for the crystal of .15 at the same height,
    // 1.45.
    builder.Metal(trim).At(Move({0, 1.45f, 0}) * Pitch(90)).Lathe({{.24f, 0}, {.3f, -.05f}, {.35f, 0}, {.3f, .05f}, {.24f, 0}});
    builder.Glow({}).Paint(crystal, white).Facets().Lathe({{0, 1.22f}, {.15f, 1.45f}, {0, 1.72f}}, 4);
}

void AddHumanoidHead(const MeshBuilder& builder, const Appearance& appearance) {
    MeshBuilder head = builder.On(Head);
    if (appearance.body == FigureBody::Skeleton) AddSkull(head, appearance);
    else AddFace(head, appearance);
    // Heroes have full hair at any detail, soldiers and imps from detail 2. The rest, including
    // skeletons, get a plain skullcap slightly larger than the head.
    if (appearance.body == FigureBody::Hero || (appearance.body != FigureBody::Skeleton && head.detail >= 2))
        AddHair(head, appearance);
    else
        head.Paint(ToRgb(appearance.hair))
            .At(Move(headCenter) * Scale(headRadii * 1.07f) * Pitch(-62))
            .Ball({}, {1, 1, 1}, 7, -5);
    if (appearance.body == FigureBody::Imp)
        Mirrored(head, [](MeshBuilder side, bool) {
            side.Paint(ivory * .7f, ivory).Tube(OnHead(45, 42), OnHead(60, 42, 1.7f), OnHead(50, 62, 1.9f), {.15f, .11f, 0});
        });
    AddHeadgear(head, appearance);
}

// Skirt, belt and buckle stay on the joint that the builder comes with, so it should arrive set to
// Hips; the other parts choose their own joints.
void AddHumanoid(const MeshBuilder& builder, const Appearance& appearance) {
    Outfit outfit(appearance);
    AddTorso(builder, appearance, outfit);
    Mirrored(builder, [&](MeshBuilder side, bool left) { AddLimbs(side, left, appearance, outfit); });
    AddOrnaments(builder, appearance, outfit);
    AddHumanoidHead(builder, appearance);
    AddWeapons(builder, appearance);
}

}  // namespace rt::models
