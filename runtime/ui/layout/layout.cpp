/*
 * Collects rectangles whose layout is out of date and settles them in rounds. Mark queues a
 * rectangle; UpdateLayout repeats Round, which climbs from each queued one to the outermost
 * rectangle that may depend on it and lays that out, widths before heights. Size changes raise
 * RectTransform::resizes, which makes a further round run the change callbacks, and these may
 * queue more. The queue, the round's roots and the nesting depth are globals shared by these
 * functions.
 */
#include "runtime/ui/layout/layout.h"

#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/object/scene.h"
#include "runtime/ui/graphic.h"

namespace rt {

REGISTER(LayoutSize)

namespace {

constexpr int maxRounds = 10, maxDepth = 50;

auto& marked = *new std::vector<RectTransform*>;  // leaked: used during static destruction
std::vector<RectTransform*> tops;                 // roots of the current round
int depth = 0;                                    // nesting depth of layouts
bool updating = false;

void Mark(RectTransform& rect) {
    if (rect.layout.marked || !rect.GetObject().IsActive()) return;
    marked.push_back(&rect);
    // Holds the index plus one, so 0 means unmarked: the third entry gets 3 and sits in slot 2.
    // ForgetLayout finds the slot from it without a search.
    rect.layout.marked = std::uint32_t(marked.size());
}

template <class F> bool AnyPart(const RectTransform& rect, F wanted) {
    for (auto& c : rect.GetObject().Components())
        if (auto* part = c->AsLayoutPart(); part && c->Enabled() && wanted(*part)) return true;
    return false;
}

// The outermost rectangle whose size may depend on this one.
RectTransform& TopOf(RectTransform& rect) {
    auto* top = &rect;
    while (auto* parent = top->ParentRect()) {
        if (!AnyPart(*parent, [](LayoutPart& part) { return part.ArrangesChildren(); })) break;
        if (AnyPart(*top, [](LayoutPart& part) { return part.IgnoresLayout(); })) break;
        top = parent;
    }
    return *top;
}

void LayOut(RectTransform& top) {
    // A part that rebuilds its own rectangle while being measured would recurse without end; the
    // limit turns that into an exception, and Level restores the depth as it unwinds.
    if (depth >= maxDepth) throw std::logic_error("the layout of " + top.Name() + " is nested too deeply");
    Vector2 before = top.Size();
    {
        struct Level {
            Level() { ++depth; }
            ~Level() { --depth; }
        } level;
        for (Axis axis : {Axis::Horizontal, Axis::Vertical}) {
            MeasureLayout(top, axis);
            ArrangeLayout(top, axis);
        }
    }
    // Runs after Level has ended, so an outermost layout sees depth 0 and can mark the parent.
    if (!(top.Size() == before)) LayoutResized(top);
}

// Keeps the value with the highest priority, then the largest. Ignores negative values and NaN.
struct BestValue {
    float value = -1;
    int priority = 0;
    void Consider(float other, int from) {
        // Written as !(other >= 0) so that NaN is rejected too. 30 at priority 0 followed by 20 at
        // priority 1 leaves 20; a later 50 at priority 0 is ignored.
        if (!(other >= 0) || (value >= 0 && from < priority)) return;
        other = std::min(other, 1e6f);
        value = value < 0 || from > priority ? other : std::max(value, other);
        priority = from;
    }
};

// Logs a part's exception and continues. In a nested layout it propagates to the part that started it.
template <class F> void EachPart(RectTransform& rect, F call) {
    for (std::size_t i = 0; i < rect.GetObject().Components().size(); ++i) {  // a part may change the tree
        auto& c = *rect.GetObject().Components()[i];
        auto* part = c.AsLayoutPart();
        if (!part || !c.Enabled()) continue;
        try {
            call(*part);
        } catch (const std::exception& e) {
            if (depth > 1) throw;
            LogError("Layout: " + std::string(c.GetType().name) + " of " + c.Name() + ": " + e.what());
        }
    }
}

// Each round lays out what the previous one resized.
bool Round() {
    static std::uint64_t seen = 0;
    static std::uint32_t round = 0;
    if (seen != RectTransform::resizes) {
        // Taken before the callbacks run, so that resizes they make are still unseen and lead to
        // another round.
        seen = RectTransform::resizes;
        World::RunRectChanges();
    }
    ++round;
    tops.clear();
    for (auto* rect : marked) {
        if (!rect) continue;
        rect->layout.marked = 0;
        if (!rect->GetObject().IsActive()) continue;
        auto& top = TopOf(*rect);
        // The round number stamps each root, so several marked children of one group lay it out
        // once.
        if (std::exchange(top.layout.round, round) != round) tops.push_back(&top);
    }
    // Cleared before laying out: marks set from here on belong to the next round.
    marked.clear();
    for (auto* top : tops) LayOut(*top);
    return !tops.empty() || seen != RectTransform::resizes;
}

}  // namespace

void MarkLayout(Component& c) {
    if (auto* rect = c.GetTransform().AsRect()) Mark(*rect);
}

void MarkIfResized(Component& c) {
    if (auto* rect = c.GetTransform().AsRect(); rect && !(rect->Size() == rect->layout.left)) Mark(*rect);
}

void LayoutResized(RectTransform& rect) {
    ++RectTransform::resizes;
    if (depth) return;  // the running layout handles it
    auto* parent = rect.ParentRect();
    if (!parent) return;
    // The size of a graphic is independent of its children; other parts may depend on them.
    for (auto& c : parent->GetObject().Components())
        if (c->AsLayoutPart() && c->Enabled() && !c->GetType().Is(Graphic::rtType)) {
            Mark(*parent);
            return;
        }
}

// Requires a marked rectangle. The slot is nulled, not erased, because the other rectangles store
// their indices; Round skips nulls.
void ForgetLayout(RectTransform& rect) { marked[rect.layout.marked - 1] = nullptr; }

void RebuildLayoutNow(RectTransform& rect) { LayOut(rect); }

void UpdateLayout() {
    if (updating || depth) return;
    updating = true;
    int rounds = 0;
    while (rounds < maxRounds && Round()) ++rounds;
    updating = false;
    if (rounds) World::RunLayoutDone();
    static bool warned = false;
    if (rounds == maxRounds && !tops.empty() && !std::exchange(warned, true))
        LogWarning("The layout of " + tops[0]->Name() + " does not settle: two parts want different sizes.");
}

LayoutSize MeasureLayout(RectTransform& rect, Axis axis) {
    BestValue min, preferred, flexible;
    EachPart(rect, [&](LayoutPart& part) {
        LayoutSize requested = part.GetLayoutSize(axis);
        int priority = part.LayoutPriority();
        min.Consider(requested.min, priority);
        preferred.Consider(requested.preferred, priority);
        flexible.Consider(requested.flexible, priority);
    });
    // The preferred size never falls below the minimum: min 40 with preferred 30 gives 40.
    // OnMeasured needs the combined result, hence the second pass over the parts.
    LayoutSize size{std::max(min.value, 0.f), std::max({min.value, preferred.value, 0.f}), std::max(flexible.value, 0.f)};
    EachPart(rect, [&](LayoutPart& part) { part.OnMeasured(axis, size); });
    return size;
}

void ArrangeLayout(RectTransform& rect, Axis axis) {
    // Recorded as the size this layout works with. MarkIfResized compares against it, so a size
    // the layout itself produced does not queue the rectangle again.
    Along(rect.layout.left, axis) = rect.Size(axis);
    EachPart(rect, [&](LayoutPart& part) { part.Arrange(axis); });
}

}  // namespace rt
