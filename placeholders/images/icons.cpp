/*
 * Holds a table of line drawings as text and paints them at any size. The first call of FindIcon
 * parses the whole table into an Icons object, which then stays unchanged, so the icons it hands
 * out can be kept by pointer or reference. PaintIcon maps the strokes of an icon from the 24-unit
 * grid to a rectangle, and IconSprite wraps the same drawing in a sprite.
 */
#include "placeholders/images/icons.h"

#include "runtime/draw/painter.h"

#include <charconv>
#include <unordered_map>
#include "runtime/layouts/layout_file.h"

namespace rt {
namespace {

// Keywords, then strokes: L polyline, C ring, D disc (center and radius),
// R outlined box (left, top, width, height, corner radius). The origin is the upper left corner.
constexpr std::string_view table = R"(
preview view show hide watch look: L 3 12 7.5 7.5 12 6 16.5 7.5 21 12 16.5 16.5 12 18 7.5 16.5 3 12; C 12 12 2.6
close cancel no refuse reject: L 6 6 18 18; L 18 6 6 18
back exit return: L 14 5 7 12 14 19; L 8 12 19 12
left prev previous: L 15 5 8 12 15 19
right next redirect goto go: L 9 5 16 12 9 19
pause: L 8.5 6 8.5 18; L 15.5 6 15.5 18
chart statistics: L 6 19 6 13; L 12 19 12 5; L 18 19 18 10
jump skip: L 6 6 15 12 6 18 6 6; L 18.5 6 18.5 18
slow: L 9.5 6 15.5 12 9.5 18
fast: L 6 6 12 12 6 18; L 13 6 19 12 13 18
fastest: L 3.5 6 9 12 3.5 18; L 9.5 6 15 12 9.5 18; L 15.5 6 21 12 15.5 18
search find detect: C 10.5 10.5 6; L 15 15 20 20
refresh reset reload switch change replace again cycle recycle: L 19 9 17 6 12 4.5 7 6.5 5 11; L 19 4 19 9 14 9; L 5 15 7 18 12 19.5 17 17.5 19 13; L 5 20 5 15 10 15
filter sort sorting: L 4 6 20 6 14 13 14 19 10 17 10 13 4 6
setting settings option: C 12 12 4; L 12 3 12 6; L 12 18 12 21; L 3 12 6 12; L 18 12 21 12; L 5.6 5.6 7.8 7.8; L 16.2 16.2 18.4 18.4; L 5.6 18.4 7.8 16.2; L 16.2 7.8 18.4 5.6
mail letter message mailbox: R 3 6 18 13 2; L 4 8 12 14 20 8
chat talk social: R 3 5 18 11 4; L 8 16 7 20 12 16; D 8 10.5 1; D 12 10.5 1; D 16 10.5 1
friend member user player president lord people: C 9 8 3.2; L 3 19 4 15 9 13.5 14 15 15 19; C 17 9 2.4; L 17 13.5 20 15 21 18
clan guild: L 4 4 20 4; L 6.5 4 6.5 19.5 12 15.5 17.5 19.5 17.5 4; D 12 9.5 2
hero character role card face portrait: C 12 7.5 3.6; L 4.5 20 6 15.5 12 13.5 18 15.5 19.5 20 4.5 20
gift reward bonus package box login chest prize: R 4 10 16 10 1; L 3 10 21 10; L 12 7 12 20; L 12 7 8 3.5 6.5 6 12 7 17.5 6 16 3.5 12 7
calendar: R 4 6 16 14 2; L 4 10.5 20 10.5; L 8.5 3.5 8.5 7.5; L 15.5 3.5 15.5 7.5; L 8.8 15 11.2 17.2 15.5 13
shop mart buy mall product store trade deposit sell: L 3 5 6 5 8 15 18 15 20 8 7 8; D 9 19 1.6; D 17 19 1.6
bag inventory: R 5 8 14 12 3; L 9 8 9 6 12 4 15 6 15 8; L 5 13 19 13
battle fight war power cp combat enter worldwar attack melee pvp offend: L 5 4 18 17; L 19 4 6 17; L 15 19 20 14; L 9 19 4 14
defense defend shield guard guarantee type job class race: L 12 3 19 6 18 14 12 20.5 6 14 5 6 12 3
raid: L 12 3 19 6 18 14 12 20.5 6 14 5 6 12 3; L 12 3 10 8.5 14 11.5 11 15 12 20.5
journey: C 6 18 2; C 18 6 2; L 8.5 18 15.5 18 18 15.5 15.5 12.5 8.5 12.5 6 9.5 8.5 6 15.5 6
world map area story chapter explore: L 3 6 9 4 15 6 21 4 21 18 15 20 9 18 3 20 3 6; L 9 4 9 18; L 15 6 15 20
rank ranking leaderboard trophy achievement tier: L 7 4 17 4 16 11 12 14 8 11 7 4; L 12 14 12 18; L 8 20 16 20; L 7 5 3.5 6 5 10 8 10; L 17 5 20.5 6 19 10 16 10
quest mission task report daily questionnaire record bill notice announcement info tag list history details detail: R 5 4 14 17 2; L 8.5 9 15.5 9; L 8.5 13 15.5 13; L 8.5 17 13 17
time timer clock countdown day date: C 12 12 8; L 12 7 12 12 15.5 14
lock unlock: R 5 11 14 9 2; L 8 11 8 7.5 12 4.5 16 7.5 16 11
key: C 7.5 12 4; L 11.5 12 20.5 12 20.5 16; L 16.5 12 16.5 15
album book memoir academy skill talent: L 12 6 4 5 4 18 12 19.5 20 18 20 5 12 6 12 19
star quality novice: L 12 3.5 14.6 9.2 20.8 9.9 16.2 14 17.5 20.2 12 17 6.5 20.2 7.8 14 3.2 9.9 9.4 9.2 12 3.5
diamond gacha summon collab gem exchange: L 7 4 17 4 21 9 12 20.5 3 9 7 4; L 3 9 21 9; L 12 20 8.5 9 11 4; L 12 20 15.5 9 13 4
start play auto sweep video: L 8 5 19 12 8 19 8 5
add create plus new upgrade: L 12 5 12 19; L 5 12 19 12
ok confirm complete check receive join: L 4.5 12.5 10 18 20 6.5
tip help hint question: L 8 8.5 9 6 12 5 15 6 16 8.8 14.5 11.2 12 13 12 15; D 12 19 1.5
boss monster enemy demon challenge: C 12 11 7; D 9.4 10.5 1.4; D 14.6 10.5 1.4; L 9 18 9 20.5 15 20.5 15 18; L 5 6 3.5 2.5; L 19 6 20.5 2.5
speed: L 4 18 3.5 14 5 9.5 8 6.5 12 5.5 16 6.5 19 9.5 20.5 14 20 18; L 12 16 16 10.5; D 12 16 1.6
energy: L 13.5 3 6 13.5 11.5 13.5 10.5 21 18 10.5 12.5 10.5 13.5 3
heart hp love: L 12 20 4 12 4 7.5 8 5 12 8.5 16 5 20 7.5 20 12 12 20
item material coin gold topaz resource core tile currency: C 12 12 8; C 12 12 4.5
subs subscription pass vip crown first limit event banner: L 4 18 3 7 8.5 11.5 12 5 15.5 11.5 21 7 20 18 4 18
clear cache remove delete: L 4 7 20 7; R 6 7 12 13 2; L 9 7 9 4 15 4 15 7; L 10 11 10 16; L 14 11 14 16
logout leave quit disband: L 13 4 5 4 5 20 13 20; L 10 12 20 12; L 16 8 20 12 16 16
server buff ranged magic wingman soldier troop: L 12 3 20 8 20 16 12 21 4 16 4 8 12 3; C 12 12 3
picture image cg photo: R 3 5 18 14 2; C 8.5 10 1.8; L 4 18 10 13 13 15.5 16.5 11.5 20 15
castle city: L 5 20 5 4.5 8.2 4.5 8.2 8 10.4 8 10.4 4.5 13.6 4.5 13.6 8 15.8 8 15.8 4.5 19 4.5 19 20 5 20; L 9.5 20 9.5 15.5 12 13 14.5 15.5 14.5 20
home lobby main: L 4 11.5 12 4.5 20 11.5; L 6.5 10 6.5 19.5 17.5 19.5 17.5 10; L 10.5 19 10.5 14 13.5 14 13.5 19
edit name input sign: L 5 19 5.5 15 15.5 5 19 8.5 9 18.5 5 19; L 13.5 7 17 10.5
sound music voice audio: L 9 17.5 9 6 19 4 19 15.5; C 6.8 17.5 2.2; C 16.8 15.5 2.2
skin costume wardrobe: L 8.5 4 3 7.5 5 11.5 7.5 10.5 7.5 20 16.5 20 16.5 10.5 19 11.5 21 7.5 15.5 4 14 6.5 10 6.5 8.5 4
deck formation board temple: R 9.5 4 11 16 1.5; L 9.5 6.5 3.5 8.5 7 20.5 9.5 19.7; C 15 9.5 2.2; L 12.5 16 13.2 14 15 13.2 16.8 14 17.5 16
swap transfer redeem donate invest: L 4 9 19 9 15 5; L 20 15 5 15 9 19
sword weapon equip equipment: L 19.5 4.5 9 15; L 6.5 12.5 11.5 17.5; L 8.5 15.5 4.5 19.5
bow archer: L 7 3.5 13 4.5 19.5 11 20.5 17 7 3.5; L 4.5 19.5 19 5; L 4.5 15.5 8.5 15.5 8.5 19.5
wand staff: L 4.5 19.5 13 11; L 16 3 16 13; L 11 8 21 8; L 13.5 5.5 18.5 10.5; L 18.5 5.5 13.5 10.5
target range: C 12 12 7; D 12 12 2; L 12 2.5 12 6; L 12 18 12 21.5; L 2.5 12 6 12; L 18 12 21.5 12
paw beast: D 12 15.5 4.6; D 5.5 10.5 2; D 9.5 6 2; D 14.5 6 2; D 18.5 10.5 2
flame fire: L 12 3 17.5 10 18.5 15 16 19.5 12 21 8 19.5 5.5 15 7 9.5 10 12 12 3
wing dragon: L 4 19 6 9 12 5 21 4 18 9 13 10; L 18 9 17 13.5 11 14; L 17 13.5 13 18 4 19
up rise: L 5 15 12 8 19 15
down fall: L 5 9 12 16 19 9
flag camp legion symbol country: L 6 21 6 4 18 4 15 8.5 18 13 6 13
)";

// One drawing step: the letter from the table and the numbers after it, still in grid units. "C 12
// 12 2.6" becomes kind C with the values 12, 12 and 2.6.
struct Stroke {
    char kind;
    std::vector<float> values;
};

}  // namespace

