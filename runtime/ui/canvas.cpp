#include "runtime/ui/canvas.h"

#include "runtime/base/type.h"
#include "runtime/object/scene.h"
#include "runtime/ui/graphic.h"
#include "runtime/ui/rect_transform.h"

namespace rt {

REGISTER(CanvasLayer)
REGISTER(SortingGroup)
REGISTER(CanvasGroup)
REGISTER(RectMask)
REGISTER(SpriteMask)

namespace {

constexpr Vector2 design{1920, 1080};

template <class T> void Change(T& value, T to) {
    if (value == to) return;
    value = to;
    ++World::changes;
}

// Collects all graphics in tree order, then sorts them by layer.
class Lister {
public:
    const CanvasList& List() {
        layers.assign(1, {0});
        found.clear();
        clips.clear();
        masks.clear();
        auto scenes = World::Scenes();
        for (std::size_t i = 1; i <= scenes.size(); ++i)  // the first (persistent) scene is drawn last
            for (auto& object : scenes[i % scenes.size()]->root.Children()) Walk(*object, {});
        if (!masks.empty()) CutEffects();
        Sort();
        list = {items, clips};
        return list;
    }

private:
    // The state inherited from ancestors.
    struct Inherited {
        int canvas = -1, layer = 0, effects = 0, clip = -1;
        float alpha = 1;
        bool takesTouches = true, blocksRaycasts = true, interactable = true;
    };
    struct Layer {
        int order;
        std::size_t count = 0, start = 0;
    };
    struct Found {
        CanvasItem item;
        int layer;
        bool effect;
    };
    struct Mask {
        Rect area;
        int back, front;
    };
    enum class Role { None, Graphic, Layer, Sorting, Group, Clip, Mask };

    static Role RoleOf(const Type& type) {
        for (auto* t = &type; t != &Component::rtType; t = t->description->base) {
            if (t == &Graphic::rtType) return Role::Graphic;
            if (t == &CanvasLayer::rtType) return Role::Layer;
            if (t == &SortingGroup::rtType) return Role::Sorting;
            if (t == &CanvasGroup::rtType) return Role::Group;
            if (t == &RectMask::rtType) return Role::Clip;
            if (t == &SpriteMask::rtType) return Role::Mask;
        }
        return Role::None;
    }

    void Walk(const Object& object, Inherited inherited) {
        if (!object.IsActive()) return;
        int outerClip = inherited.clip;
        bool painted = false;
        for (auto& c : object.Components().subspan(1)) {  // skip the transform
            Role role = RoleOf(c->GetType());
            if (!c->IsWorking()) {
                if (role == Role::Layer) return;
                continue;
            }
            switch (role) {
                case Role::Graphic: painted = true; break;
                case Role::Layer: Enter(static_cast<CanvasLayer&>(*c), inherited); break;
                case Role::Sorting: inherited.effects = AddLayer(static_cast<SortingGroup&>(*c).SortingOrder()); break;
                case Role::Group: Enter(static_cast<CanvasGroup&>(*c), inherited); break;
                case Role::Clip: Enter(static_cast<RectMask&>(*c), inherited); break;
                case Role::Mask: {
                    auto& mask = static_cast<SpriteMask&>(*c);
                    Rect area = object.GetTransform().World().Around({-0.5f, -0.5f, 1, 1});
                    masks.push_back({area, mask.BackSortingOrder(), mask.FrontSortingOrder()});
                    break;
                }
                case Role::None: break;
            }
        }
        if (painted)
            for (auto& c : object.Components())
                if (c->IsWorking() && RoleOf(c->GetType()) == Role::Graphic) Add(static_cast<Graphic&>(*c), inherited, outerClip);
        for (auto& child : object.Children()) Walk(*child, inherited);
    }

    int AddLayer(int order) {
        layers.push_back({order});
        return int(layers.size()) - 1;
    }

    void Enter(const CanvasLayer& canvas, Inherited& inherited) {
        inherited.takesTouches &= canvas.TakesTouches();
        if (inherited.canvas >= 0 && !canvas.OverrideSorting()) return;
        inherited.canvas = inherited.layer = inherited.effects = AddLayer(canvas.SortingOrder());
    }

    static void Enter(const CanvasGroup& group, Inherited& inherited) {
        bool alone = group.IgnoresParentGroups();
        inherited.alpha = (alone ? 1 : inherited.alpha) * group.Alpha();
        inherited.blocksRaycasts = (alone || inherited.blocksRaycasts) && group.BlocksRaycasts();
        inherited.interactable = (alone || inherited.interactable) && group.Interactable();
    }

