#include "placeholders/items/item_shapes.h"

#include "placeholders/figures/figure_parts.h"

namespace rt::models {
namespace {

using namespace paint;

constexpr Rgb paper = Hex(0xF8E8C4);

// Turns the y axis towards the viewer.
MeshBuilder Facing(const MeshBuilder& builder, Vector3 at = {}) { return builder.At(Move(at) * Pitch(-90)); }
// A closed box around its center.
void Slab(const MeshBuilder& builder, Vector3 center, Vector3 size) {
    builder.At(Move(center) * Scale(size) * Yaw(45)).Facets().Lathe({{0, -.5f}, {.707f, -.5f}, {.707f, .5f}, {0, .5f}}, 4);
}
void Cylinder(const MeshBuilder& builder, float radius, float from, float to) {
    float bevel = std::min((to - from) * .2f, .04f);
    builder.Lathe(
        {{0, from}, {radius - bevel, from}, {radius, from + bevel}, {radius, to - bevel}, {radius - bevel, to}, {0, to}});
}
void Torus(const MeshBuilder& builder, float radius, float tube) {
    builder.Lathe({{radius - tube, 0}, {radius, -tube}, {radius + tube, 0}, {radius, tube}, {radius - tube, 0}},
                  builder.Count(9));
}
void AddStar(const MeshBuilder& builder, float radius, int points = 5, float inner = .48f) {
    std::vector<Vector2> outline;
    for (int i = 0; i < 2 * points; ++i) {
        Vector3 p = Around(90 + 180 * float(i) / float(points), i % 2 ? radius * inner : radius);
        outline.push_back({p.x, p.z});
    }
    builder.Facets().Pillow(outline, radius * .34f);
}
void AddPrism(const MeshBuilder& builder, Rgb color, float radius, float height) {
    builder.Glow({}, .35f)
        .Paint(color * .75f, Lerp(color, white, .55f))
        .Facets()
        .Lathe({{0, 0}, {radius * .75f, .02f}, {radius, height * .7f}, {0, height}}, 6);
}

void AddCoin(const MeshBuilder& builder, Rgb metal) {
    Cylinder(Facing(builder).Metal(metal * .88f), .82f, -.1f, .08f);
    Torus(Facing(builder, {0, 0, -.07f}).Metal(metal), .77f, .1f);
    AddStar(builder.Metal(Lerp(metal, white, .4f)).At(Vector3(0, 0, -.08f)), .52f);
}

void AddCoins(const MeshBuilder& builder, Rgb metal) {
    for (auto [x, count] : {std::pair{-.42f, 4}, {.12f, 7}})
        for (int i = 0; i < count; ++i)
            Cylinder(builder.Metal(metal).At(Vector3(x + Chance(i, count) * .1f, float(i) * .21f - .75f, .3f + x)), .48f, 0,
                     .18f);
    AddCoin(builder.At(Move({.38f, -.22f, -.5f}) * Yaw(-14) * Scale(.68f)), metal);
}

void AddGem(const MeshBuilder& builder, Rgb color) {
    constexpr float facets = 8;
    AffineTransform tilt = builder.placement * Roll(-8);
    auto at = [&](float step, float radius, float y) {
        return tilt.Point(Around(360 * step / facets, radius) + Vector3(0, y, 0));
    };
    auto facet = [&](Vector3 a, Vector3 b, Vector3 c, float light) {
        builder.Glow({}, .7f).Triangle(a, b, c, Lerp(color * .8f, white, light * .6f), Lerp(color, white, light),
                                       Lerp(color, white, light * .7f));
    };
    for (float i = 0; i < facets; ++i) {
        float glint = int(i) % 2 ? .3f : 0;
        facet(at(i, 0, -.85f), at(i, .92f, .2f), at(i + 1, .92f, .2f), glint);
        facet(at(i, .92f, .2f), at(i + .5f, .56f, .62f), at(i + 1, .92f, .2f), .5f - glint);
        facet(at(i + 1, .92f, .2f), at(i + .5f, .56f, .62f), at(i + 1.5f, .56f, .62f), .55f + glint);
        facet(at(i + .5f, .56f, .62f), at(i, 0, .62f), at(i + 1.5f, .56f, .62f), .8f);
    }
}

void AddStones(const MeshBuilder& builder, Rgb color) {
    MeshBuilder stone = builder.With(&MeshBuilder::detail, 1.f).Facets(.22f).Paint(color * .8f, color);
    stone.Ball({-.1f, -.1f, .2f}, {.76f, .7f, .6f}, 7);
    stone.Ball({.56f, -.5f, -.25f}, {.4f, .34f, .36f}, 6);
    stone.Ball({-.56f, -.6f, -.35f}, {.3f, .24f, .3f}, 5);
}

void AddCrystals(const MeshBuilder& builder, Rgb color) {
    AddPrism(builder.At(Move({0, -.85f, 0}) * Roll(-5)), color, .4f, 1.8f);
    AddPrism(builder.At(Move({-.2f, -.82f, -.15f}) * Roll(32)), color, .26f, 1.2f);
    AddPrism(builder.At(Move({.2f, -.85f, -.2f}) * Roll(-40)), color, .24f, 1);
}

void AddDrumstick(const MeshBuilder& builder) {
    MeshBuilder leg = builder.At(Roll(-42));
    leg.Paint(Hex(0xA84A22), Hex(0xF09A48))
        .With(&MeshBuilder::shine, .5f)
        .Lathe({{0, -.42f}, {.2f, -.38f}, {.42f, -.08f}, {.58f, .3f}, {.54f, .68f}, {.3f, .95f}, {0, 1.02f}});
    leg.Paint(ivory).Rod({0, -.9f, 0}, {0, -.3f, 0}, .11f);
    for (float x : {-.13f, .13f}) leg.Paint(ivory).Ball({x, -.94f, 0}, .17f);
}

void AddLogs(const MeshBuilder& builder) {
    for (Vector3 at : {Vector3(-.38f, -.36f, 0), Vector3(.38f, -.36f, 0), Vector3(0, .28f, 0)}) {
        MeshBuilder log = Facing(builder.At(Yaw(-22)), at);
        Cylinder(log.Paint(wood), .39f, -.7f, .7f);
        Cylinder(log.Glow(Hex(0xF0C888), .4f), .31f, .6f, .73f);
        Torus(log.Paint(Hex(0xC89458)).At(Vector3(0, .72f, 0)), .16f, .03f);
    }
}

void AddPotion(const MeshBuilder& builder, Rgb color) {
    MeshBuilder flask = builder.At(Roll(-12));
    flask.Glow({}, .35f).Paint(color * .7f, Lerp(color, white, .3f)).With(&MeshBuilder::shine, 1.f).Ball({0, -.25f, 0}, .68f, 9);
    Cylinder(flask.Metal(Hex(0xDCF0FA)), .22f, .3f, .7f);
    Torus(flask.Metal(gold).At(Vector3(0, .68f, 0)), .24f, .07f);
    Cylinder(flask.Paint(wood), .17f, .7f, .95f);
    AddStar(flask.Glow(ivory, .7f).At(Vector3(0, -.2f, -.68f)), .3f);
}

void AddBanner(const MeshBuilder& builder, Rgb color) {
    builder.Paint(wood).Rod({0, -1, .12f}, {0, .8f, .12f}, .06f);
    builder.Metal(gold).Rod({-.7f, .6f, 0}, {.7f, .6f, 0}, .06f);
    builder.Metal(gold).Lathe({{0, .66f}, {.14f, .8f}, {0, 1.05f}}, 4);
    builder.Paint(color).Pillow({{0, -.8f}, {.58f, -.35f}, {.58f, .58f}, {-.58f, .58f}, {-.58f, -.35f}}, .1f);
    AddStar(builder.Metal(gold).At(Vector3(0, .05f, -.1f)), .34f);
}

void AddBook(const MeshBuilder& builder, Rgb color) {
    MeshBuilder book = builder.At(Roll(-8) * Yaw(40));
    Slab(book.Glow(paper, .4f), {.02f, 0, 0}, {1.18f, 1.46f, .32f});
    for (float z : {-.2f, .2f}) Slab(book.Paint(color, color), {0, 0, z}, {1.3f, 1.58f, .09f});
    book.Paint(color * .8f).Rod({-.62f, -.79f, 0}, {-.62f, .79f, 0}, .24f);
    for (float y : {-.68f, .68f}) Slab(book.Metal(gold), {.55f, y, -.21f}, {.24f, .26f, .12f});
    AddStar(book.Metal(gold).At(Vector3(.04f, 0, -.25f)), .4f, 4, .4f);
}

void AddScroll(const MeshBuilder& builder, Rgb color) {
    MeshBuilder scroll = builder.At(Roll(-10));
    Slab(scroll.Glow(paper, .5f), {}, {1.3f, 1.3f, .04f});
    for (float y : {-.68f, .68f}) {
        Cylinder(scroll.Paint(paper).At(Move({0, y, 0}) * Roll(90)), .17f, -.72f, .72f);
        scroll.Paint(wood).Rod({-.88f, y, 0}, {.88f, y, 0}, .08f);
    }
    scroll.Paint(wood).Tube({-.42f, -.3f, -.03f}, {-.3f, .5f, -.03f}, {.1f, .05f, -.03f}, {.03f, .03f, .03f});
    for (float x : {-.14f, .14f}) scroll.Glow(color).Rod({.3f - x, -.2f, -.04f}, {.3f + x, .08f, -.04f}, .05f);
}

void AddLetter(const MeshBuilder& builder, Rgb color) {
    MeshBuilder letter = builder.At(Roll(10) * Yaw(8));
    Slab(letter.Glow(Lerp(paper, color, .22f), .4f), {}, {1.7f, 1.16f, .08f});
    letter.Glow(ivory, .5f).At(Vector3(0, 0, -.07f)).Pillow({{0, -.16f}, {.85f, .57f}, {-.85f, .57f}}, .03f);
    Cylinder(Facing(letter, {0, -.1f, -.1f}).Metal(color), .27f, 0, .08f);
    AddStar(letter.Metal(gold).At(Vector3(0, -.1f, -.19f)), .17f);
}

void AddTicket(const MeshBuilder& builder, Rgb color) {
    MeshBuilder ticket = builder.At(Roll(20));
    Slab(ticket.Metal(gold), {}, {1.75f, 1, .05f});
    Slab(ticket.Glow(color, .4f), {-.2f, 0, -.03f}, {1.18f, .82f, .05f});
    Slab(ticket.Glow(ivory, .4f), {.62f, 0, -.03f}, {.32f, .82f, .05f});
    AddStar(ticket.Glow(ivory, .5f).At(Vector3(-.2f, 0, -.07f)), .33f);
}

void AddOrb(const MeshBuilder& builder, Rgb color) {
    builder.Glow({}, .6f).Paint(color * .7f, Lerp(color, white, .55f)).With(&MeshBuilder::shine, 1.f).Ball({}, .66f, 9);
    Torus(builder.Metal(gold).At(Roll(24) * Pitch(-10)), .88f, .06f);
    AddStar(builder.Glow(white).At(Vector3(-.1f, .26f, -.64f)), .26f, 4, .3f);
}

void AddGift(const MeshBuilder& builder, Rgb color) {
    MeshBuilder box = builder.At(Yaw(20));
    Slab(box.Paint(color), {0, -.32f, 0}, {1.15f, .95f, 1.15f});
    Slab(box.Paint(Lerp(color, white, .15f)), {0, .24f, 0}, {1.3f, .26f, 1.3f});
    for (float yaw : {0, 90}) Slab(box.Metal(gold).At(Yaw(yaw)), {0, -.2f, 0}, {.26f, 1.2f, 1.33f});
    Mirrored(builder, [](MeshBuilder side, bool) {
        Torus(side.Metal(gold).At(Move({.3f, .6f, 0}) * Roll(28) * Scale({1.3f, .85f, 2}) * Pitch(90)), .2f, .08f);
    });
}

void AddChest(const MeshBuilder& builder, Rgb color) {
    MeshBuilder chest = builder.At(Yaw(14)), lid = chest.At(Move({0, .08f, 0}) * Roll(90));
    Slab(chest.Paint(color), {0, -.32f, 0}, {1.5f, .8f, 1.04f});
    Cylinder(lid.Paint(color, color), .52f, -.75f, .75f);
    Slab(chest.Metal(gold), {0, .04f, 0}, {1.58f, .12f, 1.12f});
    for (float x : {-.56f, .56f}) {
        Slab(chest.Metal(gold), {x, -.34f, 0}, {.18f, .82f, 1.1f});
        Cylinder(lid.Metal(gold), .56f, x - .09f, x + .09f);
    }
    Slab(chest.Metal(gold), {0, -.06f, -.56f}, {.34f, .42f, .1f});
    chest.Glow(ink).Ball({0, -.08f, -.61f}, {.055f, .1f, .03f}, 4);
}

void AddHourglass(const MeshBuilder& builder, Rgb color) {
    MeshBuilder glass = builder.At(Roll(-14));
    glass.Glow(color, .4f).Lathe({{.4f, -.72f}, {.46f, -.48f}, {.33f, -.24f}});
    glass.Metal(Hex(0xD4ECFA)).Lathe({{.33f, -.24f}, {.08f, 0}});
    glass.Glow(color, .4f).Lathe({{.08f, 0}, {.33f, .24f}});
    glass.Metal(Hex(0xD4ECFA)).Lathe({{.33f, .24f}, {.46f, .48f}, {.4f, .72f}});
    for (float y : {-.86f, .7f}) Cylinder(glass.Metal(gold), .62f, y, y + .16f);
    for (float x : {-.54f, .54f}) glass.Paint(wood).Rod({x, -.72f, 0}, {x, .72f, 0}, .05f);
}

void AddCompass(const MeshBuilder& builder, Rgb color) {
    Cylinder(Facing(builder, {0, -.1f, 0}).Glow(ivory, .5f), .72f, -.1f, .06f);
    Torus(Facing(builder, {0, -.1f, 0}).Metal(gold), .74f, .13f);
    Torus(Facing(builder, {0, .82f, 0}).Metal(gold), .15f, .05f);
    for (auto [roll, tint] : {std::pair{-35.f, color}, {145.f, iron}})
        builder.Paint(tint).At(Move({0, -.1f, -.1f}) * Roll(roll)).Facets().Pillow({{-.16f, 0}, {.16f, 0}, {0, .56f}}, .07f);
}

void AddSpool(const MeshBuilder& builder, Rgb color) {
    MeshBuilder spool = builder.At(Roll(-18));
    for (float y : {-.76f, .6f}) Cylinder(spool.Paint(wood * 1.3f), .62f, y, y + .16f);
    for (float y = -.5f; y < .6f; y += .2f) Torus(spool.Paint(color).At(Vector3(0, y, 0)), .38f, .13f);
    builder.Metal(steel).Tube({-.7f, -.85f, -.6f}, {0, 0, -.6f}, {.75f, .8f, -.6f}, {0, .05f, .05f});
}

void AddPouch(const MeshBuilder& builder, Rgb color) {
    builder.Paint(color).Lathe(
        {{0, -.88f}, {.55f, -.82f}, {.8f, -.45f}, {.7f, 0}, {.26f, .42f}, {.36f, .62f}, {.5f, .8f}, {0, .68f}});
    Torus(builder.Metal(gold).At(Vector3(0, .42f, 0)), .29f, .08f);
    AddStar(builder.Metal(gold).At(Move({0, -.28f, -.78f}) * Yaw(-8)), .32f);
}

void AddWeaponItem(const MeshBuilder& builder, ItemShape shape, Rgb color, int grade) {
    Rgb trim = grade >= 3 ? gold : grade >= 1 ? steel : iron * 1.4f;
    MeshBuilder tilted = builder.At(Roll(-45));
    if (shape == ItemShape::Sword) {
        MeshBuilder sword = tilted.At(Move({0, -.86f, 0}) * Scale({1.5f, 1.18f, 1.5f}));
        AddSword(sword, 1.8f, .13f + .01f * float(grade), Lerp(steel, color, grade >= 4 ? .7f : .1f), trim);
        if (grade >= 1) sword.Glow(color, .6f).Ball({0, .21f, -.08f}, .085f, 4);
    } else if (shape == ItemShape::Bow) {
        AddBow(tilted.At(Move({-.2f, 0, 0}) * Yaw(90) * Scale({2, 1.3f, 1.7f})), grade >= 3 ? Lerp(gold, color, .5f) : wood);
        if (grade >= 1) tilted.Glow(color, .6f).Ball({-.23f, 0, -.1f}, .16f, 4);
        tilted.Paint(ivory).Rod({-.7f, 0, 0}, {.75f, 0, 0}, .035f);
        tilted.Metal(trim).At(Move({-.62f, 0, 0}) * Roll(90)).Lathe({{0, 0}, {.15f, .05f}, {0, .42f}}, 4);
    } else {
        AddStaff(tilted.At(Move({0, -.78f, 0}) * Scale({1.45f, .95f, 1.45f})).At(Vector3(0, .2f, 0)), grade >= 4 ? ivory : wood,
                 trim, color);
    }
}

}  // namespace

void AddItemShape(const MeshBuilder& builder, ItemShape shape, Rgb color, int grade) {
    switch (shape) {
        case ItemShape::Pouch: AddPouch(builder, color); break;
        case ItemShape::Coins: AddCoins(builder, color); break;
        case ItemShape::Coin: AddCoin(builder.At(Yaw(10)), color); break;
        case ItemShape::Gem: AddGem(builder, color); break;
        case ItemShape::Gems:  // of both kinds: free and paid diamonds together
            AddGem(builder.At(Move({-.3f, .26f, .2f}) * Scale(.74f)), ToRgb(Color::Hex(0xF060C8)));
            AddGem(builder.At(Move({.26f, -.2f, -.5f}) * Scale(.76f)), color);
            break;
        case ItemShape::Crystal: AddCrystals(builder, color); break;
        case ItemShape::Ore:
            AddStones(builder.At(Vector3(0, -.1f, 0)), iron * 1.2f);
            AddCrystals(builder.At(Move({0, .3f, -.3f}) * Scale(.68f)), color);
            break;
        case ItemShape::Rock: AddStones(builder, color); break;
        case ItemShape::Food: AddDrumstick(builder); break;
        case ItemShape::Wood: AddLogs(builder); break;
        case ItemShape::Bolt:
            builder.Glow(color, .3f)
                .Facets()
                .Pillow({{-.35f, -1}, {.68f, .22f}, {.14f, .22f}, {.35f, 1}, {-.68f, -.22f}, {-.14f, -.22f}}, .3f);
            break;
        case ItemShape::Potion: AddPotion(builder, color); break;
        case ItemShape::Banner: AddBanner(builder, color); break;
        case ItemShape::Book: AddBook(builder, color); break;
        case ItemShape::Scroll: AddScroll(builder, color); break;
        case ItemShape::Letter: AddLetter(builder, color); break;
        case ItemShape::Ticket: AddTicket(builder, color); break;
        case ItemShape::Star: AddStar(builder.Glow(color, .25f).At(Roll(-8)), .98f); break;
        case ItemShape::Orb: AddOrb(builder, color); break;
        case ItemShape::Gift: AddGift(builder, color); break;
        case ItemShape::Chest: AddChest(builder, color); break;
        case ItemShape::Hourglass: AddHourglass(builder, color); break;
        case ItemShape::Medal:
            for (float roll : {-20, 20})
                Slab(builder.Paint(color).At(Move({0, -.2f, .15f + roll * .001f}) * Roll(roll)), {0, .6f, 0},
                     {.42f, 1.05f, .04f});
            AddCoin(builder.At(Move({0, -.32f, 0}) * Scale(.72f)), gold);
            break;
        case ItemShape::Compass: AddCompass(builder, color); break;
        case ItemShape::Spool: AddSpool(builder, color); break;
        case ItemShape::Sword:
        case ItemShape::Bow:
        case ItemShape::Staff: AddWeaponItem(builder, shape, color, grade);
    }
}

}  // namespace rt::models