struct Icon {
    std::vector<Stroke> strokes;
};

namespace {

// Reads the part of a table line after the colon. Each piece between semicolons must start with a
// letter, because words[0][0] is read without a check.
Icon ReadIcon(std::string_view text) {
    Icon icon;
    for (auto part : SplitWords(text, ";")) {
        auto words = SplitWords(part);
        Stroke stroke{words[0][0], {}};
        // emplace_back appends a 0 and from_chars overwrites it in place. Its result is ignored,
        // so a word that is not a number stays 0 and the values after it keep their positions.
        for (auto word : std::span(words).subspan(1))
            std::from_chars(word.data(), word.data() + word.size(), stroke.values.emplace_back());
        icon.strokes.push_back(std::move(stroke));
    }
    return icon;
}

struct Icons {
    // DrawnIcon and the callers of FindIcon refer to elements of this vector, so it must not
    // change once the constructor is done.
    std::vector<Icon> all;
    // Maps a keyword to an index in all. Pointers would break while the vector is still growing.
    // The keys do not own their text, which works because table lasts as long as the program.
    std::unordered_map<std::string_view, std::size_t> byWord;

    Icons() {
        for (auto line : SplitWords(table, "\n")) {
            auto colon = line.find(':');
            // all.size() is the index that the next line is about to fill, so the keywords have to
            // be added before the icon. emplace keeps an existing entry: if a keyword stood in two
            // lines, the first would win.
            for (auto word : SplitWords(line.substr(0, colon))) byWord.emplace(word, all.size());
            all.push_back(ReadIcon(line.substr(colon + 1)));
        }
    }
};

// Keeps a reference to the icon, not a copy, so an icon passed to IconSprite must outlive the
// sprite. Those from FindIcon do.
class DrawnIcon : public Sprite {
public:
    explicit DrawnIcon(const Icon& icon) : icon(icon) { size = {48, 48}; }
    void Paint(Painter& painter, Rect to, Color tint) const override {
        // A tenth of the shorter side: at the default 48 the lines are 4.8 thick, or 2.4 grid
        // units.
        PaintIcon(painter, icon, to, std::min(to.width, to.height) * 0.1f, tint);
    }

private:
    const Icon& icon;
};

}  // namespace

