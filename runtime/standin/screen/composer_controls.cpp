// Single fields: buttons with their captions and prices, facts, pictures, amounts.
#include "runtime/base/type.h"
#include "runtime/standin/art/pictures.h"
#include "runtime/standin/art/surface.h"
#include "runtime/standin/screen/composer.h"
#include "runtime/standin/screen/values.h"

namespace rt::sketch {
namespace {

// A label given for this entry wins. Otherwise the words of the field are used, and a list counts
// from 1: entry 2 of a list of slots ends in "3".
std::string CaptionOf(const Part& part, int entry = 0) {
    if (entry < int(part.labels.size())) return Caption(part.labels[std::size_t(entry)]);
    Words words = part.meaning.empty() ? part.words : part.meaning;
    // A lone word is kept, so that a field called just "open" still has a caption.
    if (words.size() > 1) Drop(words, "open temp tab");
    std::string caption = Caption(words);
    return part.entries ? caption + " " + std::to_string(entry + 1) : caption;
}

bool IsPerson(const Words& words) { return HasAny(words, "hero heroes character charater player portrait troop unit card face"); }

}  // namespace

// Records that the field refers to this node. Several fields may share one node: the first one
// names it, and a single field that is off hides it, whatever the others say.
void Use(Node& node, const Item& item, int entry) {
    if (node.uses.empty()) node.name = item->name;
    node.uses.push_back({item.scope, item.part, entry});
    node.hidden |= item->off;
}

// A class of controls may have fields of its own. Those that fit lie on what the control has anyway.
void Composer::Claim(Node& node, const Item& item, int entry) {
    // The control comes before its inner fields, so the node takes its name. Call this once the
    // parts of the node are in place, since inner fields are matched against the parts that exist
    // now.
    Use(node, item, entry);
    if (!item->component || OutlineOf(*item->component).parts.empty()) return;
    bool free = item->Is(ControlKind::Picture);
    for (auto& inner : Open(OutlineOf(*item->component), node, item.scope)) {
        // On a button, only a text without a meaning of its own counts as the caption. A text that
        // means something else, such as a price, must not take the caption's place.
        bool caption = inner->Is(ControlKind::Text) && (!item->Is(ControlKind::Button) || inner->meaning.empty());
        Role role = caption ? Role::Text : inner->Is(ControlKind::Picture) ? Role::Picture : Role::None;
        // A picture control is itself the picture, so its first inner picture shares the node. The
        // exchange lets that happen once; further pictures have to find a part.
        if (role == Role::Picture && std::exchange(free, false)) {
            Use(node, inner);  // the picture itself
            continue;
        }
        // Only direct parts that no field uses yet are candidates, so two inner texts never share
        // one caption. Without the test for None, an inner field of another kind would land on the
        // first plain part. A field that finds no part gets no node here.
        auto part = std::ranges::find_if(
            node.parts, [&](auto& part) { return role != Role::None && part.role == role && part.uses.empty(); });
        if (part != node.parts.end()) Use(*part, inner);
    }
}

// What the button costs stands under its caption, or on a small button in place of it.
Node Composer::ButtonOf(const Item& button, int entry, bool small) {
    Tone tone = ToneOf(button->meaning);
    Color ink = tone == Tone::Main ? style::onGold : style::ink;
    // Each Take removes what it returns, so the order sorts the inner fields: prices first, then
    // pictures, and what stays in labels belongs to the caption.
    Items labels = button.inside, prices = Take(labels, [](auto& item) { return item->Named("price cost amount count free"); });
    Items icons = Take(labels, ControlKind::Picture), own;
    // Without a price, a picture that means the same as the button is its own icon. Pictures left
    // in icons mark a cost, and make the button priced even if no amount is given.
    if (prices.empty()) own = Take(icons, [&](auto& item) { return item->meaning == button->meaning; });
    bool priced = !prices.empty() || !icons.empty();
    Node node = Button(CaptionOf(*button.part, entry), small || priced ? nullptr : FindIcon(button->meaning), tone);
    // The caption is the last part only until the value row is added, so the labels have to be
    // tied to it here.
    for (auto& label : labels) Use(node.parts.back(), label);
    for (auto& picture : own) {
        // A button with nothing but a caption gets an empty picture in front of it, so that the
        // field has a node to refer to.
        if (node.parts.size() < 2) node.parts.insert(node.parts.begin(), Picture(DrawSurface(style::nothing), {34, 34}));
        Use(node.parts.front(), picture);
    }
    if (priced) {
        Node value = Row(8);
        value.name = "value";
        value.pack = .5f;
        value.live = true;
        for (auto& icon : icons) value.Add(PictureOf(icon, {36, 36})).picture = DrawEmblem("diamond", {"diamond"}, true);
        if (icons.empty()) value.Add(Picture(DrawEmblem("coin", {"coin"}, true), {34, 34}));
        for (auto& price : prices) value.Add(LabelOf(price, style::text, ink, true));
        node.flow = Flow::Column;
        node.gap = 0;
        // A caption that label fields refer to has to stay, as clearing the parts would take their
        // node away. A small button without labels shows the price alone.
        if (small && labels.empty()) node.parts.clear();
        else node.size.y = node.least.y = style::buttonHeight + 34;
        node.Add(std::move(value));
    }
    // Overrides the taller height set for a price, so small buttons in a row are equally high with
    // and without one.
    if (small) node.size.y = node.least.y = style::smallButtonHeight;
    Claim(node, button, entry);
    return node;
}

Node Composer::IconButtonOf(const Item& button, float side, const char* icon) {
    // An icon asked for by name goes before the one that fits the button, and "info" is the last
    // resort. The name must be one that FindIcon knows, because the result is dereferenced.
    auto* own = icon ? nullptr : FindIcon(button->meaning);
    Node node = IconButton(own ? *own : *FindIcon({icon ? icon : "info"}), side);
    Claim(node, button);
    return node;
}

Node Composer::TileOf(const Item& button, float side) {
    const Icon* icon = FindIcon(button->meaning);
    Node node = TileButton(CaptionOf(*button.part), icon ? *icon : *FindIcon({"star"}), button->name, side);
    Claim(node, button);
    return node;
}

Node Composer::ToggleOf(const Item& toggle, int entry, float height) {
    Node node = Chip(CaptionOf(*toggle.part, entry), height);
    if (!toggle.inside.empty()) {  // code writes the caption, so it must look well in both states
        // Replaces the chip and its caption, so the caption isn't shown twice. The two grounds
        // carry the roles Off and On, and the line with the labels is added after them to lie
        // above both.
        node = Layers();
        node.size.y = height;
        node.least = {96, height};
        node.Add(On(style::chip, Layers())).role = Role::Off;
        node.Add(On(style::pickedChip, Layers())).role = Role::On;
        Node& line = node.Add(Row(8));
        line.padding = {24, 4};
        line.pack = .5f;
        for (auto& label : toggle.inside)
            line.Add(label->Is(ControlKind::Text) ? Centered(LabelOf(label, style::text, style::ink, true))
                                                  : PictureOf(label, {36, 36}));
    }
    Claim(node, toggle, entry);
    return node;
}

Node Composer::LabelOf(const Item& text, float size, Color color, bool bold, int entry) {
    // Shows the first value but keeps room for the longest, so that a later text of that length
    // still fits.
    Value value = ValueOf(*text.part);
    Node label = Text(value.first, size, color, bold);
    label.room = value.longest;
    Use(label, text, entry);
    return label;
}

Node& Composer::AddText(Node& row, const Item& text, float size, Color color, bool bold) {
    // Icons are 1.3 times as high as the text: 26 beside text of size 20. The label is what is
    // returned, so callers can style it further.
    for (auto& icon : text.inside) row.Add(PictureOf(icon, Vector2{1, 1} * (size * 1.3f)));
    return row.Add(LabelOf(text, size, color, bold));
}

// Running text on a ground of its own, with its title above.
Node Composer::ProseOf(const Item& text) {
    Node well = On(style::well, Column());
    well.padding = {20, 14};
    well.least.y = 70;
    well.Add(LabelOf(text, style::text, style::soft)).lines = 4;
    if (text.inside.empty()) return well;
    Node titled = Column(6);
    for (auto& title : text.inside) titled.Add(LabelOf(title, style::text, style::gold, true));
    titled.Add(std::move(well));
    return titled;
}

// What it is on the left, how much on the right.
Node Composer::FactOf(const Item& text, int entry) {
    Node row = Row();
    row.least.y = 44;
    std::string caption = CaptionOf(*text.part, entry);
    for (auto& icon : text.inside) row.Add(PictureOf(icon, {40, 40}));
    row.Add(Text(caption, style::text, style::soft));
    row.Add(Spring());
    Node& value = row.Add(LabelOf(text, style::control, style::ink, true, entry));
    value.style.align = HorizontalAlign::Right;
    // If the sample value only repeats the caption, the row would say the same thing twice. The
    // node stays, as the field refers to it.
    if (value.text == caption) value.text.clear();
    return row;
}

Node Composer::PictureOf(const Item& picture, Vector2 size, int entry) {
    const char* owner = scopes[std::size_t(picture.scope)].outline->type->name;
    // Joins class, field and entry, as in "Shop.icon2", so that each entry of a list is drawn from
    // a name of its own.
    std::string address = owner + ("." + picture->name) + std::to_string(entry);
    Words words = picture->meaning, around = SplitName(owner);
    // The class around the picture has a say only if the field's own words say nothing: a plain
    // "icon" in a hero panel becomes a bust, a "coin" there doesn't.
    bool person = IsPerson(words) || (words.empty() && IsPerson(around));
    if (!FindIcon(words)) words = FindIcon(around) ? around : Words{"item"};
    Node node = Picture(person ? DrawBust(address) : DrawEmblem(address, words), size);
    Claim(node, picture, entry);
    return node;
}

Node Composer::FigureOf(const Item& model) {
    Node figure = Picture(DrawFigure(model->name), {420, 640});
    figure.least = {240, 260};
    figure.grow = {1, 1};
    Claim(figure, model);
    return figure;
}

Node Composer::BoardOf(const Item& board) {
    Node node = Picture(DrawBoard(board->name), {900, 560});
    node.least = {420, 260};
    node.grow = {1, 1};
    Claim(node, board);
    return node;
}

// An amount that the player owns: the first ones that nobody names are gems, coins and energy.
Node Composer::CounterOf(const Item& counter, int entry) {
    static const char* const usual[] = {"diamond", "coin", "energy"};
    // The count goes up only for amounts without an icon of their own, so a named one uses up no
    // turn. It runs on through the whole screen: the fourth unnamed amount is 3 % 3 = 0, gems
    // again.
    Words words = FindIcon(counter->meaning) ? counter->meaning : Words{usual[counters++ % 3]};
    Node node = On(style::glass, Row(10));
    node.padding = {8, 4};
    node.size.y = 56;
    node.least = {180, 56};
    // The roles of the emblem and the amount are what Claim looks for when the counter's class has
    // a picture and a text field.
    node.Add(Picture(DrawEmblem(counter->name + std::to_string(entry), words, true), {44, 44})).role = Role::Picture;
    Node& amount = node.Add(Text("0", style::text, style::ink, true));
    amount.room = "1,248,000";
    amount.style.align = HorizontalAlign::Right;
    amount.grow.x = 1;
    amount.role = Role::Text;
    node.Add(Column()).size.x = 8;
    Claim(node, counter, entry);
    return node;
}

Node Composer::StarsOf(const Item& stars, float side) {
    Node row = Row(2);
    row.pack = .5f;
    // Use and Open stand here in place of Claim, because the entries of an inner list have to be
    // spread over the stars, one each. Without such a list there are five stars that no field
    // refers to.
    Use(row, stars);
    Items inner = stars->component ? Open(OutlineOf(*stars->component), row, stars.scope) : Items();
    auto list = std::ranges::find_if(inner, [](auto& item) { return item->entries > 0; });
    for (int i = 0; i < (list == inner.end() ? 5 : list->part->entries); ++i) {
        Node& star = row.Add(Picture(DrawStar(), {side, side}));
        star.tint = style::gold;
        if (list != inner.end()) Use(star, *list, i);
    }
    return row;
}

Node Composer::BarOf(const Item& bar) {
    bool slider = bar->Is(ControlKind::Slider);
    Node meter = Row(), track = slider ? Slider(style::gold) : Bar(style::gold);
    // The field refers to the track, not to the row around it, so hiding the field hides the track
    // and leaves the caption. It has to be claimed before the track is moved into the row.
    Claim(track, bar);
    if (slider || !bar.inside.empty()) meter.Add(Text(CaptionOf(*bar.part), style::text, style::soft)).least.x = slider ? 120 : 0;
    if (slider) meter.least.y = 60;
    meter.Add(std::move(track));
    for (auto& text : bar.inside) meter.Add(LabelOf(text, style::text, style::ink, true)).room = "100 / 100";
    return meter;
}

Node Composer::InputOf(const Item& input) {
    Node well = On(style::well, Layers());
    well.padding = {20, 10};
    well.size.y = well.least.y = style::buttonHeight;
    well.least.x = 240;
    well.grow.x = 1;
    // The hint has a role of its own, which Claim never looks for, so an inner text field goes to
    // the empty text that lies over it.
    well.Add(Text(CaptionOf(*input.part) + "…", style::text, style::faint)).role = Role::Hint;
    Node& text = well.Add(Text("", style::text));
    text.role = Role::Text;
    text.room = "가나다라마바사";
    Claim(well, input);
    return well;
}

}  // namespace rt::sketch
