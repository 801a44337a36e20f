// Panels, and the usual order of things on them: who it is about, amounts, texts, lists, and below what can be done.
#include "runtime/standin/art/pictures.h"
#include "runtime/standin/screen/composer.h"

namespace rt::sketch {
namespace {

// Lays out what a panel holds, from top to bottom. PanelOf opens the panel, gives it a heading and
// hands its items to Fill, which calls one step after another. Each step takes its items out of
// the shared list, so the order of the calls settles both where a thing stands and which step gets
// it when several would accept it. Panels within panels go through PanelOf again, and figures send
// the rest through FillBeside and back into Fill.
bool IsWide(const Item& item) {
    return IsPicture(item) && item->Named("banner boss character charater video movie scene map story");
}

}  // namespace

Node Composer::PanelOf(const Item& panel, bool inner) {
    Node node = inner ? Column(12) : Panel();
    Use(node, panel);
    Items items = Open(panel, node), help = Take(items, IsHelp);
    // A panel with no words of its own, or just "title", gets no heading, nor does one with a
    // board. Help buttons bring the heading row back, as they need a place to stand.
    bool untitled = panel->meaning.empty() || panel->meaning == Words{"title"} || Any(items, ControlKind::Board);
    if (!untitled || !help.empty()) {
        Node& head = node.Add(Heading(Caption(panel->meaning)));
        head.Add(Spring());
        for (auto& button : help) head.Add(IconButtonOf(button, 48, "tip"));
    }
    Fill(node, std::move(items));
    return node;
}

void Composer::Fill(Node& into, Items items) {
    // FillBeside calls Fill again for the rest. The models are out of the items by then, so the
    // second call goes past this line.
    if (Items models = Take(items, ControlKind::Model); !models.empty()) return FillBeside(into, models, std::move(items));
    for (auto& board : Take(items, ControlKind::Board)) into.Add(BoardOf(board));
    // Must come before AddHead, which takes the pictures that are left as soon as it finds a name.
    for (auto& wide : Take(items, IsWide)) {
        Node& picture = into.Add(PictureOf(wide, {300, 240}));
        picture.picture = DrawLandscape(wide->name);
        picture.least = {240, 110};
        picture.grow = {1, 1};
    }
    AddHead(into, items);
    for (auto& stars : Take(items, ControlKind::Stars)) into.Add(StarsOf(stars, 34)).pack = 0;
    AddTables(into, items);
    for (auto& bar : Take(items, IsBar)) into.Add(BarOf(bar));
    // Set aside before AddFacts, which would take them as ordinary texts, and added below the
    // inputs with their text cleared.
    Items errors = Take(items, [](auto& item) { return IsText(item) && item->Named("error warning"); });
    AddFacts(into, items);
    for (auto& input : Take(items, ControlKind::Input)) into.Add(InputOf(input));
    for (auto& error : errors) into.Add(Centered(LabelOf(error, style::text, style::bad))).text.clear();
    AddToggles(into, items);
    auto shelves = TakeShelves(items);
    for (auto& shelf : shelves) into.Add(ListOf(shelf, shelves.size() > 1));
    for (auto& panel : Take(items, IsPanel)) into.Add(PanelOf(panel, true));
    // Panels that IsPanel turned down are drawn as entries, one for each index, in columns as wide
    // as a card.
    for (auto& panels : Take(items, ControlKind::Panel)) {
        Node& grid = into.Add(Grid(196));
        for (int i = 0; i < panels->entries; ++i) grid.Add(EntryOf(panels, i));
    }
    AddButtons(into, Take(items, IsButton));
}

// Everything else stands beside the figures.
void Composer::FillBeside(Node& into, const Items& models, Items items) {
    Node& row = into.Add(Row(24, -1));
    row.grow = {1, 1};
    for (auto& model : models) row.Add(FigureOf(model)).grow.x = .25f;
    Node rest = Column();
    rest.grow.x = 1;
    rest.pack = .5f;
    Fill(rest, std::move(items));
    // The row is left without a second column if the figures were all there was.
    if (!rest.parts.empty()) row.Add(std::move(rest));
}

// A picture, a name, and up to two short facts about it.
void Composer::AddHead(Node& into, Items& items) {
    Items names = Take(items, [](auto& item) { return IsText(item) && item->Named("name") && !IsProse(*item.part); }, 1);
    // Without a name the pictures stay in the items, and AddTables shows them later in a row of
    // small ones.
    if (names.empty()) return;
    Node& head = into.Add(Row(20));
    for (auto& picture : Take(items, IsPicture)) {
        // The first picture is the large one at 104; those after it get 64.
        float side = head.parts.empty() ? 104 : 64;
        head.Add(PictureOf(picture, {side, side}));
    }
    Node& about = head.Add(Column(2));
    about.grow.x = 1;
    about.Add(LabelOf(names[0], style::name, style::ink, true));
    Items facts = Take(items, [](auto& item) { return IsText(item) && item->Named("level lv president time"); }, 2);
    if (facts.empty()) return;
    Node& line = about.Add(Row(20));
    line.live = true;
    for (auto& fact : facts) AddText(line, fact, style::text, style::soft);
}

// Lists of texts, and small pictures.
void Composer::AddTables(Node& into, Items& items) {
    for (auto& texts : Take(items, [](auto& item) { return item->Is(ControlKind::Text) && item->entries; })) {
        bool prose = IsProse(*texts.part);
        // Prose needs wide columns of 420 for its star and two lines of text; short facts fit into
        // 240.
        Node& grid = into.Add(Grid(prose ? 420 : 240, 10));
        for (int i = 0; i < texts->entries; ++i) {
            if (!prose) {
                grid.Add(FactOf(texts, i));
                continue;
            }
            Node& row = grid.Add(Row(12));
            row.Add(Picture(DrawStar(), {34, 34})).tint = style::gold;
            Node& text = row.Add(LabelOf(texts, style::text, style::soft, false, i));
            text.lines = 2;
            text.grow.x = 1;
        }
    }
    Node row = Row(10);
    for (auto& picture : Take(items, ControlKind::Picture))
        for (int i = 0; i < Times(picture); ++i) row.Add(PictureOf(picture, {64, 64}, i));
    if (!row.parts.empty()) into.Add(std::move(row));
}

void Composer::AddFacts(Node& into, Items& items) {
    // Prose is taken out of the texts, so that the grid holds just short facts and the long texts
    // follow below it.
    Items texts = Take(items, IsText), prose = Take(texts, [](auto& item) { return IsProse(*item.part); });
    Node facts = Grid(330, 8);
    for (auto& text : texts) facts.Add(FactOf(text));
    if (!facts.parts.empty()) into.Add(std::move(facts));
    for (auto& text : prose) into.Add(ProseOf(text));
}

// Each list of toggles has a line of its own, with its name before it.
void Composer::AddToggles(Node& into, Items& items) {
    Items groups = Take(items, ControlKind::Tabs);
    Node row = Row(10);
    for (auto& toggle : Take(items, ControlKind::Toggle)) {
        if (!toggle->entries) {
            row.Add(ToggleOf(toggle));
            continue;
        }
        Node& line = into.Add(Row(10));
        line.Add(Text(Caption(toggle->meaning), style::text, style::soft)).least.x = 120;
        // Three toggles stay in a plain row; from four on they go into a grid, which also gets a
        // grow of 1 to claim the width left on the line.
        Node& toggles = line.Add(toggle->entries > 3 ? Grid(130, 10) : Row(10));
        toggles.grow.x = toggle->entries > 3;
        for (int i = 0; i < toggle->entries; ++i) toggles.Add(ToggleOf(toggle, i));
    }
    // A group goes on the row of single toggles if there is one, else on the node around the
    // lines. This has to happen before the row is moved away.
    for (auto& group : groups) Use(row.parts.empty() ? into : row, group);
    if (!row.parts.empty()) into.Add(std::move(row));
}

void Composer::AddButtons(Node& into, Items buttons) {
    // Turn buttons become a row of icons above the others. The list is a copy, so taking from it
    // leaves the caller's items alone.
    Items turns = Take(buttons, IsTurn);
    if (!turns.empty()) {
        Node& row = into.Add(Row());
        for (auto& turn : turns) row.Add(IconButtonOf(turn, 64));
    }
    if (buttons.empty()) return;
    Node& grid = into.Add(Grid(230));
    grid.name = "buttons";
    grid.live = true;
    for (auto& button : buttons)
        for (int i = 0; i < Times(button); ++i) grid.Add(ButtonOf(button, i));
}

}  // namespace rt::sketch
