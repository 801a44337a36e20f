/*
 * Draws two pictures: a battle field of hexagons seen at an angle, and a dark ground with faint
 * diamonds. The address is the seed for the people on the field and for the color of the lines. No
 * layout is stored: each Paint works it out again from the rectangle it is given, and multiplies
 * its colors by the tint.
 */
#include "runtime/draw/painter.h"
#include "runtime/standin/art/person.h"
#include "runtime/standin/art/pictures.h"

namespace rt {
namespace {

constexpr int columns = 7, rows = 4;
// 1.732 is the square root of 3, the height of a flat-topped hexagon of radius 1. Squashed, a row
// is about 1.07 high.
constexpr float squash = .62f, rowHeight = 1.732f * squash;  // for tiles of radius 1

// Seen at an angle: the own side on the left, the other one on the right.
class Board : public Sprite {
public:
    explicit Board(const std::string& address) {
        size = {900, 560};
        for (int i = 0; i < 10; ++i) people.emplace_back(Seed(address + std::to_string(i)));
    }

    void Paint(Painter& painter, Rect to, Color tint) const override {
        painter.Box(to, 20, Color::Hex(0x24405A) * tint, Color::Hex(0x16283C) * tint, 2, Color::Hex(0x42607A) * tint);
        Place place{to};
        // All tiles come before the first unit, or the tiles of a nearer row would cover the units
        // behind them.
        EachTile([&](int column, int row) { PaintTile(painter, place.At(column, row), place.radius, column, row, tint); });
        std::size_t next = 0;
        EachTile([&](int column, int row) {
            bool own = column < 2, foe = column > 4;
            // Each side is filled like a checkerboard: columns 0 and 5 take rows 0 and 2, columns
            // 1 and 6 take rows 1 and 3. That makes eight units.
            if ((own || foe) && (row + column) % 2 == int(foe) && next < people.size())
                PaintUnit(painter, place.At(column, row), place.radius, people[next++], own, tint);
        });
    }

private:
    struct Place {
        // The tighter direction sets the radius: 900 by 560 allows 900 / 11.7 = 77 across and 560
        // / 5.48 = 102 down, so it is 77. The grid sits a little low, which leaves room for the
        // units that rise above the back row.
        explicit Place(Rect to)
            : radius(std::min(to.width / (columns * 1.5f + 1.2f), to.height / ((rows + 1.1f) * rowHeight))),
              first{to.Center().x - (columns - 1) * radius * .75f, to.Center().y + (rows - 1.1f) * radius * rowHeight / 2} {}
        Vector2 At(int column, int row) const {
            return {first.x + float(column) * radius * 1.5f,
                    first.y - (float(row) + (column & 1 ? .5f : 0)) * radius * rowHeight};
        }
        float radius;
        Vector2 first;
    };

    // From the back to the front.
    template <class Visit> static void EachTile(Visit visit) {
        // Counts in half rows, because odd columns lie half a row nearer: columns 0, 2, 4, 6 of
        // row 0, then 1, 3, 5 of row 0, then the even columns of row 1.
        for (int half = 0; half < rows * 2; ++half)
            for (int column = half & 1; column < columns; column += 2) visit(column, half / 2);
    }

    static void PaintTile(Painter& painter, Vector2 at, float radius, int column, int row, Color tint) {
        Color top = Color::Hex(column < 2 ? 0x5C8FD6 : column > 4 ? 0xC9686A : 0x6F8F6C);
        if ((column * 3 + row) % 5 == 0) top = Lerp(top, Color::Hex(0xD9C58A), .35f);
        Vector2 below{at.x, at.y - radius * .2f};
        // The darker hexagon lies a fifth of the radius lower and is drawn first, so that only its
        // lower rim shows, as the side of the tile.
        painter.Hexagon(below, radius * .96f, squash, Darker(top, .6f) * tint, Darker(top, .7f) * tint);
        painter.Hexagon(at, radius * .96f, squash, Lighter(top, .18f) * tint, top * tint, 3, Lighter(top, .45f) * tint);
    }

    static void PaintUnit(Painter& painter, Vector2 at, float radius, const Person& who, bool own, Color tint) {
        float side = radius * 1.05f;
        Rect disc{at.x - side / 2, at.y - side * .14f, side, side};
        painter.Shadow({at.x - side * .4f, at.y - side * .22f, side * .8f, side * .2f}, side * .1f, 8,
                       Color::Hex(0, .55f * tint.a));
        painter.Box(disc, side / 2, Lighter(who.cloth, .1f) * tint, Darker(who.cloth, .5f) * tint);
        PaintBust(painter, disc.Grown(-side * .12f), who, tint);
        // Comes last to cover the rim of the bust.
        painter.Ring(disc.Center(), side / 2, 5, Color::Hex(own ? 0x8FC1FF : 0xFF9C97) * tint);
    }

    std::vector<Person> people;
};

// Large squares on their tips, hardly to be seen.
class Ground : public Sprite {
public:
    explicit Ground(const std::string& address) : line(Hue(Seed(address), .6f).Faded(.1f)) { size = {1920, 1080}; }

    void Paint(Painter& painter, Rect to, Color tint) const override {
        painter.Box(to, 0, Color::Hex(0x1D2742) * tint, Color::Hex(0x0F1527) * tint);
        Vector2 middle{to.x + to.width * .78f, to.y + to.height * .6f};
        // The reaches are fixed and do not scale with the rectangle.
        for (float reach : {640.f, 505.f, 370.f, 235.f}) {
            Vector2 tips[] = {{-reach, 0}, {0, reach}, {reach, 0}, {0, -reach}};
            for (int i = 0; i < 4; ++i) painter.Line(middle + tips[i], middle + tips[(i + 1) % 4], 3, line * tint);
        }
    }

private:
    Color line;
};

}  // namespace

SpritePtr DrawBoard(const std::string& address) { return std::make_shared<Board>(address); }
SpritePtr DrawGround(const std::string& address) { return std::make_shared<Ground>(address); }

}  // namespace rt
