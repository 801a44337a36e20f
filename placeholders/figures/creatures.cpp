// Beasts, monsters, machines and chickens. Each wears something in its cloth color, which shows its camp in battle.
#include "placeholders/figures/figure_parts.h"

namespace rt::models {
namespace {

using namespace paint;

// The white glint is placed relative to the ink oval and scales with it, so it keeps its place in
// the eye at other sizes. For size 1.2 at yaw 38 and pitch 6, it lands at yaw 35.6 and pitch 12.
// Mirroring brings both glints toward the middle of the face.
void AddBeadEyes(const MeshBuilder& head, float yaw, float pitch, float size = 1) {
    Mirrored(head, [&](MeshBuilder side, bool) {
        AddSpot(side.Glow(ink), {yaw, pitch, 9 * size, 12 * size, 1});
        AddSpot(side.Glow(white), {yaw - 2 * size, pitch + 5 * size, 3 * size, 4 * size, 3});
    });
}

// Three stacked ovals: a slanted ink rim on layer 1, the iris on layer 3 and a narrow pupil on
// layer 5. The layers must rise in this order, or the rim would cover the iris. The pupil sits 3
// degrees nearer the middle, which turns the gaze forward.
void AddFierceEyes(const MeshBuilder& head, Rgb iris, float pitch) {
    Mirrored(head, [&](MeshBuilder side, bool) {
        AddSpot(side.Glow(ink), {30, pitch + 2, 17, 12, 1, 6});
        AddSpot(side.Glow({}).Paint(iris, white), {30, pitch, 12.5f, 8, 3, 4.5f});
        AddSpot(side.Glow(ink), {27, pitch, 3.5f, 7, 5});
    });
}

void AddQuadrupedBody(const MeshBuilder& builder, const Appearance& appearance, Rgb feet) {
    Rgb hide = ToRgb(appearance.skin);
    builder.Glow({}, .15f).Paint(hide).Ball({0, .8f, -.08f}, {.42f, .4f, .72f}, 7);
    builder.Paint(ToRgb(appearance.cloth)).Ball({0, .8f, -.14f}, {.47f, .46f, .4f}, 7, -5);
    Mirrored(builder, [&](MeshBuilder side, bool left) {
        for (auto joint : {RightArm, RightLeg}) {
            // The pivot comes from the rig, so a leg swings about its own top. The tube runs on
            // past it to a point inside the barrel, for a front leg from (.24, .7, .35) to (.18,
            // .95, .35), which keeps a swinging leg joined to the body.
            Vector3 top = JointPivot(appearance, joint), foot{top.x, .08f, top.z};
            // The arm joints drive the front legs. The mirrored pass still works in right-side
            // coordinates, so it changes just the joint; with the right one, both legs of a pair
            // would swing together.
            MeshBuilder leg = side.On(!left ? joint : joint == RightArm ? LeftArm : LeftLeg);
            leg.Paint(hide).Tube(foot, Lerp(foot, top, .5f), top + Vector3(-.06f, .25f, 0), {.11f, .13f, .18f, 0});
            leg.Paint(feet).Ball(foot + Vector3(0, -.04f, .03f), {.14f, .16f, .17f}, 5, -15);
        }
    });
}

void AddWolf(const MeshBuilder& builder, const Appearance& appearance) {
    Rgb hide = ToRgb(appearance.skin), fur = ToRgb(appearance.hair);
    AddQuadrupedBody(builder, appearance, fur);
    // Cape has its quadruped pivot at the root of the tail, (0, .95, -.7), and the rig lifts it
    // with Wind and wags it with Sway.
    builder.On(Cape).Paint(hide, fur).Tube({0, .95f, -.65f}, {0, 1.05f, -1.25f}, {0, 1.6f, -1.3f}, {.08f, .23f, .17f, 0},
                                           {1, 0, 0});
    builder.On(Chest).Paint(fur).Ball({0, .86f, .46f}, {.33f, .34f, .28f}, 6);
    builder.On(Chest)
        .Paint(ToRgb(appearance.cloth))
        .At(Move({0, 1.08f, .48f}) * Pitch(30))
        .Lathe({{.36f, -.1f}, {.44f, 0}, {.32f, .1f}});
    // From here on, coordinates are those of the standard head, which HeadAt shrinks and moves.
    // The snout's center (0, 1.62, .5) thus ends up at about (0, 1.32, 1.05) in the figure.
    MeshBuilder head = HeadAt(builder, {0, 1.5f, .62f}, .86f);
    head.Glow({}, .2f).Paint(hide).Ball(headCenter, headRadii, 8);
    head.Glow({}, .3f).Paint(fur).Ball({0, 1.62f, .5f}, {.27f, .19f, .36f}, 6);
    head.Metal(ink).Ball({0, 1.72f, .84f}, {.1f, .07f, .07f}, 4);
    AddFierceEyes(head, gold, 8);
    Mirrored(head, [&](MeshBuilder side, bool) {
        side.Paint(hide, hide * .6f)
            .Tube(OnHead(70, 48, .8f), OnHead(72, 54, 1.3f), OnHead(75, 58, 1.85f), {.24f, .17f, 0}, {0, 0, 1}, .55f);
        side.Paint(fur).Tube(OnHead(55, -22, .7f), OnHead(75, -24, 1.05f), OnHead(88, -22, 1.42f), {.24f, .16f, 0});
    });
}

void AddUnicorn(const MeshBuilder& builder, const Appearance& appearance) {
    Rgb hide = ToRgb(appearance.skin), mane = ToRgb(appearance.hair), tips = Hex(0xB497EE);
    AddQuadrupedBody(builder, appearance, gold);
    builder.On(Cape).Paint(mane, tips).Tube({0, 1, -.65f}, {0, 1.5f, -1.3f}, {0, .35f, -1.2f}, {.07f, .22f, .17f, 0}, {1, 0, 0});
    // The neck belongs to Chest but ends inside the head, so the head can nod without opening a
    // gap between them.
    builder.On(Chest).Paint(hide).Tube({0, .85f, .3f}, {0, 1.15f, .5f}, {0, 1.5f, .55f}, {.32f, .24f});
    MeshBuilder head = HeadAt(builder, {0, 1.66f, .62f}, .78f);
    head.Glow(hide, .35f).Ball(headCenter, headRadii, 8);
    head.Glow(Lerp(hide, mane, .35f), .35f).Ball({0, 1.58f, .48f}, {.36f, .28f, .38f}, 6);
    head.Metal(gold).Tube(OnHead(0, 42, .9f), OnHead(0, 48, 1.6f), OnHead(0, 52, 2.5f), {.14f, .09f, 0});
    AddBeadEyes(head, 38, 6, 1.2f);
    Mirrored(head, [&](MeshBuilder side, bool) {
        side.Paint(hide).Tube(OnHead(85, 50, .85f), OnHead(88, 54, 1.3f), OnHead(90, 56, 1.65f), {.13f, .13f, 0}, {0, 0, 1}, .6f);
        side.Glow(ink * 2).Ball({.13f, 1.64f, .82f}, .035f, 4);
    });
    // Five locks run over the crown and down the back: their roots lie at pitches 68, 98, 128, 158
    // and 188, where anything above 90 is behind the top. The first falls .4 to the side as a
    // forelock; the others shift by .15 and hang lower step by step.
    for (float i = 0; i < 5; ++i)
        head.Paint(mane, tips)
            .Tube(OnHead(0, 68 + i * 30, .85f), OnHead(0, 76 + i * 30, 1.45f),
                  OnHead(0, 104 + i * 30, 1.5f) + Vector3(i == 0 ? .4f : .15f, -.1f * i, 0), {.22f, .24f, 0}, {1, 0, 0});
}

void AddGolem(const MeshBuilder& builder, const Appearance& appearance) {
    Rgb stone = ToRgb(appearance.skin), light = ToRgb(appearance.hair), cloth = ToRgb(appearance.cloth);
    // Close-up detail 3 is cut to 1.6 here, while battle detail stays at 1, so the rock looks
    // coarser than the smooth parts made with builder.
    MeshBuilder rock = builder.With(&MeshBuilder::detail, builder.detail >= 2 ? 1.6f : 1).Facets(.07f).Paint(stone * .8f, stone);
    rock.On(Chest).Ball({0, 1.12f, 0}, {.66f, .54f, .48f}, 7);
    rock.Ball({0, .62f, 0}, {.42f, .26f, .34f}, 6);
    builder.Paint(cloth).Lathe({{.5f, .36f}, {.44f, .72f}});
    builder.On(Chest).Metal(gold).Ball({0, 1.1f, .4f}, {.21f, .21f, .1f}, 6);
    builder.On(Chest).Glow({}).Paint(light, white).Ball({0, 1.1f, .46f}, {.14f, .14f, .08f}, 5);
    rock.On(Head).Ball({0, 1.76f, .14f}, {.36f, .32f, .33f}, 6);
    builder.On(Head).Paint(stone * .62f).Box({0, 1.82f, .34f}, {.54f, .11f, .26f});
    Mirrored(builder, [&](MeshBuilder side, bool left) {
        // Taking just the placement from side keeps the detail and facets of rock and still
        // mirrors the limb. Used directly, rock would put both halves on the right.
        MeshBuilder limb = rock.With(&MeshBuilder::placement, side.placement), arm = limb.On(left ? LeftArm : RightArm);
        side.On(Head).Glow({}).Paint(light, white).Ball({.14f, 1.75f, .43f}, {.085f, .06f, .05f}, 4);
        limb.On(left ? LeftLeg : RightLeg).Ball({.3f, .26f, .03f}, {.26f, .32f, .3f}, 6);
        arm.Paint(cloth).Ball({.7f, 1.36f, 0}, {.32f, .27f, .32f}, 6);
        arm.Ball({.78f, 1.02f, 0}, {.2f, .28f, .2f}, 5);
        // A ranged golem has a cannon in place of its right fist; the left arm keeps its fist
        // whatever the job.
        bool armed = !left && appearance.job == game::EJob::Ranged;
        if (!armed) arm.Ball({.8f, .62f, 0}, .31f, 6);
        if (!armed) return;
        // Pitch(180) turns the profile downward, so the barrel hangs along the lowered arm from y
        // 1 to .3 and follows its swing. The profile's last point goes back from .7 to .3, which
        // hollows out the muzzle.
        MeshBuilder cannon = side.On(RightArm).At(Move({.8f, 1, 0}) * Pitch(180));
        cannon.Metal(iron).Lathe({{0, 0}, {.27f, .05f}, {.23f, .7f}, {.16f, .7f}, {0, .3f}});
        cannon.Metal(gold).Lathe({{.24f, .58f}, {.3f, .62f}, {.3f, .74f}, {.17f, .74f}});
    });
}

void AddSpark(const MeshBuilder& builder, const Appearance& appearance) {
    Rgb core = ToRgb(appearance.skin), flame = ToRgb(appearance.hair);
    MeshBuilder head = HeadAt(builder, {0, 1.3f, 0}, 1);
    head.Glow(core, .85f).Ball(headCenter, headRadii, 8);
    AddBeadEyes(head, 24, -4, 1.15f);
    AddSpot(head.Glow(crimson), {0, -27, 7, 4, 1, 0, -3});
    MeshBuilder fire = head.Glow({}, .9f).Paint(core, flame);
    fire.Tube(OnHead(0, 90, .4f), OnHead(0, 100, 1.7f), {.2f, 3.15f, -.25f}, {.48f, .3f, 0});
    Mirrored(fire, [](MeshBuilder side, bool) {
        side.Tube(OnHead(100, 35, .6f), OnHead(100, 35, 1.5f), OnHead(100, 58, 1.9f), {.3f, .17f, 0});
    });
    // There are no legs: this flame on Chest narrows to a point above the ground, and the rig
    // makes the figure hover.
    builder.On(Chest)
        .Glow({}, .9f)
        .Paint(core, flame)
        .Tube({0, .95f, 0}, {0, .4f, 0}, {0, .25f, -.45f}, {.36f, .2f, 0}, {1, 0, 0});
    builder.On(Chest).Glow(ToRgb(appearance.cloth), .6f).Lathe({{.36f, .72f}, {.56f, .8f}, {.42f, .92f}});
    Mirrored(builder, [&](MeshBuilder side, bool left) {
        side.On(left ? LeftArm : RightArm).Glow(flame, .9f).Ball({.6f, .62f, 0}, .15f, 4);
    });
}

void AddDragon(const MeshBuilder& builder, const Appearance& appearance) {
    Rgb hide = ToRgb(appearance.skin), crest = ToRgb(appearance.hair), belly = Lerp(crest, ivory, .6f);
    builder.On(Chest).Paint(hide).Ball({0, .85f, 0}, {.52f, .6f, .5f}, 8);
    builder.On(Chest).Paint(belly).Ball({0, .8f, .17f}, {.39f, .48f, .39f}, 7);
    builder.Paint(hide).Tube({0, .55f, -.25f}, {0, .05f, -1.2f}, {.45f, .75f, -1.45f}, {.34f, .2f, .1f, 0}, {1, 0, 0});
    builder.Paint(crest).At(Move({.42f, .68f, -1.43f}) * Roll(-30)).Pillow({{0, -.12f}, {.2f, 0}, {0, .36f}, {-.2f, 0}}, .07f);
    MeshBuilder head = HeadAt(builder, {0, 1.74f, .16f}, .86f);
    head.Paint(hide).Ball(headCenter, headRadii, 8);
    head.Paint(hide).Ball({0, 1.66f, .52f}, {.4f, .22f, .42f}, 7);
    head.Paint(belly).Ball({0, 1.5f, .42f}, {.36f, .14f, .42f}, 6);
    AddFierceEyes(head, gold, 14);
    for (float i = 0; i < 3; ++i)
        head.Paint(crest).Tube(OnHead(0, 65 + i * 38, .85f), OnHead(0, 70 + i * 38, 1.2f), OnHead(0, 82 + i * 38, 1.55f),
                               {.2f, .13f, 0}, {1, 0, 0}, .5f);
    Mirrored(head, [&](MeshBuilder side, bool) {
        side.Paint(ivory * .8f, ivory).Tube(OnHead(70, 48, .85f), OnHead(95, 50, 1.6f), OnHead(135, 52, 2.05f), {.15f, .11f, 0});
        side.Glow(ink).Ball({.14f, 1.78f, .84f}, .04f, 4);
        side.Paint(white).At(Move({.24f, 1.58f, .78f}) * Pitch(180)).Lathe({{.05f, 0}, {0, .15f}}, 4);
    });
    Mirrored(builder, [&](MeshBuilder side, bool left) {
        // The wings take the arm joints, which the rig turns by Wind and Sway for a dragon. At
        // puts the wing's root at the local origin, from which the bone and the membrane are laid
        // out.
        MeshBuilder leg = side.On(left ? LeftLeg : RightLeg),
                    wing = side.On(left ? LeftArm : RightArm).At(Move({.25f, 1.1f, -.35f}) * Yaw(22));
        leg.Paint(hide).Ball({.36f, .38f, 0}, {.22f, .3f, .28f}, 6);
        leg.Paint(hide * .85f).Ball({.38f, .05f, .14f}, {.19f, .15f, .28f}, 5, -15);
        // The small forelegs go on Chest because the arm joints already carry the wings; on those
        // they would flap along.
        side.On(Chest).Paint(hide).Tube({.38f, 1.1f, .15f}, {.58f, .9f, .35f}, {.38f, .92f, .58f}, {.13f, .11f, .09f, 0});
        wing.Paint(hide).Tube({}, {.55f, 1.15f, 0}, {1.45f, .75f, 0}, {.1f, .08f, 0});
        wing.Glow({}, .25f)
            .Paint(ToRgb(appearance.cloth))
            .Pillow({{0, 0}, {.4f, -.2f}, {.62f, .08f}, {.95f, -.02f}, {1.05f, .36f}, {1.42f, .74f}, {.8f, .82f}, {.35f, .56f}},
                    .05f);
    });
}

void AddOgre(const MeshBuilder& builder, const Appearance& appearance) {
    Rgb hide = ToRgb(appearance.skin), fire = Hex(0xFFD24A);
    builder.On(Chest).Paint(hide).Ball({0, 1.03f, 0}, {.56f, .5f, .44f}, 8);
    builder.On(Chest).Paint(Lerp(hide, ivory, .5f)).Ball({0, .92f, .17f}, {.38f, .34f, .32f}, 8);
    builder.Paint(ToRgb(appearance.cloth) * .7f).Lathe({{0, .4f}, {.53f, .38f}, {.5f, .6f}, {.44f, .74f}});
    builder.Metal(gold).Ball({0, .64f, .44f}, {.14f, .11f, .06f});
    MeshBuilder head = HeadAt(builder, {0, 1.56f, .2f}, .56f);
    head.Paint(hide).Ball(headCenter, headRadii, 9);
    head.Paint(hide).Ball({0, 1.48f, .16f}, {.56f, .26f, .5f}, 8);
    for (float pitch : {55, 87, 119, 151})
        head.Paint(ToRgb(appearance.hair), fire)
            .Tube(OnHead(0, pitch, .8f), OnHead(0, pitch, 1.4f), OnHead(0, pitch + 25, 1.8f), {.24f, .17f, 0}, {1, 0, 0});
    AddFierceEyes(head, fire, 5);
    Mirrored(head, [](MeshBuilder side, bool) {
        side.Paint(ivory * .75f, ivory).Tube({.4f, 2.05f, 0}, {1.2f, 2.1f, .1f}, {.95f, 2.95f, .2f}, {.21f, .17f, .1f, 0});
        side.Paint(ivory).Tube({.3f, 1.55f, .52f}, {.38f, 1.7f, .66f}, {.36f, 1.9f, .62f}, {.09f, .07f, 0});
    });
    Mirrored(builder, [&](MeshBuilder side, bool left) {
        // The arms are moved out by .22 to clear the wide trunk, while the rig's shoulder pivot
        // stays at x .3. Whatever the hand holds needs the same shift.
        MeshBuilder leg = side.On(left ? LeftLeg : RightLeg), arm = side.On(left ? LeftArm : RightArm).At(Vector3(.22f, 0, 0));
        leg.Paint(hide).Tube({.25f, .6f, 0}, {.32f, .35f, .04f}, {.3f, .05f, 0}, {.2f, .19f, .16f});
        leg.Paint(iron).Ball({.31f, .07f, .07f}, {.22f, .16f, .28f}, 6);
        arm.Paint(hide).Tube({.25f, 1.3f, 0}, {.52f, 1.1f, -.05f}, {.5f, .75f, 0}, {.18f, .18f, .16f});
        arm.Paint(hide).Ball({.5f, .7f, 0}, .22f);
        MeshBuilder plate = arm.At(Move({.3f, 1.28f, 0}) * Roll(-30));
        plate.Metal(iron).Ball({}, {.31f, .24f, .3f}, 7, -15);
        for (float pitch : {-26, 26}) plate.Paint(ivory).At(Pitch(pitch)).Lathe({{.08f, .2f}, {0, .48f}});
    });
    // The offset puts the grip at (.72, .7, 0), the center of the shifted fist. Pitch(90) points
    // the club forward, the direction in which the rig expects a right-hand weapon to be modeled.
    MeshBuilder club = builder.On(RightHand).At(Move(JointPivot(appearance, RightHand) + Vector3(.22f, -.04f, 0)) * Pitch(90));
    club.Paint(wood).Lathe({{0, -.3f}, {.07f, -.28f}, {.09f, .35f}, {.24f, 1.1f}, {.17f, 1.3f}, {0, 1.34f}});
    // The spikes go round the club in steps of 45 degrees, at heights .8 and 1.07 in turn.
    // Transforms apply from right to left: a spike is laid flat, turned about the shaft, then
    // raised. Its base at radius .15 lies within the wood.
    for (int i = 0; i < 8; ++i)
        club.Metal(steel)
            .At(Move({0, i % 2 ? 1.07f : .8f, 0}) * Yaw(45 * float(i)) * Pitch(90))
            .Lathe({{.07f, .15f}, {0, .4f}}, 4);
}

void AddBallista(const MeshBuilder& builder, const Appearance& appearance) {
    builder.Paint(wood).Box({0, .3f, 0}, {1.1f, .25f, 1.7f});
    builder.Paint(ToRgb(appearance.cloth)).Box({0, .55f, 0}, {.6f, .6f, .7f});
    // The stock, with bow and bolt, is on Chest, which the rig slides back and forth as recoil;
    // the frame and wheels are kept off it, so they do not slide along.
    MeshBuilder stock = builder.On(Chest).At(Move({0, 1.2f, 0}) * Pitch(-14));
    stock.Paint(wood).Box({}, {.3f, .2f, 2.2f});
    stock.Paint(ivory).Rod({0, .27f, -.7f}, {0, .27f, 1.25f}, .05f);
    stock.Metal(steel).At(Move({0, .27f, 1.15f}) * Pitch(90)).Lathe({{0, 0}, {.17f, .1f}, {0, .55f}}, 4);
    Mirrored(stock, [&](MeshBuilder side, bool) {
        side.Paint(ToRgb(appearance.cloth), gold)
            .Tube({0, .15f, .8f}, {.9f, .15f, .85f}, {1.35f, .15f, .15f}, {.14f, .11f, .05f}, {0, 1, 0});
        side.Glow(ivory).Rod({1.33f, .15f, .17f}, {0, .25f, -.7f}, .02f);
    });
    for (float x : {-.64f, .64f})
        for (float z : {-.55f, .55f}) {
            // Roll(90) lays the axle along x. The center is as high as the wheel's radius, .36, so
            // the wheel just touches the ground.
            MeshBuilder wheel = builder.At(Move({x, .36f, z}) * Roll(90));
            wheel.Paint(leather).Lathe({{0, -.08f}, {.36f, -.07f}, {.36f, .07f}, {0, .08f}});
            wheel.Metal(gold).Ball({}, .13f, 4);
        }
}

void AddChicken(const MeshBuilder& builder, const Appearance& appearance) {
    Rgb plumes = ToRgb(appearance.skin), cloth = ToRgb(appearance.cloth), comb = Hex(0xF04848), beak = Hex(0xFFB52E);
    builder.Glow({}, .3f).Paint(plumes).Ball({0, .95f, -.08f}, {.66f, .58f, .78f}, 8);
    MeshBuilder head = HeadAt(builder, {0, 1.66f, .3f}, .8f);
    head.Glow(plumes, .3f).Ball(headCenter, headRadii, 8);
    head.Paint(beak).At(Move(OnHead(0, -10, .9f)) * Pitch(95)).Lathe({{.19f, 0}, {0, .42f}}, 4);
    head.Paint(comb).Ball(OnHead(0, -38, 1.08f), {.09f, .17f, .1f}, 4);
    builder.On(Head).Paint(cloth).At(Move({0, 1.33f, .24f}) * Pitch(24)).Lathe({{.45f, -.1f}, {.52f, 0}, {.38f, .1f}});
    // One pass makes a lobe of the comb and a tail feather. The lobes lie at pitches 55, 82 and
    // 109, and the feathers fan out to x -.4, 0 and .4.
    for (float i : {-1, 0, 1}) {
        head.Paint(comb).Ball(OnHead(0, 82 + i * 27, 1.18f), {.1f, .23f, .17f}, 5);
        builder.Paint(plumes, cloth)
            .Tube({0, 1.1f, -.6f}, {i * .2f, 1.9f, -.9f}, {i * .4f, 1.65f, -1.4f}, {.15f, .22f, 0}, {1, 0, 0}, .6f);
    }
    AddBeadEyes(head, 36, 8);
    Mirrored(builder, [&](MeshBuilder side, bool left) {
        side.On(left ? LeftArm : RightArm).Paint(plumes * .92f).Ball({.66f, .92f, -.1f}, {.13f, .33f, .46f}, 5);
        MeshBuilder leg = side.On(left ? LeftLeg : RightLeg).Paint(beak);
        leg.Rod({.22f, .05f, 0}, {.2f, .55f, 0}, .055f);
        leg.Ball({.22f, .05f, .1f}, {.16f, .06f, .22f}, 4);
    });
}

}  // namespace

// FigureMesh comes here for bodies after Imp, other than buildings. The ogre is the default, so a
// new body without a case of its own becomes one.
void AddCreature(const MeshBuilder& builder, const Appearance& appearance) {
    switch (appearance.body) {
        case FigureBody::Wolf: AddWolf(builder, appearance); break;
        case FigureBody::Unicorn: AddUnicorn(builder, appearance); break;
        case FigureBody::Golem: AddGolem(builder, appearance); break;
        case FigureBody::Spark: AddSpark(builder, appearance); break;
        case FigureBody::Dragon: AddDragon(builder, appearance); break;
        case FigureBody::Ballista: AddBallista(builder, appearance); break;
        case FigureBody::Chicken: AddChicken(builder, appearance); break;
        default: AddOgre(builder, appearance);
    }
}

}  // namespace rt::models
