/*
 * Sorts out which fields of a screen belong together before they are laid out. Tidy first moves
 * items into the containers they name, then hands captions, prices and icons to the control, bar
 * or text whose words match theirs; what remains at the top level stands for itself. Survey counts
 * what a panel holds after such tidying, one level deep, so a price on a button does not count as
 * a text. Items only point to their parts, which must outlive them.
 */
#include "runtime/standin/screen/item.h"

namespace rt::sketch {
namespace {

constexpr std::string_view aspects =
    "name price amount count number value cost free title max current cur time des desc description color hint needed total";

bool Same(const Words& a, const Words& b) { return a.size() == b.size() && Covers(a, b); }

void PutOnContainers(Items& items) {
    // Taken out first, so the search below sees items that lie on nothing, and those put back
    // because their container was not found. The latter go to the end, which changes the order.
    Items lying = Take(items, [](auto& item) { return !item->on.empty(); });
    for (auto& item : lying) {
        auto container =
            std::ranges::find_if(items, [&](auto& other) { return other.scope == item.scope && other->name == item->on; });
        (container == items.end() ? items : container->inside).push_back(std::move(item));
    }
}

// The control with the fewest words besides the wanted ones.
Item* Closest(Items& items, const Words& core, auto suits) {
    // Among equals the first one wins. The result points into items and holds only until items
    // changes.
    Item* best = nullptr;
    for (auto& item : items)
        if (suits(item) && Covers(item->meaning, core) && (!best || item->meaning.size() < best->part->meaning.size()))
            best = &item;
    return best;
}

bool IsPressed(const Item& item) { return (IsButton(item) || item->Is(ControlKind::Toggle)) && !item->entries; }
// Sees what the control has been given so far, so a currency icon after the price finds it, but
// one before the price does not.
bool HasPrice(const Item& item) {
    return std::ranges::any_of(item.inside, [](auto& part) { return part->Named("price cost"); });
}

// What a control says, what it costs, and the icon of that: not what merely shares a word with it.
bool MayLieOnControl(const Item& label) {
    if (label->Named("btn button toggle")) return true;
    if (label->Is(ControlKind::Picture)) return label->Named("item currency diamond coin");
    return !IsProse(*label.part) && label->Named("price cost free name amount");
}

Item* ControlFor(Items& items, const Item& label) {
    if (label->Is(ControlKind::Picture) && !label->meaning.empty())  // the button's own picture
        if (auto* control = Closest(items, label->meaning,
                                    [&](auto& item) { return IsPressed(item) && Same(item->meaning, label->meaning); }))
            return control;
    if (!MayLieOnControl(label)) return nullptr;
    auto find = [&](auto suits) {
        auto found = std::ranges::find_if(items, suits);
        return found == items.end() ? nullptr : &*found;
    };
    // Without the aspects, a label meaning "buy price" looks for "buy" and takes the pressed
    // control with the fewest words beyond that. A bare "price" has no core and falls through to
    // the guesses below.
    if (Words core = label.Core(); !core.empty())
        if (auto* control = Closest(items, core, IsPressed)) return control;
    if (label->Is(ControlKind::Picture)) return label->Named("currency diamond coin") ? find(HasPrice) : nullptr;
    if (!label->Named("price cost")) return nullptr;
    return find([](auto& item) { return item->Is(ControlKind::Button) && item->Means("buy summon"); });
}

Item* OwnerOf(Items& items, const Item& label) {
    bool text = label->Is(ControlKind::Text), picture = label->Is(ControlKind::Picture);
    // Lists, samples and other kinds of controls stay on their own.
    if ((!text && !picture) || label->entries || label->sample) return nullptr;
    if (text)
        for (auto& item : items) {
            bool meter = Same(item->meaning, label->meaning) || label->Named("point progress exp percent");
            // A bar takes one text only: once it has something inside, the next number goes to
            // another bar or stays free.
            if (IsBar(item) && !item->entries && meter && item.inside.empty()) return &item;
            if (label->Named("title") && IsProse(*item.part) && !item->entries && Same(item.Core(), label.Core())) return &item;
        }
    if (auto* control = ControlFor(items, label)) return control;
    if (!picture || label->meaning.empty()) return nullptr;
    // The icon of an amount: it goes to a short text that has all its words, but not to a name or
    // title.
    return Closest(items, label->meaning, [](auto& item) {
        return item->Is(ControlKind::Text) && !item->entries && !IsProse(*item.part) && !item->Named("name title");
    });
}

}  // namespace

Words Item::Core() const {
    Words core = part->meaning;
    Drop(core, aspects);
    return core;
}

// The second set of words overrules the first: a "content title" is no prose.
bool IsProse(const Part& part) {
    return part.Is(ControlKind::Text) &&
           part.Named("description announcement des desc content condition hint intro message slogan error") &&
           !part.Named("title name time count");
}

void Survey::Count(const Part& part) {
    if (part.silent || part.window || part.sample) return;
    switch (part.kind) {
        case ControlKind::Holder:
        case ControlKind::Tabs: break;
        case ControlKind::Text:
            ++texts;
            // Such a text is in texts as well, which OnlyCount relies on when it asks for one of
            // each. A list of them is not counted here.
            counts += part.Named("quota count ticket") && !part.entries;
            break;
        case ControlKind::Picture: ++pictures; break;
        case ControlKind::Button: ++buttons; break;
        case ControlKind::Panel: ++panels; break;
        case ControlKind::Scroll:
        case ControlKind::Board:
        case ControlKind::Model: leads = true; break;
        default: ++others;
    }
}

Survey::Survey(const Item& panel) {
    Items items = panel.inside;
    if (panel->component && !panel->Is(ControlKind::Holder)) {
        // All get scope 0, so that those lying on another field of the same outline find it in
        // Tidy. This works on a copy; the panel keeps its contents.
        for (auto& part : OutlineOf(*panel->component).parts) items.push_back({0, &part, {}});
        Tidy(items);
    }
    *this = Survey(items);
}

Survey::Survey(const Items& items) {
    for (auto& item : items) Count(*item.part);
}

bool IsThumb(const Item& sample) {
    if (!sample->Is(ControlKind::Panel)) return sample->Is(ControlKind::Picture);
    Survey inside(sample);
    // Toggles, bars and lists do not matter here, as others and leads are not asked.
    return inside.pictures && !inside.texts && !inside.buttons && !inside.panels;
}

void Tidy(Items& items) {
    PutOnContainers(items);
    for (std::size_t i = 0; i < items.size();) {
        auto* owner = OwnerOf(items, items[i]);
        if (!owner || owner == &items[i]) {
            ++i;
            continue;
        }
        // Must come before the erase, which shifts the items behind and would leave owner pointing
        // at the wrong one. After it the next item stands at i, so i stays.
        owner->inside.push_back(std::move(items[i]));
        items.erase(items.begin() + std::ptrdiff_t(i));
    }
    // The contents of a holder are matched only among themselves, not with what lies outside of
    // it.
    for (auto& item : items)
        if (item->Is(ControlKind::Holder)) Tidy(item.inside);
}

}  // namespace rt::sketch
