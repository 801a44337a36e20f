/*
 * Turns presses, moves, releases and scrolling into handler calls on objects. A position is
 * resolved to a hit, then to the first object not muted by a group, and from there up the parents
 * to the nearest one with a suitable working handler. Press creates the state of a touch and fixes
 * its press and drag targets, Move refreshes hover and may turn the press into a drag, and Release
 * removes the state and decides whether it was a click. Moves and releases of an unknown touch are
 * ignored.
 */
#include "runtime/input/event_system.h"

#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/frame/clock.h"
#include "runtime/input/double_tap.h"
#include "runtime/object/object.h"
#include "runtime/object/transform.h"
#include "runtime/ui/canvas.h"
#include "runtime/ui/graphic.h"
#include "runtime/ui/input_field.h"
#include "runtime/ui/rect_transform.h"

#include <map>
#include <ranges>

namespace rt {
namespace {

struct Pointer {
    PointerEvent event;
    Ref<Object> over;                  // where the handler search starts
    std::vector<Ref<Object>> entered;  // that object and its ancestors
};

// A map leaves references to one entry valid when handlers press another touch.
std::map<int, Pointer> pointers;
std::vector<HitSource*> sources;

template <class H> bool HasHandler(const Object& object) {
    return std::ranges::any_of(object.Components(),
                               [](auto& c) { return c->IsWorking() && dynamic_cast<H*>(c.get()) != nullptr; });
}

template <class H> Object* Find(const Ref<Object>& from) {
    for (Object* o = from.get(); o; o = o->Parent())
        if (HasHandler<H>(*o)) return o;
    return nullptr;
}

Object* PressTarget(const Ref<Object>& from) {
    // A down handler far up the parents wins over a nearer click handler.
    Object* down = Find<PointerDownHandler>(from);
    return down ? down : Find<PointerClickHandler>(from);
}

// Calls a snapshot of the handlers, even if the first one closes or destroys the window: its memory lasts until the
// end of the frame.
template <class H> void Dispatch(const Ref<Object>& to, void (H::*handler)(const PointerEvent&), const PointerEvent& event) {
    if (!to) return;
    std::vector<std::pair<Component*, H*>> all;
    for (auto& c : to->Components())
        if (auto* h = dynamic_cast<H*>(c.get()); h && c->IsWorking()) all.push_back({c.get(), h});
    for (auto [component, h] : all) try {
            (h->*handler)(event);
        } catch (const std::exception& e) {
            LogError(std::string(component->GetType().name) + " of " + component->Name() +
                     " failed in a pointer handler: " + e.what());
        }
}

// A non-interactable group mutes its descendants. Its ancestors still receive events, so a list can be dragged by a
// disabled row.
Object* FirstListener(Object* hit) {
    Object* first = hit;
    // Goes on towards the root, as a group further up may mute more. In a disabled row inside a
    // list, a hit label yields the list; if the root itself is muted, nothing listens.
    for (Object* o = hit; o; o = o->Parent())
        if (auto* group = o->Get<CanvasGroup>(); group && group->IsWorking()) {
            if (!group->Interactable()) first = o->Parent();
            if (group->IgnoresParentGroups()) break;
        }
    return first;
}

Object* HitCanvas(Vector2 pixel) {
    Vector2 point = PixelToCanvas(pixel);
    auto& list = ListCanvas();
    // Later items win, so the search runs from the end.
    for (auto& item : list.items | std::views::reverse) {
        auto& graphic = *item.graphic;
        if (!item.blocksRaycasts || !graphic.RaycastTarget()) continue;
        if (item.clip >= 0 && !list.clips[std::size_t(item.clip)].Contains(point)) continue;
        if (auto at = graphic.GetRectTransform().PointAt(point); at && graphic.Hits(*at)) return &graphic.GetObject();
    }
    return nullptr;
}

void UpdateHover(Pointer& p) {
    Hit hit = EventSystem::HitAt(p.event.position);
    p.over = FirstListener(hit.object.get());
    p.event.eventCamera = hit.camera;
    p.event.clickTarget = Find<PointerClickHandler>(p.over);

    if (p.over ? !p.entered.empty() && p.entered.front() == p.over : p.entered.empty()) return;
    std::vector<Ref<Object>> now;
    for (Object* o = p.over.get(); o; o = o->Parent()) now.push_back(o);
    // Shared ancestors get neither call: from row A to row B of one list, A gets an exit, then B
    // an enter. The new state is stored before these handlers run.
    auto before = std::exchange(p.entered, now);
    for (auto& o : before)
        if (std::ranges::find(now, o) == now.end()) Dispatch(o, &PointerExitHandler::OnPointerExit, p.event);
    for (auto& o : now)
        if (std::ranges::find(before, o) == before.end()) Dispatch(o, &PointerEnterHandler::OnPointerEnter, p.event);
}

}  // namespace

Hit EventSystem::HitAt(Vector2 pixel) {
    // Canvas graphics win over the other sources, which are asked in the order they were added.
    if (Object* object = HitCanvas(pixel)) return {object};
    for (auto* source : sources)
        if (Hit hit = source->HitAt(pixel); hit.object) return hit;
    return {};
}

Object* EventSystem::PressTargetAt(Vector2 pixel) { return PressTarget(FirstListener(HitAt(pixel).object.get())); }

void EventSystem::AddSource(HitSource& source) { sources.push_back(&source); }
void EventSystem::RemoveSource(HitSource& source) { std::erase(sources, &source); }

void EventSystem::Press(int touch, Vector2 position) {
    if (!enabled || pointers.contains(touch)) return;
    auto& p = pointers[touch];
    auto& e = p.event;
    e.id = touch;
    e.position = e.pressPosition = position;
    e.clickTime = Clock::Real();
    UpdateHover(p);
    // Touching anything else ends text editing.
    auto* field = InputField::Focused();
    if (field && !(p.over && (p.over.get() == &field->GetObject() || p.over->IsUnder(field->GetObject())))) field->Deselect();
    e.pressCamera = e.eventCamera;
    // This may be another object than the pressed one, such as a list around a button.
    e.dragged = Find<DragHandler>(p.over);
    e.pressed = PressTarget(p.over);
    // Only the press is dropped; the touch can still drag.
    if (DoubleTap::Misses(e.pressed.get(), touch, position)) e.pressed = {};
    Dispatch(e.pressed, &PointerDownHandler::OnPointerDown, e);
    Dispatch(e.dragged, &PotentialDragHandler::OnPotentialDrag, e);
}

void EventSystem::Move(int touch, Vector2 position) {
    auto found = pointers.find(touch);
    if (found == pointers.end() || !enabled) return;
    auto& p = found->second;
    auto& e = p.event;
    e.delta = position - e.position;
    e.position = position;
    UpdateHover(p);
    if (!e.dragged) return;
    if (!e.dragging) {
        // Measured from the press and not from the last move: with a threshold of 10, two moves of
        // 6 in one direction start the drag at 12.
        if ((position - e.pressPosition).Length() < dragThreshold) return;
        e.dragging = true;
        // The press is withdrawn so that its release is no click. An object that takes both stays
        // pressed and can still get one.
        if (e.pressed && e.pressed != e.dragged) {
            Dispatch(e.pressed, &PointerUpHandler::OnPointerUp, e);
            e.pressed = {};
        }
        Dispatch(e.dragged, &BeginDragHandler::OnBeginDrag, e);
    }
    Dispatch(e.dragged, &DragHandler::OnDrag, e);
}

void EventSystem::Release(int touch, Vector2 position, bool cancelled) {
    auto found = pointers.find(touch);
    if (found == pointers.end()) return;
    // Taken out of the map before the handlers below run, so that the touch id is already free for
    // a new press.
    Pointer p = std::move(found->second);
    pointers.erase(found);
    auto& e = p.event;
    e.delta = position - e.position;
    e.position = position;
    UpdateHover(p);
    // Must follow UpdateHover, which sets the click target anew from the release position.
    if (cancelled || !enabled) e.clickTarget = {};
    Dispatch(e.pressed, &PointerUpHandler::OnPointerUp, e);
    if (e.pressed && e.pressed == e.clickTarget) {
        // Comes before the click, since its handler may call ForgetControl, which must find this
        // tap recorded and not be overwritten by it.
        DoubleTap::Begin(e);
        Dispatch(e.pressed, &PointerClickHandler::OnPointerClick, e);
    }
    if (e.dragging) Dispatch(e.dragged, &EndDragHandler::OnEndDrag, e);
    // A lifted touch hovers over nothing.
    for (auto& o : p.entered) Dispatch(o, &PointerExitHandler::OnPointerExit, e);
}

void EventSystem::ReleaseAll() {
    while (!pointers.empty()) {
        auto& [touch, p] = *pointers.begin();
        Release(touch, p.event.position, true);
    }
}

void EventSystem::Scroll(Vector2 position, Vector2 steps) {
    if (!enabled) return;
    PointerEvent e{.position = position, .scroll = steps};
    Hit hit = HitAt(position);
    e.eventCamera = hit.camera;
    Dispatch(Ref<Object>(Find<ScrollHandler>(FirstListener(hit.object.get()))), &ScrollHandler::OnScroll, e);
}

void EventSystem::Clear() {
    // Drops the touches without calling handlers, unlike ReleaseAll.
    pointers.clear();
    DoubleTap::Clear();
    sources.clear();
    enabled = true;
    dragThreshold = 10;
}

}  // namespace rt
