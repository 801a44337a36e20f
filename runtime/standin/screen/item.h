// What is still to be placed on a screen: fields, each with what belongs to it.
#pragma once
#include <algorithm>
#include <vector>
#include "runtime/standin/screen/outline.h"

namespace rt::sketch {

struct Item;
using Items = std::vector<Item>;

struct Item {
    int scope;  // the component that has the field
    const Part* part;
    Items inside;  // captions, prices and icons of a control; the contents of a container

    const Part* operator->() const { return part; }
    Words Core() const;  // its meaning without "name", "price", "count" and their like
};

// Takes out those that fit, in order.
template <class Fits> Items Take(Items& from, Fits fits, std::size_t most = ~std::size_t(0)) {
    Items taken, rest;
    for (auto& item : from) (taken.size() < most && fits(item) ? taken : rest).push_back(std::move(item));
    from = std::move(rest);
    return taken;
}
inline Items Take(Items& from, ControlKind kind, std::size_t most = ~std::size_t(0)) {
    return Take(from, [&](auto& item) { return item.part->kind == kind; }, most);
}
inline bool Any(const Items& items, ControlKind kind) {
    return std::ranges::any_of(items, [&](auto& item) { return item.part->kind == kind; });
}

// Puts each thing to what it belongs to: fields that lie on another one, texts and icons named after a button, the
// numbers of a bar, the icon of an amount.
void Tidy(Items& items);

// Single things of a kind.
inline bool IsText(const Item& item) { return item->Is(ControlKind::Text) && !item->entries; }
inline bool IsPicture(const Item& item) { return item->Is(ControlKind::Picture) && !item->entries; }
inline bool IsPanel(const Item& item) { return item->Is(ControlKind::Panel) && !item->entries; }
// These may be lists, too.
inline bool IsButton(const Item& item) { return item->Is(ControlKind::Button); }
inline bool IsBar(const Item& item) { return item->Is(ControlKind::Bar) || item->Is(ControlKind::Slider); }
inline bool IsClose(const Item& item) { return IsButton(item) && item->Means("close back exit"); }
inline bool IsHelp(const Item& item) { return IsButton(item) && item->Means("tip help info"); }
inline bool IsTurn(const Item& item) { return IsButton(item) && item->Means("left right prev previous next"); }
inline bool IsContainer(const Item& item) { return item->Is(ControlKind::Holder) && !item.inside.empty(); }
// How often it stands there: a list once for each entry.
inline int Times(const Item& item) { return std::max(1, item->entries); }

// What a panel or container holds, without opening it.
struct Survey {
    explicit Survey(const Item& panel);
    explicit Survey(const Items& items);
    int texts = 0, pictures = 0, buttons = 0, panels = 0, others = 0;
    int counts = 0;      // of the texts, those that say how many are left
    bool leads = false;  // has a list, a board or a figure
    bool OnlyButtons() const { return buttons && !texts && !pictures && !panels && !others && !leads; }
    bool OnlyCount() const { return counts == 1 && texts == 1 && !pictures && !buttons && !panels && !others && !leads; }
    bool Small() const { return !leads && !panels && buttons < 2 && texts < 5; }

private:
    void Count(const Part& part);
};

// Something to look at and choose, without words.
bool IsThumb(const Item& sample);

// Running text, which wants lines and a ground of its own.
bool IsProse(const Part& part);

}  // namespace rt::sketch
