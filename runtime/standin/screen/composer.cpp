/*
 * Decides which kind of screen a class gets and builds its tree of nodes. Composer::Screen reads
 * the fields of the class through Open, lets FormOf choose a form from them, lays a ground unless
 * the form is an overlay, and puts the form, then AddWindows and AddRest, after it. Open also
 * leads into nested panels: it gives each opened component a number in scopes, and items, links
 * and the uses of nodes refer to that number. Builder sizes its table of owners from scopes, so
 * Screen has to run before a Builder is made.
 */
#include "runtime/standin/screen/composer.h"

#include "runtime/base/type.h"
#include "runtime/standin/art/pictures.h"

namespace rt::sketch {
namespace {

ScreenForm FormOf(const Type& screen, const Items& items) {
    if (auto told = SketchHintsOf(screen).form; told != ScreenForm::Guessed) return told;
    Survey all(items);
    bool hasButtonField = std::ranges::any_of(items, [](auto& item) { return IsButton(item) && item->HasField(); });
    if (all.buttons && !hasButtonField) return ScreenForm::Title;
    // Asked before the dialog test because both can hold: eight buttons without panels or a close
    // button give 8 > 7 here, and would also be within the 12 things of a dialog.
    if (std::ranges::none_of(items, IsClose) && !all.leads && all.buttons + all.panels > 7) return ScreenForm::Home;
    int things = all.texts + all.pictures + all.buttons + all.others;
    return !all.leads && !all.panels && things <= 12 && all.pictures < 3 ? ScreenForm::Dialog : ScreenForm::Full;
}

std::string TitleOf(const Type& screen) {
    if (auto* caption = SketchHintsOf(screen).caption) return Caption(SplitName(caption));
    Words words = SplitName(screen.name);
    Drop(words, "ui");
    return Caption(words);
}

}  // namespace

Items Composer::Open(const Outline& outline, Node& on, int around) {
    int scope = int(scopes.size());
    scopes.push_back({&outline, around});
    on.scopes.push_back(scope);
    Items items;
    for (auto& part : outline.parts) {
        // The search starts at the class itself and goes outwards until -1. A field whose class is
        // already open becomes a link; as an item, a panel that refers back to its screen would
        // open that screen again without end.
        int outer = scope;
        auto isWanted = [&](const Scope& s) { return part.component && s.outline->type->Is(*part.component); };
        while (outer >= 0 && !isWanted(scopes[std::size_t(outer)])) outer = scopes[std::size_t(outer)].around;
        if (outer >= 0) links.push_back({scope, &part, outer});
        else if (!part.silent && !part.window) items.push_back({scope, &part, {}});
    }
    Tidy(items);
    return items;
}

Items Composer::Open(const Item& panel, Node& on) {
    // A holder opens no scope: its items keep the scope in which they were found.
    if (panel->Is(ControlKind::Holder)) return panel.inside;
    Items items = Open(OutlineOf(*panel->component), on, panel.scope);
    std::ranges::copy(panel.inside, std::back_inserter(items));
    return items;
}

Node Composer::Screen(const Type& type) {
    title = TitleOf(type);
    Node screen = Layers();
    screen.name = type.name;
    Items items = Open(OutlineOf(type), screen, -1);
    ScreenForm form = FormOf(type, items);
    if (form != ScreenForm::Overlay) {
        bool outside = form == ScreenForm::Title || form == ScreenForm::Home;
        Node& ground = screen.Add(Picture(outside ? DrawLandscape(type.name) : DrawGround(type.name), {}));
        ground.name = "ground";
        ground.role = Role::Picture;
        ground.solid = true;
    }
    switch (form) {
        case ScreenForm::Title: screen.Add(TitleScreen(std::move(items))); break;
        case ScreenForm::Home: screen.Add(HomeScreen(std::move(items))); break;
        case ScreenForm::Dialog: screen.Add(Dialog(std::move(items))); break;
        case ScreenForm::Overlay: screen.Add(Overlay(std::move(items))); break;
        default: screen.Add(FullScreen(std::move(items)));
    }
    AddWindows(screen);
    AddRest(screen);
    return screen;
}

}  // namespace rt::sketch
