/*
 * Reads from the description of a class which controls its fields hold and which of them call its
 * methods. Fields become parts first, then each method is tied to a control or gets a new button,
 * and last comes a way back; each step searches what the ones before have left. An outline is made
 * once for a class and kept from then on. Reading a field may need the outline of the class it
 * refers to, so the reading goes down through the classes by recursion.
 */
#include "runtime/standin/screen/outline.h"

#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/draw/sprite.h"
#include "runtime/standin/sketch.h"

#include <algorithm>
#include <ranges>
#include <unordered_map>

namespace rt::sketch {
namespace {

constexpr int usualEntries = 3;  // of a list that nobody gives a length

constexpr std::string_view decorations =
    "bg background frame deco light mask blur divide line quality rarity upper mark hint complete level clear sp";
constexpr std::string_view states = "temp disable disabled lock locked again cool empty effect effects";

bool IsList(const Type& type) { return type.kind == Kind::List || type.kind == Kind::Array; }

bool IsSample(const Part& part) {
    // These words decide at once and wherever they stand in the name; the ones below count only as
    // the last word.
    if (part.Named("sample preb prefab ref template")) return !part.Is(ControlKind::Scroll) && !part.Is(ControlKind::Tabs);
    bool last = !part.words.empty() && HasAny({part.words.back()}, "model entry item module");
    if (part.Is(ControlKind::Panel)) return last && part.words.back() != "module";
    if (part.Is(ControlKind::Toggle) || part.Is(ControlKind::Button)) return last && part.words.back() == "module";
    // A picture is a sample only if its class has parts of its own. It always has a component
    // here, since a field without one is a holder.
    return part.Is(ControlKind::Picture) && last && !OutlineOf(*part.component).parts.empty();
}

// Only the one word may remain: "close" fits, "close door" does not.
bool IsClose(const Part& part) {
    return part.Is(ControlKind::Button) && part.meaning.size() == 1 && part.Means("close back exit");
}

ControlKind KindOf(const Type* component) {
    if (!component) return ControlKind::Holder;
    if (auto* known = FindControl(*component)) return known->kind;
    // A class met again while it is still being read is judged by the parts found so far.
    bool shows = std::ranges::any_of(OutlineOf(*component).parts,
                                     [](auto& part) { return !part.Is(ControlKind::Holder) && !part.silent; });
    return shows ? ControlKind::Panel : ControlKind::Holder;
}

// "id level member"
std::vector<Words> ReadLabels(std::string_view names) {
    std::vector<Words> labels;
    for (auto name : SplitAt(names, " ")) labels.push_back(SplitName(name));
    return labels;
}

class Reader {
public:
    explicit Reader(Outline& outline) : outline(outline) {}

    void ReadFields(const Type& record, std::size_t offset) {
        for (auto& field : record.fields) {
            // Offsets add up on the way down: a record at 32 with a field at 8 gives 40. For a
            // list of records, the place stays that of the list, and the offset within an entry is
            // kept beside it.
            std::size_t at = offset + field.offset;
            const Type& type = *field.type;
            if (field.base) ReadFields(type, at + field.base());
            else if (type.kind == Kind::Record) ReadFields(type, at);
            else if (IsList(type) && type.element->kind == Kind::Record)  // as if each of its fields were a list
                for (auto& inner : type.element->fields) ReadField(field, {at, &type, inner.offset}, *inner.type, inner.name);
            else ReadField(field, {at, &type}, IsList(type) ? *type.element : type, "");
        }
    }

    void ReadMethods(const Type& component) {
        auto& hints = SketchHintsOf(component).calls;
        for (auto& method : component.description->methods) {
            auto told = hints | std::views::filter([&](auto& hint) { return method.name == std::string_view(hint.method); });
            // A method without hints is matched by its name alone; one with several hints gets a
            // call for each of them.
            if (told.empty()) AddCall({method.name});
            for (auto& hint : told) AddCall(hint);
        }
    }

