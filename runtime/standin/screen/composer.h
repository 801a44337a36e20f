// Turns the outline of a class into a screen: what stands where, before anything is measured.
#pragma once
#include "runtime/standin/screen/item.h"
#include "runtime/standin/screen/pieces.h"
#include "runtime/standin/sketch.h"

namespace rt::sketch {

class Composer {
public:
    Node Screen(const Type& screen);

    // Every component whose fields are being placed, and the one around it.
    struct Scope {
        const Outline* outline;
        int around;
    };
    std::vector<Scope> scopes;
    // Fields that refer to a component around their own.
    struct Link {
        int scope;
        const Part* part;
        int to;
    };
    std::vector<Link> links;

private:
    // What a component on this node, or a container, has to show.
    Items Open(const Outline& outline, Node& on, int around);
    Items Open(const Item& panel, Node& on);
    Items OpenFlat(const Item& panel, Node& on);

    // Single fields (composer_controls.cpp)
    void Claim(Node& node, const Item& item, int entry = 0);
    Node ButtonOf(const Item& button, int entry = 0, bool small = false);
    Node IconButtonOf(const Item& button, float side, const char* icon = nullptr);
    Node TileOf(const Item& button, float side);
    Node ToggleOf(const Item& toggle, int entry = 0, float height = style::chipHeight);
    Node LabelOf(const Item& text, float size, Color color = style::ink, bool bold = false, int entry = 0);
    Node& AddText(Node& row, const Item& text, float size, Color color = style::ink, bool bold = false);  // and its icons
    Node ProseOf(const Item& text);
    Node FactOf(const Item& text, int entry = 0);
    Node PictureOf(const Item& picture, Vector2 size, int entry = 0);
    Node FigureOf(const Item& model);
    Node BoardOf(const Item& board);
    Node CounterOf(const Item& counter, int entry = 0);
    Node StarsOf(const Item& stars, float side);
    Node BarOf(const Item& bar);
    Node InputOf(const Item& input);

    // Lists (composer_lists.cpp) and their entries (composer_entries.cpp)
    struct Shelf {
        Items scrolls, contents, samples, groups;
    };
    static Shelf* ShelfWith(std::vector<Shelf>& shelves, const Item* item);
    std::vector<Shelf> TakeShelves(Items& items);
    Node ListOf(const Shelf& shelf, bool second = false);  // below another one
    Node ContentOf(const Items& contents, const Items& samples, bool sideways);
    Node EntryOf(const Item& sample, int entry = 0);
    Node Ground(const Item& panel, int entry, const style::Surface& look, const style::Surface& picked, Items& items);
    Node RowOf(const Item& panel, int entry);
    Node CardOf(const Item& panel, int entry);
    Node ArtOf(const Item& panel, Items& items, const Items& buttons);
    Node TabOf(const Item& panel, int entry);
    Node ThumbOf(const Item& panel, int entry);

    // Panels (composer_panels.cpp)
    Node PanelOf(const Item& panel, bool inner = false);
    void Fill(Node& into, Items items);
    void FillBeside(Node& into, const Items& models, Items items);
    void AddHead(Node& into, Items& items);
    void AddTables(Node& into, Items& items);
    void AddFacts(Node& into, Items& items);
    void AddToggles(Node& into, Items& items);
    void AddButtons(Node& into, Items buttons);

    // Full screens (composer_screens.cpp)
    Node FullScreen(Items items);
    Node Header(Items& items, std::vector<Shelf>& shelves);
    Node Tabs(const Items& toggles, Items& items);
    void AddStrip(Node& body, std::vector<Shelf>& shelves);
    Node Main(Items& items, const std::vector<Shelf>& shelves);
    void AddHearts(Node& main, Items& items);
    void AddPages(Node& main, Items& items);
    void AddTools(Node& main, Items& items);
    void AddPictures(Node& main, Items& items);
    Node Side(Items& items, bool beside);
    void AddFact(Node& row, const Item& text);
    Node Foot(Items& items, bool withFacts);

    // Other screens (composer_windows.cpp, composer_home.cpp)
    Node TitleScreen(Items items);
    Node Dialog(Items items);
    Node Overlay(Items items);
    Node WindowOf(const Item& panel);
    Node Window(const std::string& caption, float width, Items items);
    Node HomeScreen(Items items);
    Node BehindOf(const Item& panel, Items& buttons);
    Node BannerOf(const Item& panel);
    Node DockOf(const Items& buttons, int columns);
    Node MenuOf(const Item& panel);
    Node PlateOf(const Item& panel);
    Node GuideOf(const Item& panel);

    // What has no place of its own (composer_rest.cpp)
    void AddWindows(Node& screen);
    void AddRest(Node& screen);
    Node RestOf(const Item& item, int entry);
    bool IsLinked(const Item& item) const;

    std::string title;
    int counters = 0;  // so far: each shows something else
};

// The node stands for the field, or for one entry of it.
void Use(Node& node, const Item& item, int entry = 0);

}  // namespace rt::sketch
