// What one entry of a list looks like: a row, a card, a tab, or a picture alone.
#include "runtime/base/type.h"
#include "runtime/standin/art/pictures.h"
#include "runtime/standin/art/surface.h"
#include "runtime/standin/screen/composer.h"

namespace rt::sketch {
namespace {

// "button" or "toggle" alone: the entry itself is what is touched.
bool IsWhole(const Item& item) {
    // A button with a meaning left, such as "close", does one thing within the entry and stays a
    // control of its own. So does a list of buttons.
    return (IsButton(item) || item->Is(ControlKind::Toggle)) && item->meaning.empty() && !item->entries;
}

// In a column, align goes across and pack goes down, both from 0 to 1: (0, 0) is the upper left
// corner, (0, 1) the lower left and (1, 1) the lower right.
Node Corner(float align, float pack) {
    Node corner = Column(6);
    corner.name = "corner";
    corner.padding = {6, 6};
    corner.align = align;
    corner.pack = pack;
    return corner;
}

Node Badge(Node label) {
    style::Surface dark{Color::Hex(0x0D1324, .85f), Color::Hex(0x0D1324, .85f), {}, 10, 0};
    Node badge = On(dark, Row());
    badge.padding = {10, 1};
    badge.pack = .5f;
    badge.Add(Centered(std::move(label)));
    return badge;
}

}  // namespace

// The fields of a panel and of all panels inside it, laid out as one.
Items Composer::OpenFlat(const Item& panel, Node& on) {
    Items items = Open(panel, on);
    // Take returns a list of its own, so items can grow inside the loop. Windows and samples
    // aren't flattened and stay in items as they are. The recursion ends because Open turns a
    // field that refers to an open class into a link.
    for (auto& inner : Take(items, [](auto& item) { return IsPanel(item) && !item->window && !item->sample; })) {
        Use(on, inner);
        std::ranges::move(OpenFlat(inner, on), std::back_inserter(items));
    }
    // Open has tidied the fields of each class by themselves; this pass sees those of all the
    // merged panels together.
    Tidy(items);
    return items;
}

// The ground of an entry. If its class has a button or toggle for the whole of it, that is what it is.
Node Composer::Ground(const Item& panel, int entry, const style::Surface& look, const style::Surface& picked, Items& items) {
    Node ground = Layers();
    // The panel is used first and so names the node. The caller's items are then replaced by the
    // fields that are left for it to place, without the controls that stand for the whole entry.
    Use(ground, panel, entry);
    items = OpenFlat(panel, ground);
    Items whole = Take(items, IsWhole);
    for (auto& control : whole) Use(ground, control);
    // Grounds go in before any content, so that whatever the caller adds lies above them. An entry
    // with a whole button gets only the Off ground; a whole toggle adds the picked one over it
    // with the role On.
    ground.Add(On(look, Layers())).role = whole.empty() ? Role::None : Role::Off;
    if (Any(whole, ControlKind::Toggle)) ground.Add(On(picked, Layers())).role = Role::On;
    return ground;
}

Node Composer::RowOf(const Item& panel, int entry) {
    Items items;
    Node node = Ground(panel, entry, style::row, style::picked, items);
    node.least.y = 108;
    Node& line = node.Add(Row(20));
    line.name = "line";
    line.padding = {20, 12};
    for (auto& picture : Take(items, IsPicture)) {
        // Only the first picture finds the line empty and gets 80; those after it are marks of 48.
        float side = line.parts.empty() ? 80 : 48;
        line.Add(PictureOf(picture, {side, side}));
    }

    Node about = Column(2);
    about.grow.x = 1;
    // From here on the order of the takes decides where a text goes, since each one removes what
    // it places. If no text is named like a heading, the first one serves as the heading.
    Items heads = Take(items, [](auto& item) { return IsText(item) && item->Named("name title content"); }, 1);
    if (heads.empty()) heads = Take(items, IsText, 1);
    for (auto& head : heads) about.Add(LabelOf(head, style::control, style::ink, true));
    // Status, price and the like are held back for the columns at the right. With name, level,
    // rank and price, the name is the heading, level and rank stand below it, and the price gets a
    // column.
    auto isShort = [](auto& item) { return IsText(item) && !item->Named("status member point progress price"); };
    if (Items facts = Take(items, isShort, 2); !facts.empty()) {
        Node& below = about.Add(Row(22));
        for (auto& text : facts) AddText(below, text, style::small, style::soft);
    }
    for (auto& bar : Take(items, IsBar)) about.Add(BarOf(bar));
    for (auto& stars : Take(items, ControlKind::Stars)) about.Add(StarsOf(stars, 26));
    line.Add(std::move(about));

    for (auto& text : Take(items, IsText)) {
        Node& fact = line.Add(Column(0));
        fact.align = .5f;
        // A fixed width keeps these columns in line from one row of the list to the next, whatever
        // their values are.
        fact.size.x = fact.least.x = 150;
        if (text.inside.empty()) fact.Add(Centered(Text(Caption(text->meaning), style::small, style::faint)));
        for (auto& icon : text.inside) fact.Add(PictureOf(icon, {36, 36}));
        fact.Add(Centered(LabelOf(text, style::text, text->Named("status state") ? style::good : style::ink, true)));
    }
    if (Items buttons = Take(items, IsButton); !buttons.empty()) {
        Node& row = line.Add(Row(10));
        row.live = true;
        for (auto& button : buttons) row.Add(ButtonOf(button, 0, true));
    }
    for (auto& toggle : Take(items, ControlKind::Toggle)) line.Add(ToggleOf(toggle));
    for (auto& counter : Take(items, ControlKind::Counter)) line.Add(CounterOf(counter));
    return node;
}

Node Composer::CardOf(const Item& panel, int entry) {
    Items items;
    Node card = Ground(panel, entry, style::card, style::picked, items);
    Node& column = card.Add(Column(8));
    column.name = "column";
    column.padding = {12, 12};
    // Has to be counted before the takes below empty the list. A card with fewer than two texts
    // gets lower art, 96 in place of 172.
    bool plain = Survey(items).texts < 2;
    Items buttons = Take(items, IsButton);
    // One button at most goes to the foot of the card: the first that has inner fields, such as a
    // price, or the main tone. All others are left in buttons and become small icons on the art.
    Items main = Take(buttons, [](auto& item) { return !item.inside.empty() || ToneOf(item->meaning) == Tone::Main; }, 1);
    // ArtOf also takes the level and all the pictures out of items, so it has to run before the
    // texts are paired, or the level would show up in a pair.
    column.Add(ArtOf(panel, items, buttons)).size = {150, plain ? 96.f : 172.f};
    for (auto& stars : Take(items, ControlKind::Stars)) column.Add(StarsOf(stars, 26));
    for (auto& name : Take(items, [](auto& item) { return IsText(item) && item->Named("name title"); }, 1))
        column.Add(Centered(LabelOf(name, style::text, style::ink, true)));
    // Takes two texts at a time until none is left: three texts make one line of two and one line
    // of one.
    for (Items pair = Take(items, IsText, 2); !pair.empty(); pair = Take(items, IsText, 2)) {
        Node& line = column.Add(Row(10));
        line.pack = .5f;
        for (auto& text : pair) AddText(line, text, style::small, style::soft).style.align = HorizontalAlign::Center;
    }
    for (auto& bar : Take(items, IsBar)) column.Add(BarOf(bar));
    for (auto& button : main) column.Add(ButtonOf(button, 0, true));
    return card;
}

// The picture of a card, with its level, small marks and small buttons in the corners.
Node Composer::ArtOf(const Item& panel, Items& items, const Items& buttons) {
    Node art = Layers();
    art.name = "art";
    art.grow.y = 1;
    for (auto& picture : Take(items, IsPicture, 1)) art.Add(PictureOf(picture, {}));
    // A card without a picture field still gets an emblem, chosen by the meaning of the panel; no
    // field refers to it.
    if (art.parts.empty()) art.Add(Picture(DrawEmblem(panel->name, panel->meaning), {}));
    Node upper = Corner(0, 0), lower = Corner(0, 1), right = Corner(1, 1), marks = Row(4);
    for (auto& level : Take(items, [](auto& item) { return IsText(item) && item->Named("level lv"); }, 1))
        upper.Add(Badge(LabelOf(level, style::small, style::ink, true)));
    for (auto& mark : Take(items, IsPicture)) marks.Add(PictureOf(mark, {36, 36}));
    if (!marks.parts.empty()) lower.Add(std::move(marks));
    for (auto& button : buttons) right.Add(IconButtonOf(button, 52));
    // Corners come after the picture so that they lie over it, and empty ones are left out.
    for (Node* corner : {&upper, &lower, &right})
        if (!corner->parts.empty()) art.Add(std::move(*corner));
    return art;
}

Node Composer::TabOf(const Item& panel, int entry) {
    Items items;
    Node tab = Ground(panel, entry, style::chip, style::pickedChip, items);
    tab.least.y = 92;
    Node& line = tab.Add(Row(12));
    line.padding = {24, 8};
    line.pack = .5f;
    // The tab changes its look when picked only if its class has a toggle for the whole of it, as
    // Ground adds the picked chip for nothing else.
    for (auto& text : Take(items, IsText)) line.Add(Centered(LabelOf(text, style::control, style::ink, true)));
    return tab;
}

// A picture to choose, such as a banner.
Node Composer::ThumbOf(const Item& panel, int entry) {
    static constexpr style::Surface frame{style::clear, style::clear, style::gold, 6, 5};
    Items items;
    Node thumb = Ground(panel, entry, style::nothing, frame, items);
    // Either the field or its class may tell that the picture is wide, so the panel needs a
    // component here.
    bool wide = panel->Named("banner slide") || HasAny(SplitName(panel->component->name), "banner slide");
    thumb.size = thumb.least = wide ? Vector2{290, 140} : Vector2{140, 140};
    for (auto& picture : Take(items, IsPicture)) {
        Node shown = PictureOf(picture, {});
        if (wide) shown.picture = DrawLandscape(picture->name);
        // Each picture goes in at the very bottom, so a second one lies below the first.
        thumb.parts.insert(thumb.parts.begin(), std::move(shown));  // below the frame
    }
    return thumb;
}

}  // namespace rt::sketch