    void Enter(const RectMask& mask, Inherited& inherited) {
        auto* rect = mask.GetTransform().AsRect();
        if (!rect) return;
        Rect area = rect->World().Around(rect->GetRect().Inset(mask.Padding()));
        clips.push_back(inherited.clip < 0 ? area : Intersection(clips[std::size_t(inherited.clip)], area));
        inherited.clip = int(clips.size()) - 1;
    }

    void Add(Graphic& graphic, const Inherited& inherited, int clip) {
        if (!AreaOf(graphic).Overlaps(clip < 0 ? CanvasRect() : clips[std::size_t(clip)])) return;
        bool effect = graphic.IsEffect();
        bool blocksRaycasts = inherited.takesTouches && inherited.blocksRaycasts;
        found.push_back({{&graphic, inherited.alpha, blocksRaycasts, inherited.interactable, clip},
                         effect ? inherited.effects : inherited.layer,
                         effect});
    }

    static Rect AreaOf(const Graphic& graphic) { return graphic.GetTransform().World().Around(graphic.PaintedArea()); }

    void CutEffects() {
        std::erase_if(found, [this](Found& f) {
            int order = layers[std::size_t(f.layer)].order;
            bool wanted = false;
            if (f.effect)
                for (auto& mask : masks) {
                    if (order < mask.back || order > mask.front) continue;
                    wanted = true;
                    if (!mask.area.Overlaps(AreaOf(*f.item.graphic))) continue;
                    clips.push_back(f.item.clip < 0 ? mask.area : Intersection(clips[std::size_t(f.item.clip)], mask.area));
                    f.item.clip = int(clips.size()) - 1;
                    return false;
                }
            return wanted;
        });
    }

    void Sort() {
        for (auto& f : found) ++layers[std::size_t(f.layer)].count;
        order.resize(layers.size());
        for (std::size_t i = 0; i < order.size(); ++i) order[i] = i;
        std::ranges::sort(order, {}, [this](std::size_t i) { return std::pair(layers[i].order, i); });
        std::size_t start = 0;
        for (auto i : order) {
            layers[i].start = start;
            start += layers[i].count;
        }
        items.resize(found.size());
        for (auto& f : found) items[layers[std::size_t(f.layer)].start++] = f.item;
    }

    std::vector<Layer> layers;
    std::vector<Found> found;
    std::vector<Mask> masks;
    std::vector<std::size_t> order;
    std::vector<CanvasItem> items;
    std::vector<Rect> clips;
    CanvasList list;
};

Vector2 screen = design;
float UnitsPerPixel() { return std::max(design.x / screen.x, design.y / screen.y); }

}  // namespace

void CanvasLayer::SetSortingOrder(int order) { Change(sortingOrder, order); }
void CanvasLayer::SetOverrideSorting(bool on) { Change(overrideSorting, on); }
void CanvasLayer::SetTakesTouches(bool on) { Change(takesTouches, on); }
void SortingGroup::SetSortingOrder(int order) { Change(sortingOrder, order); }
void CanvasGroup::SetAlpha(float to) { Change(alpha, to); }
void CanvasGroup::SetInteractable(bool on) { Change(interactable, on); }
void CanvasGroup::SetBlocksRaycasts(bool on) { Change(blocksRaycasts, on); }
void RectMask::SetPadding(Vector4 to) { Change(padding, to); }

void SpriteMask::SetSortingRange(int back, int front) {
    Change(backSortingOrder, back);
    Change(frontSortingOrder, front);
}

const CanvasList& ListCanvas() {
    static Lister lister;
    static const CanvasList* list;
    static std::uint64_t seen;
    if (!list || seen != World::changes) {
        list = &lister.List();
        seen = World::changes;
    }
    return *list;
}

void SetScreen(Vector2 pixels) {
    pixels = {std::max(pixels.x, 1.f), std::max(pixels.y, 1.f)};
    if (pixels == screen) return;
    screen = pixels;
    ++RectTransform::resizes;
    for (auto& scene : World::Scenes())
        for (auto& object : scene->root.Children()) object->GetTransform().Invalidate();
}

void ResetScreen() { SetScreen(design); }
Vector2 ScreenPixels() { return screen; }
float PixelsPerUnit() { return 1 / UnitsPerPixel(); }

Rect CanvasRect() {
    Vector2 size = screen * UnitsPerPixel();
    return {-size.x / 2, -size.y / 2, size.x, size.y};
}

Vector2 PixelToCanvas(Vector2 pixel) { return (pixel - screen / 2) * UnitsPerPixel(); }
Vector2 CanvasToPixel(Vector2 point) { return point / UnitsPerPixel() + screen / 2; }

}  // namespace rt
