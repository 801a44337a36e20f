// Full screens: a header, tabs, the body with what matters most on the left, and a row of actions.
#include "runtime/base/type.h"
#include "runtime/standin/art/pictures.h"
#include "runtime/standin/screen/composer.h"

namespace rt::sketch {
namespace {

// Builds a full screen by handing one shrinking list of items from step to step. FullScreen takes
// the shelves first, then lets Header, Tabs, AddStrip, Main, Foot and Side each take what suits
// them; Side comes last and gets what the others left. Header and AddStrip also remove the shelves
// they draw, so that Main does not draw them again. AddPages runs the same Main, Foot and Side for
// each page within the screen. Changing the order of these calls changes which step gets an item.
int CountParts(const Node& node) {
    int count = 1;
    for (auto& part : node.parts) count += CountParts(part);
    return count;
}

// Where nothing leads, equal columns: each card goes to the emptiest one.
std::vector<Node> Columns(Node side) {
    // The cards are moved out first, so that the columns copied from side below carry its settings
    // but none of its cards.
    auto cards = std::exchange(side.parts, {});
    side.size.x = 10;
    side.grow.x = 1;
    // Half as many columns as cards, rounded up, from 1 to 3: two cards share one column, three or
    // four get two, five or more get three.
    std::vector<Node> columns(std::clamp<std::size_t>((cards.size() + 1) / 2, 1, 3), side);
    for (auto& card : cards) {
        card.grow.y = 0;
        // Size is judged by the number of nodes, nested ones included, counted anew for each card.
        // Among equals the leftmost column wins.
        std::ranges::min_element(columns, {}, CountParts)->Add(std::move(card));
    }
    // The other cards have a grow of 0, so the small share given to the last one is enough for it
    // to take the height that is left.
    for (auto& column : columns)
        if (!column.parts.empty()) column.parts.back().grow.y = .01f;
    return columns;
}

// "daily weekly" beside "tabToggles"
bool IsTab(const Item& item) { return item->Is(ControlKind::Toggle) && item->Named("tab tabs"); }
bool IsFilter(const Item& item) { return item->Is(ControlKind::Toggle) && item->Named("filter sort"); }
// A shorter list of words than the function of the same name for panels has: a map or a character
// is not made the large picture here.
bool IsWide(const Item& item) { return IsPicture(item) && item->Named("banner boss video movie"); }
// Names are left out because Main may use one as the heading, and Fill puts one at the head of a
// card.
bool IsFact(const Item& item) { return IsText(item) && !IsProse(*item.part) && !item->Named("name"); }

Node Drawer(Node side) {
    Node over = Row(0, -1);
    over.name = "drawer";
    over.apart = true;
    // The spring takes the free width and so pushes the side to the far end of the row.
    over.Add(Spring());
    over.Add(std::move(side));
    return over;
}

}  // namespace

Node Composer::FullScreen(Items items) {
    Node screen = Column(20);
    screen.name = "screen";
    screen.padding = {style::marginX, style::marginY};
    auto shelves = TakeShelves(items);
    // Must run before AddStrip and Main, as it removes the shelves of amounts that it draws
    // itself.
    screen.Add(Header(items, shelves));
    if (Items tabs = Take(items, IsTab); !tabs.empty()) screen.Add(Tabs(tabs, items));
    Node body = Row(24, -1);
    body.name = "body";
    body.grow.y = 1;
    AddStrip(body, shelves);
    // The three are built from left to right. Foot has to pick its buttons and facts before Side
    // clears the loose items, and both need to know whether main has anything in it.
    Node main = Main(items, shelves), foot = Foot(items, !main.parts.empty()), side = Side(items, !main.parts.empty());
    // Also true when side has no parts at all. Then main is added even if it is empty, and the
    // check further down keeps an empty drawer out.
    bool drawer = std::ranges::none_of(side.parts, &Node::InFlow);  // it opens over the rest
    if (main.parts.empty() && !drawer) {
        for (auto& column : Columns(std::move(side))) body.Add(std::move(column));
    } else {
        body.Add(std::move(main));
        if (!side.parts.empty()) body.Add(drawer ? Drawer(std::move(side)) : std::move(side));
    }
    screen.Add(std::move(body));
    if (!foot.parts.empty()) screen.Add(std::move(foot));
    return screen;
}

Node Composer::Header(Items& items, std::vector<Shelf>& shelves) {
    Node header = Row(18);
    header.name = "header";
    header.size.y = header.least.y = style::headerHeight;
    Node back = Layers();  // of several ways out, code shows one
    for (auto& close : Take(items, IsClose)) {
        bool first = back.parts.empty();
        // The buttons lie on top of each other, so those after the first start hidden; one that is
        // already hidden stays so.
        back.Add(IconButtonOf(close, 68, "back")).hidden |= !first;
    }
    // The outline's own way back is used just when no close button was found among the items.
    if (auto& own = scopes[0].outline->back; own && back.parts.empty()) back.Add(IconButtonOf({0, &*own, {}}, 68));
    if (!back.parts.empty()) header.Add(std::move(back));
    header.Add(Text(title, style::title, style::ink, true));
    for (auto& help : Take(items, IsHelp)) header.Add(IconButtonOf(help, 56, "tip"));
    header.Add(Spring());
    for (auto& counter : Take(items, ControlKind::Counter))
        for (int i = 0; i < Times(counter); ++i) header.Add(CounterOf(counter, i));
    // The first sample tells whether a shelf holds amounts. Such a shelf is drawn here as a row
    // and then erased, all in one pass.
    std::erase_if(shelves, [&](Shelf& shelf) {
        bool amounts = !shelf.samples.empty() && shelf.samples[0]->Is(ControlKind::Counter);
        if (amounts) {
            Node& row = header.Add(ContentOf(shelf.contents, shelf.samples, true));
            row.role = Role::None;
            row.align = .5f;
            row.pack = 1;
            row.grow.x = 9;
        }
        return amounts;
    });
    return header;
}

Node Composer::Tabs(const Items& toggles, Items& items) {
    Node tabs = Row(12);
    tabs.name = "tabs";
    // At most one group is taken, so a second one is still there for AddTools to put on the
    // filters.
    for (auto& group : Take(items, ControlKind::Tabs, 1)) Use(tabs, group);
    for (auto& toggle : toggles)
        for (int i = 0; i < Times(toggle); ++i) tabs.Add(ToggleOf(toggle, i, style::tabHeight)).least.x = 220;
    return tabs;
}

// A list of tabs stands on the left.
void Composer::AddStrip(Node& body, std::vector<Shelf>& shelves) {
    // Goes by the name of the sample's component; a sample without a component does not make a
    // strip.
    auto isTab = [](auto& sample) { return sample->component && HasAny(SplitName(sample->component->name), "toggle tab"); };
    auto strip = std::ranges::find_if(shelves, [&](auto& shelf) { return std::ranges::any_of(shelf.samples, isTab); });
    if (strip == shelves.end()) return;
    Node& list = body.Add(ListOf(*strip));
    // Equal size and least width, with no grow, hold the strip at its width; ListOf had let it
    // grow sideways.
    list.size.x = list.least.x = style::stripWidth;
    list.grow.x = 0;
    // Comes last, because erasing ends the use of the iterator that the list was built from.
    shelves.erase(strip);
}

// The list, the board or the large picture, with what searches and filters it above.
Node Composer::Main(Items& items, const std::vector<Shelf>& shelves) {
    Node main = Column(16);
    main.name = "main";
    main.grow = {1, 1};
    AddPages(main, items);
    // Without a list there is nothing to search or filter, so such inputs and buttons stay in the
    // items for Foot and Side.
    if (!shelves.empty()) AddTools(main, items);
    AddPictures(main, items);
    for (auto& shelf : shelves) main.Add(ListOf(shelf));
    for (auto& board : Take(items, ControlKind::Board)) main.Add(BoardOf(board));
    for (auto& model : Take(items, ControlKind::Model)) main.Add(FigureOf(model));
    // Has to follow the pictures, boards and figures, since it makes low banners of whatever main
    // holds by then.
    if (shelves.empty()) AddHearts(main, items);
    // Counted after the steps above have taken their share. The heading is put in front of what is
    // already there, and an empty main gets none.
    if (Survey rest(items); !main.parts.empty() && rest.texts == 1 && !rest.panels)  // a name alone is its title
        for (auto& name : Take(items, [](auto& item) { return IsText(item) && item->Named("name title"); }))
            main.parts.insert(main.parts.begin(), LabelOf(name, style::heading, style::ink, true));
    return main;
}

// Panels with a list or a figure of their own stand beside each other; those that are hidden at first take the same place.
void Composer::AddHearts(Node& main, Items& items) {
    Items hearts = Take(items, [](auto& item) { return IsPanel(item) && Survey(item).leads; });
    if (hearts.empty()) return;
    for (auto& banner : main.parts) {
        banner.grow.y = 0;
        banner.size.y = 110;
    }
    Node layers = Layers(), row = Row(24, -1);
    layers.name = "hearts";
    layers.grow = row.grow = {1, 1};
    for (auto& panel : hearts) {
        Node node = PanelOf(panel);
        node.grow = {1, 1};
        // Panels that are off go straight into the layers, each over the whole place, while the
        // others share the row that is added after them.
        node.folds = true;
        (panel->off ? layers : row).Add(std::move(node));
    }
    if (!row.parts.empty()) layers.Add(std::move(row));
    main.Add(std::move(layers));
}

// Containers of which code shows one at a time: each gets the whole place.
void Composer::AddPages(Node& main, Items& items) {
    // A container with nothing that leads still becomes a page from five items on; smaller ones
    // are left for Side, which makes cards of them.
    Items pages = Take(items, [](auto& item) { return IsContainer(item) && (Survey(item).leads || item.inside.size() > 4); });
    if (pages.empty()) return;
    Node& layers = main.Add(Layers());
    layers.name = "pages";
    layers.grow = {1, 1};
    for (auto& page : pages) {
        // Taken as a copy, because the steps below remove items and the page itself is not to be
        // changed.
        Items inside = page.inside;
        auto shelves = TakeShelves(inside);
        Node area = Main(inside, shelves), foot = Foot(inside, true), side = Side(inside, true);
        Use(area, page);
        // The first page keeps the state that Use gave it, and those after it start hidden.
        area.hidden |= !layers.parts.empty();
        // On a page, side and foot go below the main part in the same column, not beside it.
        if (!side.parts.empty()) area.Add(std::move(side));
        if (!foot.parts.empty()) area.Add(std::move(foot));
        layers.Add(std::move(area));
    }
}

void Composer::AddTools(Node& main, Items& items) {
    Node tools = Row(12);
    tools.name = "tools";
    for (auto& toggle : Take(items, IsFilter))
        for (int i = 0; i < Times(toggle); ++i) tools.Add(ToggleOf(toggle, i));
    // A group is taken just when there are filters for it to rule over; else it stays in the
    // items.
    if (!tools.parts.empty())
        for (auto& group : Take(items, ControlKind::Tabs, 1)) Use(tools, group);
    Items inputs = Take(items, ControlKind::Input);
    for (auto& input : inputs) tools.Add(InputOf(input));
    // With no input between them, a spring parts the filters from the buttons.
    if (inputs.empty() && !tools.parts.empty()) tools.Add(Spring());
    for (auto& button : Take(items, [](auto& item) { return IsButton(item) && item->Means("search refresh filter sort"); }))
        tools.Add(ButtonOf(button));
    if (!tools.parts.empty()) main.Add(std::move(tools));
}

// Large pictures, with the buttons that turn to the next one on both sides.
void Composer::AddPictures(Node& main, Items& items) {
    for (auto& picture : Take(items, IsWide)) {
        Node& wide = main.Add(PictureOf(picture, {300, 190}));
        wide.picture = DrawLandscape(picture->name);
        wide.flow = Flow::Row;
        wide.align = .5f;
        wide.padding = {20, 0};
        wide.grow = {1, 1};
        // Two turn buttons end up at the left and right edges with a spring between them. The
        // first large picture takes up to two, and a later one gets what remains.
        for (auto& turn : Take(items, IsTurn, 2)) {
            if (!wide.parts.empty()) wide.Add(Spring());
            wide.Add(IconButtonOf(turn, 64));
        }
    }
}

// Loose facts share a card, and so do short panels if there is something beside them.
Node Composer::Side(Items& items, bool beside) {
    Node side = Column(16);
    side.name = "side";
    side.size.x = style::sideWidth;
    side.least.x = 460;
    side.live = side.folds = true;
    // Panels and containers are set aside first, so that the survey counts loose things alone and
    // Fill puts just those on the info card.
    Items panels = Take(items, ControlKind::Panel), containers = Take(items, IsContainer);
    if (Survey loose(items); loose.texts + loose.pictures + loose.others > 0) {
        Node& info = side.Add(Panel());
        info.name = "info";
        Fill(info, std::move(items));
        // The items were moved away, and clearing leaves the caller a list that is surely empty.
        items.clear();
    }
    Node notes = Panel();
    notes.name = "notes";
    for (auto& panel : panels) {
        // A panel shares the notes card if it is small, is not off and main has something to show;
        // else it gets a card of its own.
        if (!beside || !Survey(panel).Small() || panel->off) {
            side.Add(PanelOf(panel));
            continue;
        }
        if (!notes.parts.empty()) notes.Add(Rule());
        notes.Add(PanelOf(panel, true));
    }
    for (auto& container : containers) {
        Node& card = side.Add(Panel());
        Use(card, container);
        Fill(card, container.inside);
    }
    if (!notes.parts.empty()) side.Add(std::move(notes));
    if (!side.parts.empty()) side.parts.back().grow.y = .01f;
    return side;
}

void Composer::AddFact(Node& row, const Item& text) {
    row.Add(Text(Caption(text->meaning), style::text, style::soft));
    AddText(row, text, style::control, style::gold, true);
}

// A few loose facts stand on the left: they would be lost on a panel of their own. The button that leads on comes last.
Node Composer::Foot(Items& items, bool withFacts) {
    Node foot = Row(16, -1);
    foot.name = "foot";
    foot.live = true;
    // Turn buttons are left behind, so those that AddPictures did not use reach Side and are drawn
    // there by Fill.
    Items buttons = Take(items, [](auto& item) { return IsButton(item) && !IsTurn(item); });
    for (auto& panel : Take(items, [](auto& item) { return IsPanel(item) && Survey(item).OnlyCount(); })) {
        Node& row = foot.Add(Row(12));
        Use(row, panel);
        for (auto& text : Open(panel, row)) AddFact(row, text);
    }
    Survey loose(items);
    // Every loose text must be a fact. Two facts and a name make three texts but two facts, so all
    // of them stay for Side.
    bool few = loose.texts <= 3 && loose.pictures < 3 && !loose.others && std::ranges::count_if(items, IsFact) == loose.texts;
    if (withFacts && few) {
        for (auto& text : Take(items, IsFact)) AddFact(foot, text);
        for (auto& picture : Take(items, ControlKind::Picture))
            for (int i = 0; i < Times(picture); ++i) foot.Add(PictureOf(picture, {56, 56}, i));
    }
    Items panels = Take(items, [](auto& item) { return IsPanel(item) && Survey(item).OnlyButtons(); });
    if (buttons.empty() && panels.empty()) return foot;
    foot.Add(Spring());
    auto add = [&](Node& to, Items all) {
        // False sorts before true, so buttons of the main tone move to the end and the others keep
        // their order.
        std::ranges::stable_sort(all, {}, [](auto& item) { return ToneOf(item->meaning) == Tone::Main; });
        for (auto& button : all)
            for (int i = 0; i < Times(button); ++i) to.Add(ButtonOf(button, i));
    };
    // These buttons keep a row of their own, tied to their panel by Use, and stand before the
    // loose ones.
    for (auto& panel : panels) {
        Node& row = foot.Add(Row(16, -1));
        row.live = true;
        Use(row, panel);
        Items inside = Open(panel, row);
        add(row, Take(inside, IsButton));
    }
    add(foot, buttons);
    return foot;
}

}  // namespace rt::sketch