    // A class that has no way back may say what one would do.
    void AddBack(const Type& component) {
        if (std::ranges::any_of(outline.parts, IsClose)) return;
        // Starts at the class itself, so its own way back comes before that of a base.
        for (auto* type = &component; type->description; type = type->description->base)
            if (auto* method = SketchHintsOf(*type).back) {
                outline.back = NewButton(method, {"back"});
                if (outline.back) outline.back->calls.push_back({method, ""});
                return;
            }
    }

private:
    void ReadField(const Field& field, Place place, const Type& held, std::string inner) {
        // The field "icon" in the entries of a list "items" becomes "items_icon".
        std::string name = field.name + (inner.empty() ? "" : "_" + inner);
        if (held.kind == Kind::Content && held.content == &Sprite::rtContent) outline.pictures.push_back({name, place});
        // A sprite field is only noted above; a part is made only from what refers to an object.
        if (held.kind != Kind::Reference) return;
        Part part{.name = name, .place = place, .component = held.element, .kind = KindOf(held.element), .off = field.off};
        part.words = SplitName(name);
        part.meaning = Meaning(part.words);
        if (field.on) part.on = field.on;
        if (field.entries) part.labels = ReadLabels(field.entries);
        // An array has its own length. For a list the count given with the field comes first, then
        // the number of labels, then the usual 3.
        if (place.type->kind == Kind::Array) part.entries = int(place.type->count);
        else if (place.type->kind == Kind::List)
            part.entries = field.count ? field.count : part.labels.empty() ? usualEntries : int(part.labels.size());
        // Needs words, kind and entries, so it comes after them. A list is no sample, whatever its
        // name.
        part.sample = !part.entries && IsSample(part);
        part.silent = part.Named(states) || (part.Is(ControlKind::Picture) && part.Named(decorations));
        // What can be closed from within is a window: a panel whose own outline has a close
        // button.
        part.window = part.Is(ControlKind::Panel) && std::ranges::any_of(OutlineOf(*part.component).parts, IsClose);
        outline.parts.push_back(std::move(part));
    }

    // The control whose name says the same as the method's, or nearly.
    Part* ControlFor(const Words& wanted) {
        Part* best = nullptr;
        // At most 2 words may differ, and the first of equals wins: for "buy", a button "buy ten"
        // differs by 1 and gives way to a later "buy".
        std::size_t least = 3;  // words that only one of the two has
        for (auto& part : outline.parts) {
            bool control = part.Is(ControlKind::Button) || part.Is(ControlKind::Toggle);
            // A control that has a call already is passed over, so two methods with similar names
            // do not end up on the same one; only a hint that names the field can add a second.
            if (!control || part.sample || !part.calls.empty() || part.meaning.empty()) continue;
            if (!Covers(part.meaning, wanted) && !Covers(wanted, part.meaning)) continue;
            std::size_t a = part.meaning.size(), b = wanted.size(), more = std::max(a, b) - std::min(a, b);
            if (more >= least) continue;
            least = more;
            best = &part;
        }
        return best;
    }

    void AddCall(const MethodHint& hint) {
        // A field given as an empty name means that no control calls this method.
        if (hint.field && !*hint.field) return;
        Words words = SplitName(hint.method);
        // A method split into "on", "click" and "buy" is matched by "buy" alone.
        Drop(words, "on click clicked btn button press pressed tap toggle changed handle");
        auto named = std::ranges::find_if(outline.parts, [&](auto& part) { return hint.field && part.name == hint.field; });
        // A hint that names a field is not matched by words: if there is no such part, a new
        // button is made.
        Part* part = named != outline.parts.end() ? &*named : hint.field ? nullptr : ControlFor(words);
        if (!part) {
            // Tells apart the buttons of one method that is called with different constants. An
            // empty one adds nothing, but it must not be null.
            if (*hint.constant) words.push_back(hint.constant);
            auto fresh = NewButton(hint.method, words);
            if (!fresh) return LogWarning(std::string(outline.type->name) + ": nothing can call " + hint.method);
            part = &outline.parts.emplace_back(std::move(*fresh));
        }
        part->calls.push_back({hint.method, hint.constant});
    }

    // Without a field, of the same class as the others.
    std::optional<Part> NewButton(const char* name, Words words) {
        // The first button found gives the class, also for those added by earlier methods. With no
        // class at all the result is empty, and the caller goes without a button.
        auto other = std::ranges::find(outline.parts, ControlKind::Button, &Part::kind);
        auto* component = other == outline.parts.end() ? MethodButton() : other->component;
        if (!component) return {};
        return Part{.name = name, .component = component, .kind = ControlKind::Button, .words = words, .meaning = words};
    }

    Outline& outline;
};

}  // namespace

const Outline& OutlineOf(const Type& component) {
    static std::unordered_map<const Type*, std::unique_ptr<Outline>> all;
    // This reference stays good while the recursion adds other classes, as an unordered_map does
    // not move its elements.
    auto& known = all[&component];
    if (known) return *known;  // perhaps unfinished: a class that refers to itself shows nothing there
    known = std::make_unique<Outline>(Outline{.type = &component});
    Outline& outline = *known;
    std::vector<const Type*> classes;  // that do not look after their own fields, the first base first
    for (auto* type = &component; type->description; type = type->description->base) {
        auto* control = FindOwnControl(*type);
        // A control that equips itself ends the walk: neither its fields nor those of its bases
        // are read.
        if (control && control->equip) break;
        classes.insert(classes.begin(), type);
    }
    Reader reader(outline);
    // The fields of all classes come before any method, so a method of a base can also find a
    // control of a derived class.
    for (auto* type : classes) reader.ReadFields(*type, 0);
    for (auto* type : classes) reader.ReadMethods(*type);
    reader.AddBack(component);
    return outline;
}

}  // namespace rt::sketch
