/*
 * Builds the small Node trees that sketched screens are put together from, from bare rows and
 * texts up to buttons, chips and sliders. Each function that makes a piece returns it by value, so
 * the caller owns it and can still change it. The larger pieces use the smaller ones: a layout
 * function gives the frame, On puts a surface behind it, and Add places texts and icons inside.
 * Parts get a role where they have a job within their piece, such as the fill of a bar or the two
 * looks of a chip.
 */
#include "runtime/standin/screen/pieces.h"

#include "runtime/standin/art/palette.h"
#include "runtime/standin/art/pictures.h"
#include "runtime/standin/art/surface.h"

namespace rt::sketch {
namespace {

// The reference stays valid, since the surfaces are constants that live as long as the program.
const style::Surface& SurfaceOf(Tone tone) {
    return tone == Tone::Main ? style::main : tone == Tone::Danger ? style::danger : style::plain;
}

}  // namespace

// Danger is asked first, so one such word outweighs the others: "delete" with "save" is Danger,
// not Main. "summon" alone stays Plain and needs "ten" beside it to become Main.
Tone ToneOf(const Words& meaning) {
    if (HasAny(meaning, "leave disband delete remove block logout reject")) return Tone::Danger;
    if (HasAny(meaning, "start confirm ok enter buy receive claim join battle save prize get")) return Tone::Main;
    return HasAny(meaning, "summon") && HasAny(meaning, "ten") ? Tone::Main : Tone::Plain;
}

Node Row(float gap, float align) {
    Node node;
    node.flow = Flow::Row;
    node.gap = gap;
    node.align = align;
    return node;
}

// Sets no flow, so it depends on a new Node being a column already.
Node Column(float gap) {
    Node node;
    node.gap = gap;
    return node;
}

Node Grid(float column, float gap) {
    Node node;
    node.flow = Flow::Grid;
    node.column = column;
    node.gap = gap;
    return node;
}

Node Layers() {
    Node node;
    node.flow = Flow::Stack;
    return node;
}

// Grows both ways, so that it serves in a row as well as in a column.
Node Spring() {
    Node node;
    node.grow = {1, 1};
    return node;
}

Node On(const style::Surface& surface, Node content) {
    content.picture = DrawSurface(surface);
    content.solid = true;
    return content;
}

// Replaces the whole style, so an alignment has to be set afterwards, as Centered does.
Node Text(std::string text, float size, Color color, bool bold) {
    Node node;
    node.name = "text";
    node.text = std::move(text);
    node.style = {.size = size, .color = color, .bold = bold};
    return node;
}

Node Centered(Node text) {
    text.style.align = HorizontalAlign::Center;
    return text;
}

// Size and least are the same, so the picture offers no room to shrink.
Node Picture(SpritePtr picture, Vector2 size) {
    Node node;
    node.name = "picture";
    node.picture = std::move(picture);
    node.size = node.least = size;
    return node;
}

Node IconNode(const Icon& icon, float side, Color color) {
    Node node = Picture(IconSprite(icon), {side, side});
    node.name = "icon";
    node.tint = color;
    return node;
}

// Asks for a height of 76 but accepts 62. A null icon is allowed and leaves the caption as the
// only part.
Node Button(std::string caption, const Icon* icon, Tone tone) {
    Node button = On(SurfaceOf(tone), Row(12));
    button.padding = {28, 6};
    button.size.y = style::buttonHeight;
    button.least = {150, style::smallButtonHeight};
    button.pack = .5f;
    // The gold surface is light and needs dark ink; the surfaces of the other tones are darker and
    // take the light one.
    Color ink = tone == Tone::Main ? style::onGold : style::ink;
    if (icon) button.Add(IconNode(*icon, 34, ink)).role = Role::Picture;
    button.Add(Centered(Text(std::move(caption), style::control, ink, true))).role = Role::Text;
    return button;
}

// Padding and icon add up to the side: for 100 they are 24 + 52 + 24. Change one factor and the
// other has to follow.
Node IconButton(const Icon& icon, float side) {
    style::Surface face = style::plain;
    face.radius = side * .3f;
    Node button = On(face, Layers());
    button.size = button.least = {side, side};
    button.padding = {side * .24f, side * .24f};
    button.Add(IconNode(icon, side * .52f)).role = Role::Picture;
    return button;
}

// The face takes its colours from a seed made of the address, not from the shared surfaces.
// Padding and icon fill the side here too: for 100, 21 + 58 + 21.
Node TileButton(std::string caption, const Icon& icon, const std::string& address, float side) {
    Seed seed(address);
    style::Surface face{Hue(seed, .44f), Hue(seed, .27f), Hue(seed, .58f), side * .28f, 3, 0, 8};
    Node tile = On(face, Layers());
    tile.name = "tile";
    tile.size = tile.least = {side, side};
    tile.padding = {side * .21f, side * .21f};
    tile.Add(IconNode(icon, side * .58f)).role = Role::Picture;
    Node button = Column(4);
    button.align = .5f;
    // The caption may be wider than the tile: with a side of 100 the column asks for 144 and
    // accepts 120.
    button.size.x = side + 44;
    button.least.x = side + 20;
    button.Add(std::move(tile));
    button.Add(Centered(Text(std::move(caption), style::small, style::ink, true))).role = Role::Text;
    return button;
}

Node Chip(std::string caption, float height) {
    Node chip = Layers();
    chip.size.y = height;
    chip.least = {96, height};
    // Both looks are built, one on the other, each with its own copy of the caption, because the
    // text colour differs as well as the surface.
    for (Role role : {Role::Off, Role::On}) {
        bool on = role == Role::On;
        Node& face = chip.Add(On(on ? style::chipOn : style::chip, Row()));
        face.role = role;
        face.name = on ? "on" : "off";
        face.padding = {24, 4};
        face.pack = .5f;
        face.Add(Centered(Text(caption, style::text, on ? style::onGold : style::soft, true)));
    }
    return chip;
}

Node Heading(std::string text) {
    Node heading = Row(12);
    style::Surface mark{style::gold, Color::Hex(0xE89B35), {}, 4, 0};
    heading.Add(Picture(DrawSurface(mark), {7, 34}));
    heading.Add(Text(std::move(text), style::heading, style::ink, true));
    return heading;
}

Node Rule() {
    style::Surface line{Color::Hex(0x3A4770), Color::Hex(0x3A4770), {}, 0, 0};
    Node rule = Picture(DrawSurface(line), {0, 2});
    rule.name = "line";
    return rule;
}

Node Panel() {
    Node panel = On(style::panel, Column(style::gap));
    panel.padding = {style::panelPadding, style::panelPadding};
    return panel;
}

Node Bar(Color color, float height) {
    static constexpr float rim = 3;
    Node bar = On(style::track, Layers());
    bar.size = {200, height};
    bar.least = {80, height};
    bar.grow.x = 1;
    bar.padding = {rim, rim};
    // The fill goes into a range of its own inside the rim: a height of 22 less 3 on either side
    // leaves 16.
    Node& range = bar.Add(Layers());
    range.name = "range";
    range.role = Role::Range;
    Node& fill = range.Add(Picture(DrawSurface({Lighter(color, .25f), color, {}, 999, 0}), {}));
    fill.name = "fill";
    fill.role = Role::Fill;
    return bar;
}

Node Slider(Color color) {
    Node slider = Bar(color, 30);
    style::Surface look = style::main;
    look.radius = 999;
    // The handle is meant to stick out: it is 52 high, while the bar has 30 and only 24 inside its
    // rim.
    Node& handle = slider.Add(Picture(DrawSurface(look), {52, 52}));
    handle.name = "handle";
    handle.role = Role::Handle;
    handle.apart = true;
    return slider;
}

}  // namespace rt::sketch
