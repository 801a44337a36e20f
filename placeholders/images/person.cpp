// Placeholder heroes: portraits and standing figures.
#include "placeholders/images/person.h"

#include "placeholders/images/pictures.h"
#include "placeholders/style.h"
#include "runtime/draw/painter.h"

namespace rt {
namespace {

constexpr Color hairs[] = {Color::Hex(0x2E2A35), Color::Hex(0x5B3A2C), Color::Hex(0x8A5A36), Color::Hex(0xD9B36A),
                           Color::Hex(0xE9DFD2), Color::Hex(0x7C2F35), Color::Hex(0x3D4E7A), Color::Hex(0x8E7BB5),
                           Color::Hex(0xB9674A), Color::Hex(0x46605A)};
constexpr Color cloths[] = {Color::Hex(0x3E5E9C), Color::Hex(0x8C3B46), Color::Hex(0x3D7A68),
                            Color::Hex(0x6B4C93), Color::Hex(0xA87434), Color::Hex(0x4B5468)};
constexpr Color eyes[] = {Color::Hex(0x2B2438), Color::Hex(0x2F5580), Color::Hex(0x3E6B4A), Color::Hex(0x6B3E2A)};

enum Trait { Hair = 1, Cloth, Skin, Eyes, Length, Fringe };

// Draws in units measured from the top center, with y pointing down.
class Pen {
public:
    Pen(Painter& painter, Vector2 origin, float unit, Color tint) : painter(painter), origin(origin), unit(unit), tint(tint) {}

