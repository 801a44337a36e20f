// Lists that code fills with copies of a sample.
#include "runtime/base/type.h"
#include "runtime/object/transform.h"
#include "runtime/standin/screen/composer.h"

namespace rt::sketch {
namespace {

// Groups scrolls, samples, content holders and toggle groups into shelves by the words their names
// share, then turns a shelf into nodes. TakeShelves takes what it groups out of the caller's
// items, so later steps no longer see it. ListOf builds the list, its viewport and its content,
// ContentOf puts the samples in as hidden entries, and EntryOf picks the drawing for one entry by
// kind. CellWidth sets the grid's columns and, through IsUpright, decides between card and row.
constexpr float rowWidth = 720, cardWidth = 196, productWidth = 300;

// How much two names have in common, the words for their kind included: "toggleScroll" is for "toggleSample".
int Common(const Item& a, const Item& b) {
    Words words = a->words;
    // Clearing the general words from one side is enough, since a word must be in both to count:
    // "toggleScroll" keeps "toggle", which "toggleSample" has too, so the result is 1.
    Drop(words, "scroll content sample model entry ref rect my ui");
    return int(std::ranges::count_if(words, [&](auto& word) { return std::ranges::find(b->words, word) != b->words.end(); }));
}

// The one with most in common; of equals, the one whose name says less besides.
const Item* Closest(const Items& items, const Item& to) {
    const Item* best = nullptr;
    for (auto& item : items) {
        // With no best yet, most is 0, so an item that shares nothing is never chosen and the
        // result may be null. On a full tie the earlier item stays.
        int common = Common(item, to), most = best ? Common(*best, to) : 0;
        if (common > most || (best && common == most && common > 0 && item->words.size() < (*best)->words.size())) best = &item;
    }
    return best;
}

// Where the copies go: "heroContent", "itemLayoutGroup".
bool IsContent(const Item& item) {
    if (!item->Is(ControlKind::Holder) || item->entries || !item.inside.empty()) return false;
    if (!item->component) return item->Named("content contain container parent root");
    return item->component->Is(Transform::rtType) && item->Named("content contain container parent root grid layout group");
}

Items TakeContents(Items& items, const Items& samples, const Items& scrolls) {
    // The candidates are copied first, so that each holder is judged against the same full set
    // while Take removes from items.
    Items all = items;
    std::erase_if(all, [](auto& item) { return !IsContent(item); });
    return Take(items, [&](auto& item) {
        auto choosesIt = [&](auto& list) {
            auto* best = Closest(all, list);
            return best && best->part == item.part;
        };
        return std::ranges::any_of(samples, choosesIt) || std::ranges::any_of(scrolls, choosesIt);
    });
}

Words ClassWords(const Item& item) { return item->component ? SplitName(item->component->name) : item->words; }

float CellWidth(const Item& sample) {
    if (sample->Is(ControlKind::Toggle)) return 180;
    if (sample->Is(ControlKind::Button)) return 230;
    if (!sample->Is(ControlKind::Panel)) return 140;
    Words words = ClassWords(sample);
    // Comes before the card words: a name with both "product" and "card" gets 300, not 196.
    if (HasAny(words, "product package")) return productWidth;
    Survey inside(sample);
    bool little = inside.texts < 2 && inside.pictures > 0 && HasAny(words, "item reward state");
    return HasAny(words, "card badge") || little ? cardWidth : rowWidth;
}

bool IsUpright(const Item& sample) { return CellWidth(sample) < rowWidth; }

}  // namespace

Composer::Shelf* Composer::ShelfWith(std::vector<Shelf>& shelves, const Item* item) {
    // Items are passed around as copies, so they are recognised by their part and not by their
    // address.
    auto has = [&](const Items& items) { return std::ranges::any_of(items, [&](auto& one) { return one.part == item->part; }); };
    for (auto& shelf : shelves)
        if (item && (has(shelf.scrolls) || has(shelf.contents) || has(shelf.samples))) return &shelf;
    return nullptr;
}

// A sample belongs to the list named like it; if there is none, to the content named like it; else to the only list.
std::vector<Composer::Shelf> Composer::TakeShelves(Items& items) {
    Items scrolls = Take(items, ControlKind::Scroll), samples = Take(items, [](auto& item) { return item->sample; });
    Items contents = TakeContents(items, samples, scrolls);
    std::vector<Shelf> shelves;
    for (auto& scroll : scrolls) shelves.push_back({.scrolls = {scroll}});
    for (auto& sample : samples) {
        auto* content = Closest(contents, sample);
        auto* shelf = ShelfWith(shelves, Closest(scrolls, sample));
        if (!shelf) shelf = ShelfWith(shelves, content);
        // shelves[0] belongs to the only scroll, because the shelves of scrolls are pushed before
        // a sample can open one.
        if (!shelf && !content && scrolls.size() == 1) shelf = &shelves[0];
        // Growing the vector may move the shelves, so the pointer is looked up afresh for each
        // sample.
        if (!shelf) shelf = &shelves.emplace_back(Shelf{.contents = content ? Items{*content} : Items()});
        shelf->samples.push_back(sample);
    }
    for (auto& content : contents) {
        if (ShelfWith(shelves, &content)) continue;
        auto* shelf = ShelfWith(shelves, Closest(samples, content));
        if (!shelf) shelf = ShelfWith(shelves, Closest(scrolls, content));
        // The shelf is not null here: TakeContents keeps just the holders that share a word with a
        // sample or scroll, and by now each of those has a shelf.
        shelf->contents.push_back(content);
    }
    // Toggles in a list may belong to a group named like it.
    for (auto& group : Take(items, [&](auto& item) { return item->Is(ControlKind::Tabs) && Closest(scrolls, item); }))
        ShelfWith(shelves, Closest(scrolls, group))->groups.push_back(group);
    return shelves;
}

Node Composer::ContentOf(const Items& contents, const Items& samples, bool sideways) {
    Node content = sideways ? Row(14, -1) : Grid(0);
    content.name = "content";
    content.role = Role::Content;
    content.live = content.fills = true;
    if (!contents.empty()) Use(content, contents[0]);
    for (auto& sample : samples) {
        // The widest sample decides: a toggle of 180 and a button of 230 give columns of 230.
        if (!sideways) content.column = std::max(content.column, CellWidth(sample));
        content.Add(EntryOf(sample)).hidden = true;
    }
    return content;
}

Node Composer::ListOf(const Shelf& shelf, bool second) {
    // Fill passes second as true for each of its lists once there are two or more, the first
    // included.
    bool sideways = !shelf.samples.empty() && (IsThumb(shelf.samples[0]) || (second && IsUpright(shelf.samples[0])));
    Node list = Layers();
    list.name = "list";
    list.grow = {1, sideways ? 0.f : 1.f};
    list.least = {260, 150};
    list.scrolls = true;
    if (!shelf.scrolls.empty()) Use(list, shelf.scrolls[0]);
    for (auto& group : shelf.groups) Use(list, group);
    Node& viewport = list.Add(Layers());
    viewport.name = "viewport";
    viewport.role = Role::Viewport;
    if (shelf.contents.size() < 2) {
        viewport.Add(ContentOf(shelf.contents, shelf.samples, sideways));
        return list;
    }
    Node& sections = viewport.Add(Column(16));
    sections.name = "content";
    sections.role = Role::Content;
    sections.live = true;
    Items samples = shelf.samples;
    for (auto& content : shelf.contents) {
        bool last = &content == &shelf.contents.back();
        // The last section takes whatever is left, so a sample that matches no content still gets
        // a place.
        Items own = Take(samples, [&](auto& sample) { return last || Common(content, sample) > 0; });
        sections.Add(Heading(Caption(content->meaning)));
        // The column around the sections already has the content role, so the grids inside give
        // theirs up.
        sections.Add(ContentOf({content}, own, false)).role = Role::None;
    }
    return list;
}

Node Composer::EntryOf(const Item& sample, int entry) {
    switch (sample->kind) {
        case ControlKind::Panel:
            if (IsThumb(sample)) return ThumbOf(sample, entry);
            if (HasAny(ClassWords(sample), "toggle tab")) return TabOf(sample, entry);
            return IsUpright(sample) ? CardOf(sample, entry) : RowOf(sample, entry);
        case ControlKind::Toggle: return ToggleOf(sample, entry, 84);
        case ControlKind::Button: return ButtonOf(sample, entry);
        case ControlKind::Counter: return CounterOf(sample, entry);
        case ControlKind::Stars: return StarsOf(sample, 26);
        case ControlKind::Text: return LabelOf(sample, style::text, style::ink, false, entry);
        default: return PictureOf(sample, {130, 130}, entry);
    }
}

}  // namespace rt::sketch
