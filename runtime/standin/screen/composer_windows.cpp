// Screens that are no full page: the title screen, dialogs, and windows that open over a screen.
#include "runtime/standin/screen/composer.h"

namespace rt::sketch {
namespace {

// Centred, a little above the middle.
Node Around(Node window) {
    Node around = Column();
    around.align = .5f;
    // Of the height left over, 45% goes above: with 1000 inside and a window of 600, 180 lie above
    // and 220 below.
    around.pack = .45f;
    around.padding = {style::marginX, style::marginY};
    around.Add(std::move(window));
    return around;
}

}  // namespace

// Everything that can be done besides starting stands small at the top.
Node Composer::TitleScreen(Items items) {
    Node screen = Column(24);
    screen.name = "screen";
    screen.padding = {60, 44};
    // The starts are taken out of the buttons already taken, so buttons keeps only what goes to
    // the top; both stay in the order of the items.
    Items buttons = Take(items, IsButton), starts = Take(buttons, [](auto& item) { return item->Means("start"); });
    Node top = Row(16, 0), middle = Column(), start = Row(16), foot = Row(20);
    top.name = "top";
    top.Add(Spring());
    for (auto& button : buttons) top.Add(TileOf(button, 80));
    // Takes the height left over, so that start and foot end up at the lower edge.
    middle.grow.y = 1;
    middle.pack = .45f;
    middle.Add(Centered(Text(title, 100, style::ink, true)));
    start.pack = .5f;
    for (auto& item : starts) {
        Node& button = start.Add(ButtonOf(item));
        // With size and least the same, wanted and needed come out equal, and the button keeps its
        // size as long as the row has room for what its parts need.
        button.size = button.least = {520, 104};
        button.parts.back().style.size = 40;
    }
    foot.name = "foot";
    for (auto& text : Take(items, IsText)) {
        bool first = foot.parts.empty();
        // The first text stands at the left; a later one follows a spring and is set to the right.
        if (!first) foot.Add(Spring());
        foot.Add(LabelOf(text, style::small, style::soft)).style.align = first ? HorizontalAlign::Left : HorizontalAlign::Right;
    }
    for (Node* part : {&top, &middle, &start, &foot}) screen.Add(std::move(*part));
    return screen;
}

Node Composer::Dialog(Items items) {
    Node screen = Around(Window(title, style::dialogWidth, std::move(items)));
    screen.name = "screen";
    return screen;
}

// Lies over a scene or another screen: figures and small buttons, and everything else on a plate at the lower edge.
Node Composer::Overlay(Items items) {
    Node screen = Layers();
    screen.name = "screen";
    Node figures = Row(200, -1), front = Column(), top = Row();
    figures.padding = {160, 60};
    // Each Take removes what it returns, so once models, toggles and buttons are out, items holds
    // just what the plate gets.
    for (auto& model : Take(items, ControlKind::Model)) figures.Add(FigureOf(model));
    if (!figures.parts.empty()) screen.Add(std::move(figures));
    front.padding = {style::marginX, 36};
    front.pack = 1;
    front.align = .5f;
    top.name = "top";
    top.grow.x = 1;
    top.Add(Spring());
    for (auto& toggle : Take(items, ControlKind::Toggle))
        for (int i = 0; i < Times(toggle); ++i) top.Add(ToggleOf(toggle, i));
    for (auto& button : Take(items, IsButton))
        for (int i = 0; i < Times(button); ++i) top.Add(ButtonOf(button, i, true));
    front.Add(std::move(top));
    front.Add(Spring());
    if (!items.empty()) {
        Node plate = On(style::glass, Column(12));
        plate.name = "plate";
        plate.padding = {40, 28};
        plate.size.x = 1400;
        Fill(plate, std::move(items));
        // Checked after Fill as well, so that a plate that got no parts is not shown.
        if (!plate.parts.empty()) front.Add(std::move(plate));
    }
    screen.Add(std::move(front));
    return screen;
}

Node Composer::WindowOf(const Item& panel) {
    static constexpr style::Surface dim{style::shade.Faded(.67f), style::shade.Faded(.67f), {}, 0, 0};
    Node holder;
    // Of holder only the scopes are used afterwards, and the window takes them over; what Open
    // returns becomes the contents.
    Items items = Open(panel, holder);
    Node window =
        Around(Window(Caption(panel->meaning.empty() ? panel->words : panel->meaning), style::windowWidth, std::move(items)));
    window.scopes = holder.scopes;
    Use(window, panel);
    window.hidden = true;
    return On(dim, std::move(window));
}

Node Composer::Window(const std::string& caption, float width, Items items) {
    Node window = Panel();
    window.name = "window";
    window.padding = {46, 38};
    window.gap = 22;
    window.size.x = window.least.x = width;
    window.folds = true;
    // Taken out before Fill, or the close buttons would go into the body as well as the head.
    Items closes = Take(items, IsClose);
    Node& head = window.Add(Row(16));
    // This refers into the parts of head, which may move in memory when the close buttons are
    // added below; so its growth and alignment are set before that.
    Node& text = head.Add(Text(caption, 42, style::ink, true));
    text.grow.x = 1;
    if (closes.empty()) text.style.align = HorizontalAlign::Center;
    for (auto& close : closes) head.Add(IconButtonOf(close, 60, "close"));
    Fill(window, std::move(items));
    return window;
}

}  // namespace rt::sketch