    void Box(float left, float top, float width, float height, float corner, Color from, Color to) const {
        Rect r{origin.x + left * unit, origin.y - (top + height) * unit, width * unit, height * unit};
        painter.Box(r, corner * unit, from * tint, to * tint);
    }
    void Box(float left, float top, float width, float height, float corner, Color c) const {
        Box(left, top, width, height, corner, c, c);
    }
    void Line(float x0, float y0, float x1, float y1, float thickness, Color c) const {
        painter.Line(At(x0, y0), At(x1, y1), thickness * unit, c * tint);
    }
    Vector2 At(float x, float y) const { return {origin.x + x * unit, origin.y - y * unit}; }

private:
    Painter& painter;
    Vector2 origin;
    float unit;
    Color tint;
};

void PaintHead(const Pen& pen, const Person& who) {
    Color hair = who.hair, skin = who.skin;
    pen.Box(-.215f, .17f, .43f, .48f, .20f, skin);
    for (float side : {-1.f, 1.f}) {
        pen.Box(side * .095f - .023f, .385f, .046f, .068f, .022f, who.eyes);
        pen.Line(side * .065f, .345f, side * .125f, .34f, .014f, Darker(hair, .2f));
    }
    pen.Box(-.035f, .545f, .07f, .014f, .007f, Lerp(skin, Color::Hex(0x8A3B3B), .6f));
    pen.Box(-.25f, .08f, .50f, .21f, .12f, Lighter(hair, .12f), hair);
    switch (who.fringe) {
        case 0:  // parted to one side
            pen.Line(-.17f, .25f, -.05f, .30f, .10f, hair);
            pen.Line(.19f, .22f, .18f, .40f, .07f, hair);
            break;
        case 1:  // straight
            for (float x : {-.17f, -.085f, 0.f, .085f, .17f}) pen.Line(x, .265f, x * 1.05f, .3f, .09f, hair);
            break;
        default:  // parted in the middle
            for (float side : {-1.f, 1.f}) pen.Line(side * .08f, .23f, side * .2f, .38f, .085f, hair);
    }
}

}  // namespace

Person::Person(const Seed& seed) {
    hair = hairs[seed.Pick(Hair, std::size(hairs))];
    cloth = cloths[seed.Pick(Cloth, std::size(cloths))];
    skin = Lerp(Color::Hex(0xF6D3B5), Color::Hex(0xC68E63), float(seed.Pick(Skin, 5)) / 6);
    eyes = rt::eyes[seed.Pick(Eyes, std::size(rt::eyes))];
    longHair = seed.Pick(Length, 5) < 3;
    fringe = seed.Pick(Fringe, 3);
}

void PaintBust(Painter& painter, Rect to, const Person& who, Color tint) {
    float unit = std::min(to.width * .98f, to.height * .78f);
    Pen pen(painter, {to.Center().x, to.y + unit * 1.12f}, unit, tint);
    Color trim = Lighter(who.cloth, .55f);
    painter.PushClip(to);
    if (who.longHair) pen.Box(-.30f, .10f, .60f, .74f, .27f, who.hair, Darker(who.hair, .35f));
    else pen.Box(-.27f, .09f, .54f, .44f, .22f, who.hair, Darker(who.hair, .3f));
    pen.Box(-.44f, .72f, .88f, .8f, .26f, who.cloth, Darker(who.cloth, .45f));
    pen.Box(-.10f, .56f, .20f, .24f, .08f, Lerp(who.skin, Color::Hex(0x6A3B2A), .25f));
    for (float side : {-1.f, 1.f}) pen.Line(side * .17f, .75f, 0, .92f, .055f, trim);
    PaintHead(pen, who);
    painter.PopClip();
}

namespace {

void PaintFigure(Painter& painter, Rect to, const Person& who, Color tint) {
    constexpr Color steel = Color::Hex(0xB9C4DA), darkSteel = Color::Hex(0x7E8BA8), boot = Color::Hex(0x4B3A35);
    float height = std::min(to.height * .94f, to.width * 1.7f);
    Pen pen(painter, {to.Center().x, to.y + height * 1.01f}, height, tint);
    Color cloth = who.cloth, cloak = Darker(cloth, .45f);
    Vector2 ground = pen.At(0, .985f);
    painter.Shadow({ground.x - height * .2f, ground.y - height * .03f, height * .4f, height * .05f}, height * .025f, 22,
                   Color::Hex(0, .6f * tint.a));
    pen.Line(-.02f, .30f, -.13f, .80f, .16f, cloak);
    pen.Line(.03f, .30f, .12f, .80f, .16f, cloak);
    for (float side : {-1.f, 1.f}) {
        pen.Line(side * .05f, .56f, side * .078f, .75f, .085f, darkSteel);
        pen.Line(side * .078f, .76f, side * .092f, .95f, .07f, boot);
    }
    pen.Line(0, .33f, 0, .52f, .17f, cloth);
    pen.Line(-.055f, .50f, .055f, .50f, .05f, style::gold);
    pen.Line(-.115f, .31f, -.165f, .46f, .062f, cloth);
    pen.Line(-.165f, .46f, -.13f, .59f, .052f, steel);
    pen.Line(.115f, .31f, .17f, .45f, .062f, cloth);
    pen.Line(.17f, .45f, .20f, .58f, .052f, steel);
    pen.Line(.20f, .66f, .27f, .16f, .022f, Color::Hex(0xE9EEF8));
    pen.Line(.165f, .60f, .245f, .615f, .02f, style::gold);
    for (float side : {-1.f, 1.f}) pen.Line(side * .10f, .31f, side * .115f, .305f, .10f, steel);
    Vector2 chin = pen.At(-.15f, .285f);
    painter.PushClip({chin.x, chin.y, height * .3f, height * .285f});
    PaintBust(painter, {chin.x, chin.y - height * .045f, height * .3f, height * .31f}, who, tint);
    painter.PopClip();
}

class Bust : public Sprite {
public:
    explicit Bust(const Seed& seed) : who(seed), top(Hue(seed, .46f)), bottom(Hue(seed, .24f)) { size = {256, 256}; }
    void Paint(Painter& painter, Rect to, Color tint) const override {
        painter.Box(to, std::min(to.width, to.height) * .06f, top * tint, bottom * tint);
        PaintBust(painter, to, who, tint);
    }

private:
    Person who;
    Color top, bottom;
};

class Figure : public Sprite {
public:
    explicit Figure(const Seed& seed) : who(seed) { size = {600, 1000}; }
    void Paint(Painter& painter, Rect to, Color tint) const override { PaintFigure(painter, to, who, tint); }

private:
    Person who;
};

}  // namespace

SpritePtr DrawBust(const std::string& address) { return MakeShared<Bust>(Seed(address)); }
SpritePtr DrawFigure(const std::string& address) { return MakeShared<Figure>(Seed(address)); }

}  // namespace rt
