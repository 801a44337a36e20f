// What has no place of its own: windows that open later, marks that code shows and hides, decoration, anchors, effects.
#include "runtime/base/type.h"
#include "runtime/object/transform.h"
#include "runtime/standin/art/pictures.h"
#include "runtime/standin/art/surface.h"
#include "runtime/standin/screen/composer.h"
#include "runtime/ui/canvas.h"

#include <map>
#include <set>

namespace rt::sketch {
namespace {

// All nodes that stand for a field, and those that hold a component with fields.
class Places {
public:
    explicit Places(Node& top) { Note(top); }

    bool Has(const Item& item) const { return used.contains({item.scope, item.part}); }

    // The node of the same component whose name says most of what this one's does; else the component's own.
    Node& For(const Item& item) const {
        Node* best = nullptr;
        std::ptrdiff_t most = 0, least = 0;
        auto [first, last] = fields.equal_range(item.scope);
        for (auto& [_, place] : std::ranges::subrange(first, last)) {
            auto& [node, other] = place;
            auto common = std::ranges::count_if(other->meaning, [&](auto& word) { return item->Means(word); });
            auto more = std::ssize(other->meaning) - common;
            if (!common || common < most || (common == most && more >= least)) continue;
            best = node;
            most = common;
            least = more;
        }
        return best ? *best : *components.at(item.scope);
    }

private:
    void Note(Node& node) {
        for (auto& use : node.uses) {
            used.emplace(use.scope, use.part);
            if (!use.part->sample) fields.emplace(use.scope, std::pair(&node, use.part));
        }
        for (int scope : node.scopes) components.emplace(scope, &node);
        for (auto& part : node.parts) Note(part);
    }

    std::set<std::pair<int, const Part*>> used;
    std::multimap<int, std::pair<Node*, const Part*>> fields;
    std::map<int, Node*> components;
};

// Places, and what rules over what it holds, are on the very object that they are named after.
bool SharesObject(const Part& part) {
    if (part.Is(ControlKind::Tabs)) return true;
    if (!part.Is(ControlKind::Holder) || part.silent || part.entries || part.sample) return false;
    return !part.component || part.component->Is(Transform::rtType) || part.component->Is(CanvasGroup::rtType);
}

// Behind everything but the ground itself.
std::vector<Node>::iterator AfterGround(Node& node) {
    return std::ranges::find_if(node.parts, [](auto& part) { return !part.solid || !part.parts.empty(); });
}

Node Corner(Node mark) {
    Node corner = Column();
    corner.align = corner.pack = 1;
    corner.padding = {6, 6};
    corner.Add(std::move(mark));
    return corner;
}

}  // namespace

void Composer::AddWindows(Node& screen) {
    for (std::size_t i = 0; i < scopes.size(); ++i)  // windows may have windows
        for (auto& part : scopes[i].outline->parts)
            if (Item item{int(i), &part, {}}; part.window && !IsLinked(item)) screen.Add(WindowOf(item));
}

// What lies over the node that it is named after, mostly unseen until code has use for it.
Node Composer::RestOf(const Item& item, int entry) {
    Node cover = Layers();
    bool locks = item->Named("lock locked disable disabled"), empty = item->Named("empty");
    switch (item->kind) {
        case ControlKind::Holder: Claim(cover, item, entry); break;
        case ControlKind::Text: {
            Node text = LabelOf(item, empty ? style::text : style::small, style::soft, true, entry);
            if (empty) text.hidden = true;
            else text.text.clear();
            cover = empty ? Centered(std::move(text)) : Corner(std::move(text));
            break;
        }
        case ControlKind::Picture:
            if (item->Named("bg background frame deco light mask blur divide line upper")) {
                cover = Picture(DrawSurface(style::nothing), {});
                Claim(cover, item, entry);
            } else {
                Node mark = PictureOf(item, {40, 40}, entry);
                if (item->Named("quality rarity level")) mark.picture = DrawSurface(style::nothing);  // until code gives it one
                else mark.hidden = true;
                cover = Corner(std::move(mark));
            }
            break;
        case ControlKind::Button:
            if (locks) {
                Claim(cover, item, entry);
                cover.hidden = true;
                break;
            }
            [[fallthrough]];
        default: cover = EntryOf(item, entry); cover.hidden = true;
    }
    cover.apart = true;
    return cover;
}

bool Composer::IsLinked(const Item& item) const {
    return std::ranges::any_of(links, [&](auto& link) { return link.scope == item.scope && link.part == item.part; });
}

void Composer::AddRest(Node& screen) {
    for (std::size_t next = 0, end; next < scopes.size(); next = end) {  // what is added may have fields of its own
        end = scopes.size();
        struct Rest {
            Node* host;
            bool behind;
            Node node;
        };
        std::vector<Rest> rest;
        Places places(screen);
        for (std::size_t i = next; i < end; ++i)
            for (auto& part : scopes[i].outline->parts) {
                Item item{int(i), &part, {}};
                if (!part.HasField() || places.Has(item) || IsLinked(item)) continue;
                Node& host = places.For(item);
                if (SharesObject(part)) Use(host, item);
                else
                    for (int entry = 0; entry < Times(item); ++entry)
                        rest.push_back({&host, item->Named("bg background"), RestOf(item, entry)});
            }
        // From the leaves up: adding to a node moves everything below it.
        auto add = [&](auto& self, Node& node) -> void {
            for (auto& part : node.parts) self(self, part);
            for (auto& [host, behind, one] : rest)
                if (host == &node) node.parts.insert(behind ? AfterGround(node) : node.parts.end(), std::move(one));
        };
        add(add, screen);
    }
}

}  // namespace rt::sketch