const Icon* FindIcon(const Words& words) {
    static const Icons icons;
    // Goes from the last word to the first, so "battle shop" gives the shop icon. The words must
    // not be empty, since back() is called on them.
    for (auto word = words.rbegin(); word != words.rend(); ++word) {
        auto found = icons.byWord.find(*word);
        // The exact word is tried first, so "boss" is found as it stands, while "coins" falls back
        // to "coin". Just one letter is dropped: "boxes" becomes "boxe", finds nothing, and the
        // search moves on to the word before it.
        if (found == icons.byWord.end() && word->back() == 's')
            found = icons.byWord.find(std::string_view(*word).substr(0, word->size() - 1));
        if (found != icons.byWord.end()) return &icons.all[found->second];
    }
    return nullptr;
}

// The number of values is checked for L strokes only: C and D need three, R needs five. A stroke
// with another letter paints nothing.
void PaintIcon(Painter& painter, const Icon& icon, Rect to, float thickness, Color color) {
    float unit = std::min(to.width, to.height) / 24;
    // The grid is centered in the rectangle, and its y runs down while the painter's runs up,
    // hence the minus in at. In a 48 by 48 rectangle around the origin the unit is 2 and the
    // corner (-24, 24), so the grid point 3 12 lands at (-18, 0).
    Vector2 corner = to.Center() + Vector2{-12, 12} * unit;
    auto at = [&](const std::vector<float>& v, std::size_t i) { return corner + Vector2{v[i], -v[i + 1]} * unit; };
    for (auto& [kind, v] : icon.strokes) {
        // Joins each point to the one before it, so a closed shape has to repeat its first point
        // at the end. A single point paints nothing, and an odd number at the end is ignored.
        if (kind == 'L')
            for (std::size_t i = 2; i + 1 < v.size(); i += 2) painter.Line(at(v, i - 2), at(v, i), thickness, color);
        // Half the thickness is added to the radius: 8 at a unit of 2 and a thickness of 4.8 gives
        // 18.4.
        if (kind == 'C') painter.Ring(at(v, 0), v[2] * unit + thickness / 2, thickness, color);
        if (kind == 'D') {
            // A box whose corner radius is half its side is a disc. Its size does not depend on
            // the thickness.
            float r = v[2] * unit;
            Vector2 middle = at(v, 0);
            painter.Box({middle.x - r, middle.y - r, 2 * r, 2 * r}, r, color);
        }
        if (kind == 'R') {
            Vector2 corner = at(v, 0);
            // The table gives the upper left corner but a Rect starts at the lower left, so the
            // height is subtracted. With the unit and corner of the example above, "R 3 6 18 13 2"
            // starts at (-18, 12) and becomes a box at (-18, -14), 36 by 26.
            Rect box{corner.x, corner.y - v[3] * unit, v[2] * unit, v[3] * unit};
            // The fill is fully transparent, which leaves just the outline.
            painter.Box(box, v[4] * unit, color.Faded(0), color.Faded(0), thickness, color);
        }
    }
}

SpritePtr IconSprite(const Icon& icon) { return MakeShared<DrawnIcon>(icon); }

}  // namespace rt
