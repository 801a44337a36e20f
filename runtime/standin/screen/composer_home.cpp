// The home screen: who plays, what is new, and the way to everything else, around a figure.
#include "runtime/base/type.h"
#include "runtime/standin/art/pictures.h"
#include "runtime/standin/art/surface.h"
#include "runtime/standin/screen/composer.h"

namespace rt::sketch {
namespace {

constexpr float tileWidth = 136, tileGap = 16;

// The returned test keeps only a view of the words, so they have to outlive it, as string literals
// do.
auto PanelNamed(std::string_view words) {
    return [=](const Item& item) { return IsPanel(item) && item->Named(words); };
}
bool IsMenu(const Item& item) { return IsPanel(item) && HasAny(SplitName(item->component->name), "menu dock"); }

// At the side of the screen, so far down.
Node Beside(Node grid, float down) {
    Node column = Column();
    column.align = 0;
    column.pack = down;
    column.Add(std::move(grid));
    return column;
}

}  // namespace

Node Composer::HomeScreen(Items items) {
    Node screen = Layers();
    screen.name = "screen";
    Items buttons;
    // Figures go first: they are added to the screen before the front and so lie behind it, and
    // their buttons lead the list that is shared out below.
    for (auto& figure : Take(items, [](auto& item) { return IsPanel(item) && Survey(item).leads; }))
        screen.Add(BehindOf(figure, buttons));

    Node top = Row(20, 0), middle = Row(20, -1), low = Row(16, 1);
    top.name = "top";
    for (auto& plate : Take(items, PanelNamed("player information profile user"))) top.Add(PlateOf(plate));
    top.Add(Spring());
    for (auto& banner : Take(items, PanelNamed("banner slide"))) top.Add(BannerOf(banner));

    middle.name = "middle";
    middle.grow.y = 1;
    for (auto& container : Take(items, IsContainer)) {
        // Only the buttons of a container are placed here. The grid stands for the container field
        // itself, so hiding the container hides all its tiles.
        Node grid = DockOf(Take(container.inside, IsButton), 3);
        Use(grid, container);
        middle.Add(Beside(std::move(grid), .35f));
    }
    std::ranges::move(Take(items, IsButton), std::back_inserter(buttons));
    // Only if no container stands at the left do loose buttons go there, nine at most. Of twelve,
    // nine make three columns at the left and three make one column at the right; of five, all go
    // left and the right side stays empty.
    if (middle.parts.empty() && buttons.size() > 4) middle.Add(Beside(DockOf(Take(buttons, IsButton, 9), 3), .35f));
    middle.Add(Spring());
    if (!buttons.empty()) middle.Add(Beside(DockOf(buttons, buttons.size() > 4 ? 2 : 1), .3f));

    low.name = "low";
    // Menus are panels too, so they have to be taken before the loop below, which makes a guide of
    // every panel that is left.
    Items menus = Take(items, IsMenu);
    Node guides = Column(12);
    guides.name = "guides";
    for (auto& panel : Take(items, IsPanel)) guides.Add(GuideOf(panel));
    if (!guides.parts.empty()) low.Add(std::move(guides));
    low.Add(Spring());
    for (auto& menu : menus) low.Add(MenuOf(menu));

    Node& front = screen.Add(Column(18));
    front.name = "front";
    front.padding = {40, 30};
    // The rows are moved, so nothing may be added to them after this point.
    for (Node* part : {&top, &middle, &low}) front.Add(std::move(*part));
    return screen;
}

// The figure in the middle; its buttons join the others.
Node Composer::BehindOf(const Item& panel, Items& buttons) {
    Node behind = Column(0);
    Use(behind, panel);
    // Models and buttons are all that is used of the figure's panel here.
    Items items = Open(panel, behind);
    for (auto& model : Take(items, ControlKind::Model)) behind.Add(FigureOf(model));
    behind.Add(Column()).size.y = 190;  // the menu stands there
    std::ranges::move(Take(items, IsButton), std::back_inserter(buttons));
    return behind;
}

Node Composer::BannerOf(const Item& panel) {
    static constexpr style::Surface frame{style::clear, style::clear, Color::Hex(0xFFFFFF, .3f)};
    Node banner = Picture(DrawLandscape(panel->name), {520, 190});
    banner.least.x = 300;
    // As a stack, the landscape can carry the frame over its whole area.
    banner.flow = Flow::Stack;
    Use(banner, panel);
    // Called for its effect alone: it opens the scope of the banner on this node and records its
    // links. The items it returns are dropped, as the banner shows none of them.
    Open(panel, banner);
    banner.Add(Picture(DrawSurface(frame), {}));
    return banner;
}

Node Composer::DockOf(const Items& buttons, int columns) {
    Node grid = Grid(tileWidth, tileGap);
    grid.name = "dock";
    grid.live = true;
    // The width fits the columns exactly, with no gap after the last, so the grid breaks where it
    // should: three columns take 3 * 152 - 16 = 440, a single one 136.
    grid.size.x = grid.least.x = float(columns) * (tileWidth + tileGap) - tileGap;
    for (auto& button : buttons) grid.Add(TileOf(button, 92));
    return grid;
}

// The first way is the largest, at the right end.
Node Composer::MenuOf(const Item& panel) {
    Node row = Row(12, 1);
    row.live = true;
    Use(row, panel);
    // The three lists are made from left to right, each out of the one before. Of the ways play,
    // shop and heroes, play ends up in first, and ways keeps shop and heroes for the smaller
    // tiles.
    Items items = Open(panel, row), ways = Take(items, IsButton), first = Take(ways, IsButton, 1);
    for (auto& way : ways) row.Add(TileOf(way, 96));
    for (auto& way : first) row.Add(TileOf(way, 150));
    return row;
}

// Who plays, with small buttons beside.
Node Composer::PlateOf(const Item& panel) {
    Node row = Row(14, 0);
    Use(row, panel);
    Items items = Open(panel, row), buttons = Take(items, IsButton);
    Node plate = On(style::glass, Row(18));
    plate.name = "plate";
    plate.padding = {16, 16};
    plate.size.x = 660;
    for (auto& picture : Take(items, IsPicture)) {
        // Has to be asked before the picture is added. The first one is large and shows a bust
        // whatever its field is called, but the field still refers to it.
        bool first = plate.parts.empty();
        Node& shown = plate.Add(PictureOf(picture, first ? Vector2{112, 112} : Vector2{44, 44}));
        if (first) shown.picture = DrawBust(panel->name);
    }
    Node& about = plate.Add(Column(6));
    about.grow.x = 1;
    Node& line = about.Add(Row());
    for (auto& name : Take(items, [](auto& item) { return IsText(item) && item->Named("name"); }, 1))
        line.Add(LabelOf(name, 34, style::ink, true)).grow.x = 1;
    for (auto& level : Take(items, [](auto& item) { return IsText(item) && item->Named("level lv"); }, 1))
        AddText(line, level, style::control, style::gold, true);
    for (auto& bar : Take(items, IsBar)) about.Add(BarOf(bar));
    // Name and level are already gone, so only the other texts are paired, each behind a caption
    // made from its meaning.
    for (Items pair = Take(items, IsText, 2); !pair.empty(); pair = Take(items, IsText, 2)) {
        Node& facts = about.Add(Row());
        facts.live = true;
        for (auto& text : pair) {
            facts.Add(Text(Caption(text->meaning), style::small, style::soft));
            AddText(facts, text, style::small, style::ink, true);
        }
    }
    for (auto& texts : Take(items, ControlKind::Text)) {
        Node& list = about.Add(Row());
        list.live = true;
        // The sample text is cleared only after LabelOf has set the room for the longest value, so
        // each entry starts out blank but keeps its space.
        for (int i = 0; i < texts->entries; ++i) list.Add(LabelOf(texts, style::small, style::good, false, i)).text.clear();
    }
    row.Add(std::move(plate));
    Node& small = row.Add(Column(10));
    for (auto& button : buttons) small.Add(IconButtonOf(button, 62));
    return row;
}

// What there is to do next. With a single button, all of it is that button.
Node Composer::GuideOf(const Item& panel) {
    Node guide = On(style::glass, Row());
    Use(guide, panel);
    guide.padding = {18, 10};
    guide.size.x = 440;
    guide.least.y = 76;
    Items items = Open(panel, guide), buttons = Take(items, IsButton);
    for (auto& picture : Take(items, IsPicture)) guide.Add(PictureOf(picture, {52, 52}));
    // Only pictures can have been added so far, so no parts means no picture field, and an emblem
    // takes its place.
    if (guide.parts.empty()) guide.Add(Picture(DrawEmblem(panel->name, panel->meaning), {52, 52}));
    guide.Add(Text(Caption(panel->meaning), style::text, style::ink, true)).grow.x = 1;
    for (auto& text : Take(items, IsText)) AddText(guide, text, style::text, style::gold, true);
    // A single button shares the node of the guide, which makes the whole guide the place to
    // touch. Two or more need a place each and become small icons at the end.
    if (buttons.size() == 1) Use(guide, buttons[0]);
    else
        for (auto& button : buttons) guide.Add(IconButtonOf(button, 56));
    return guide;
}

}  // namespace rt::sketch
