/*
 * Plays scripts against the running game by sending device input and running frames, and reports
 * what goes wrong as a DriverError. Run splits a script into lines and Do turns each into a call.
 * A step on an object finds it by path, has Reach work out a pixel where a touch really lands on
 * it, and sends events there through Touch or Swipe. Lookups throw when something is not there
 * yet, and Retry runs frames and asks again until the timeout. After each step, except "allow",
 * Run checks the log and the shown labels for unexpected errors.
 */
#include "app/driver.h"

#include "app/scenes.h"
#include "app/steps/frames_step.h"
#include "framework/core/engine.h"
#include "framework/ui/controls/list/norvane_scroll.h"
#include "framework/ui/screen_names.h"
#include "framework/ui/ui_canvas_base.h"
#include "framework/ui/ui_manager.h"
#include "localserver/server_clock.h"
#include "runtime/base/format.h"
#include "runtime/base/type.h"
#include "runtime/content/catalog.h"
#include "runtime/device/application.h"
#include "runtime/device/device.h"
#include "runtime/device/orientation.h"
#include "runtime/draw/draw_frame.h"
#include "runtime/frame/clock.h"
#include "runtime/input/double_tap.h"
#include "runtime/input/event_system.h"
#include "runtime/layouts/lint.h"
#include "runtime/loop/main_loop.h"
#include "runtime/object/scene.h"
#include "runtime/object/transform.h"
#include "runtime/ui/canvas.h"
#include "runtime/ui/graphic.h"
#include "runtime/ui/input_field.h"
#include "runtime/ui/label.h"
#include "runtime/ui/layout/line_layout_group.h"
#include "runtime/ui/rect_transform.h"
#include "runtime/ui/recycling_list.h"
#include "runtime/ui/scroll_view.h"

#include <cstdio>
#include <map>
#include <ranges>
#include <set>

namespace rt {

using namespace Norvane;

namespace {

// An object answers to its own name and to the type name of each of its components, so a script
// can name a part by its class.
bool IsCalled(const Object& object, std::string_view name) {
    return object.name == name || std::ranges::any_of(object.Components(), [&](auto& c) { return c->GetType().name == name; });
}

// Matches a path from its end and lets ancestors be skipped: "Temple/Button" fits the object
// Temple/Frame/Button, because Button matches, Frame does not, and the search goes on up to
// Temple. Without a slash, npos + 1 wraps to 0 and the whole path is the name.
bool Fits(const Object& object, std::string_view path) {
    auto slash = path.rfind('/');
    if (!IsCalled(object, path.substr(slash + 1))) return false;
    if (slash == path.npos) return true;
    for (auto* o = object.Parent(); o; o = o->Parent())
        if (Fits(*o, path.substr(0, slash))) return true;
    return false;
}

// Returns the graphic's own object or its nearest ancestor that fits, so a control is found
// through its background or label.
Object* FitAround(const CanvasItem& item, std::string_view path) {
    for (auto* o = &item.graphic->GetObject(); o; o = o->Parent())
        if (Fits(*o, path)) return o;
    return nullptr;
}

// Returns the first match in the frontmost canvas that has one.
Object* FindShown(std::string_view path) {
    auto items = ListCanvas().items;
    // The last items are drawn in front, so the backward pass only settles which canvas counts.
    for (auto& front : items | std::views::reverse) {
        auto* found = FitAround(front, path);
        if (!found) continue;
        auto* canvas = found->GetInParents<CanvasLayer>();
        // The forward pass then takes the first match in that canvas. Of three rows with the same
        // name this gives the first, where the backward pass would have given the third.
        for (auto& item : items)
            if (auto* first = FitAround(item, path); first && first->GetInParents<CanvasLayer>() == canvas) return first;
    }
    return nullptr;
}

// Searches depth first, a parent before its children, and does not ask whether objects are active
// or drawn.
Object* FindAny(std::string_view path, std::span<const std::unique_ptr<Object>> among) {
    for (auto& o : among) {
        if (Fits(*o, path)) return o.get();
        if (auto* found = FindAny(path, o->Children())) return found;
    }
    return nullptr;
}

// Levenshtein distance, ignoring case.
int Distance(std::string_view a, std::string_view b) {
    // A single row is enough: row[j] is the distance from the part of `a` handled so far to the
    // first j characters of `b`.
    std::vector<int> row(b.size() + 1);
    for (std::size_t j = 0; j <= b.size(); ++j) row[j] = int(j);
    for (std::size_t i = 0; i < a.size(); ++i) {
        int diagonal = std::exchange(row[0], int(i) + 1);
        for (std::size_t j = 0; j < b.size(); ++j) {
            int same = diagonal + (std::tolower(a[i]) != std::tolower(b[j]));
            // The old value is saved before it is overwritten. It serves as the cell above for the
            // deletion in the next line, and as the diagonal cell for the next j.
            diagonal = row[j + 1];
            row[j + 1] = std::min({same, row[j] + 1, diagonal + 1});
        }
    }
    return row.back();
}

// Compares only the last part of the path with the names on the screen. The set sorts by distance
// and drops repeated names, and at most five are listed.
std::string NearMisses(std::string_view path) {
    auto name = path.substr(path.rfind('/') + 1);
    std::set<std::pair<int, std::string>> near;
    for (auto& item : ListCanvas().items)
        for (auto* o = &item.graphic->GetObject(); o; o = o->Parent()) {
            int distance = o->name.find(name) != std::string::npos ? 0 : Distance(name, o->name);
            // Longer names may differ more: for the 10 letters of "mailButton" the limit is 1 + 10
            // / 3 = 4. A name that contains the text has distance 0 and comes first.
            if (distance <= 1 + int(name.size()) / 3) near.emplace(distance, o->name);
        }
    std::string text;
    for (auto& [distance, close] : near | std::views::take(5)) text += (text.empty() ? "; there is " : ", ") + close;
    return text;
}

// Prefers what is shown, then takes hidden objects too, so that the caller can say why an object
// cannot be used instead of that it does not exist.
Object& Find(std::string_view path) {
    if (path.empty()) throw DriverError("a name is missing");
    if (auto* shown = FindShown(path)) return *shown;
    for (auto& scene : World::Scenes())
        if (auto* hidden = FindAny(path, scene->root.Children())) return *hidden;
    throw DriverError("there is no " + std::string(path) + NearMisses(path));
}

// The visible area of one graphic of the target, in canvas units.
struct Shown {
    // Null if nothing of the target is visible. It points into the list of ListCanvas(), so it
    // should be used before another frame runs.
    const CanvasItem* item = nullptr;
    Rect area;
};

Shown LargestPart(const Object& target) {
    auto& list = ListCanvas();
    Shown best;
    auto rank = [&](const Shown& s) {
        // Tuples compare from the left: a graphic that takes touches beats one that does not, then
        // the target's own graphic beats those of its children, and only then does the area count.
        // A small button background therefore wins over a larger label that takes no touches.
        return std::tuple(s.item->graphic->RaycastTarget(), &s.item->graphic->GetObject() == &target,
                          s.area.width * s.area.height);
    };
    for (auto& item : list.items) {
        if (!item.graphic->GetObject().IsPartOf(target)) continue;
        Rect area = Intersection(item.graphic->GetRectTransform().WorldBox(), CanvasRect());
        // A negative clip means that the item is not clipped; otherwise it is an index into the
        // list's clips.
        if (item.clip >= 0) area = Intersection(area, list.clips[std::size_t(item.clip)]);
        Shown part{&item, area};
        if (area.width > 0 && area.height > 0 && (!best.item || rank(part) > rank(best))) best = part;
    }
    return best;
}

// The nearest ancestor that clips the target, such as the viewport of a list.
RectTransform* ViewAround(const Object& target) {
    for (auto* o = target.Parent(); o; o = o->Parent())
        if (auto* mask = o->Get<RectMask>(); mask && mask->IsWorking()) return o->GetTransform().AsRect();
    return nullptr;
}

// Removes markup only where the label interprets it, so scripts compare with the text as the
// player reads it.
std::string ShownText(const Label& label) { return label.Style().markup ? WithoutMarkup(label.Text()) : label.Text(); }

void PrintVisible() {
    for (auto& item : ListCanvas().items) {
        auto& object = item.graphic->GetObject();
        if (auto* label = dynamic_cast<Label*>(item.graphic); label && !label->Text().empty())
            std::printf("text     %s: %s\n", object.Path().c_str(), ShownText(*label).c_str());
        else if (item.graphic->RaycastTarget() && object.Get<PointerClickHandler>())
            std::printf("control  %s\n", object.Path().c_str());
    }
}

void SetNotch(float pixels) {
    ThisDevice().safeAreaInsets = {pixels, 0, 0, 0};
    // Open screens have to be told of the new inset. Without a UI manager only the device's value
    // changes.
    if (auto* manager = Engine::GetService<IUIManager>()) manager->ApplySafeAreaAll();
}

// Returns an empty string if the layout passes, which is what the callers test for.
std::string LintFindings() {
    std::string all;
    for (auto& finding : LintScreen({.textSize = 24, .freeAtBottom = {1100, 40}})) all += "\n  " + finding;
    return all;
}

std::map<std::string, Driver::StepAction, std::less<>>& AddedSteps() {
    // Being local to the function, the map is made on first use, so steps can be added while other
    // files' static variables are still being initialized.
    static std::map<std::string, Driver::StepAction, std::less<>> all;
    return all;
}

}  // namespace

// Returns false if the name was taken, and the earlier action stays.
bool Driver::AddStep(const char* name, StepAction action) { return AddedSteps().emplace(name, action).second; }

Driver::Driver() : Driver([] { StepFrame(); }) { Clock::SetStepped(true); }

void Driver::Frame() {
    // Checked before every frame, so a script that waits for something ends at once when the
    // program has quit.
    if (Application::HasQuit()) throw DriverError("the program has ended");
    frame();
}

// Repeats the step for as long as it throws DriverError, and passes the last error on when the
// time is up. The deadline is checked after a failure, so there is at least one try even with a
// timeout of 0. Other exceptions are not retried.
template <class F> auto Driver::Retry(F step) {
    // Frame() stands in the loop header, outside the try block, so an error it throws ends the
    // wait instead of being retried.
    for (double end = Clock::Real() + timeout;; Frame()) try {
            return step();
        } catch (const DriverError&) {
            if (Clock::Real() >= end) throw;
        }
}

// Returns a pixel where a touch lands on the target, or throws with the first reason against it.
// Callers run it inside Retry, so a passing obstacle, such as a locked group, only delays the
// step. Need::Touch is enough for a drag; Need::Press also asks for a control that reacts.
Vector2 Driver::Reach(Object& target, Need need) {
    std::string name = target.Path();
    if (!target.IsActive()) throw DriverError(name + " is switched off");
    if (!EventSystem::enabled) throw DriverError("all input is off");
    Shown part = LargestPart(target);
    // Scrolls only if no part is visible. The part is looked up again because scrolling runs
    // frames, which change the canvas.
    if (!part.item && ScrollTo(target)) part = LargestPart(target);
    if (!part.item) throw DriverError(name + " is out of sight");
    if (!part.item->blocksRaycasts) throw DriverError(name + " is locked: touches go through it");
    if (!part.item->interactable) throw DriverError(name + " is locked: its group is not interactable");

    // Try the center first, then points around it in case the center is covered.
    static constexpr Vector2 points[] = {{0.5f, 0.5f},   {0.25f, 0.5f},  {0.75f, 0.5f},  {0.5f, 0.25f}, {0.5f, 0.75f},
                                         {0.25f, 0.25f}, {0.75f, 0.25f}, {0.25f, 0.75f}, {0.75f, 0.75f}};
    // Keeps the first obstacle found, in most cases the one over the center, for the error
    // message.
    Ref<Object> inTheWay;
    for (Vector2 point : points) {
        // The point is a share of the visible area: for an area from x = 100 with a width of 200,
        // 0.25 gives x = 150 in canvas units, which is then turned into pixels.
        Vector2 pixel = CanvasToPixel(part.area.Min() + part.area.Size() * point);
        Ref<Object> hit = EventSystem::HitAt(pixel).object;
        // A label that is no raycast target is pressed through the control beneath it.
        if (!hit || !(hit->IsPartOf(target) || (!part.item->graphic->RaycastTarget() && target.IsUnder(*hit)))) {
            if (!inTheWay) inTheWay = hit;
            continue;
        }
        if (need == Need::Touch) return pixel;
        auto* control = EventSystem::PressTargetAt(pixel);
        if (!control) throw DriverError(name + " does not react to a press");
        // Under Retry this error lets frames pass until the control would accept the tap.
        if (DoubleTap::Misses(control, 0, pixel)) throw DriverError(name + " ignores a second tap at the same place");
        return pixel;
    }
    throw DriverError(name + (inTheWay ? " is covered by " + inTheWay->Path() : " takes no touches"));
}

// Drags the list until the target is inside the viewport or the list reaches its end.
bool Driver::ScrollTo(Object& target) {
    // Scrolling can destroy list entries. The reference then turns null and ends the loop, where a
    // plain pointer would dangle.
    Ref<Object> wanted = &target;
    // `before` starts far away so that the first round is not taken for a list that has stopped
    // moving.
    for (Vector2 before{1e9f, 1e9f}; wanted;) {
        auto *view = ViewAround(*wanted), *rect = wanted->GetTransform().AsRect();
        // Without a clipping view around it there is nothing to scroll, and Reach reports the
        // target as out of sight.
        if (!view || !rect) return false;
        Rect window = Intersection(view->WorldBox(), CanvasRect());
        // One swipe covers at most 80% of the window. For a window 500 high and a target 900 away,
        // the first swipe of 400 leaves 500 and the second leaves 100, which is within the 250
        // from center to edge, so the loop ends.
        Vector2 way = window.Center() - rect->WorldBox().Center(), most = window.Size() * 0.8f;
        // Less than one unit of movement means that the list has reached its end. This returns
        // true as well, and the caller looks for itself whether a part is visible now.
        if (window.Contains(rect->WorldBox().Center()) || (before - way).Length() < 1) return true;
        before = way;
        way = {std::clamp(way.x, -most.x, most.x), std::clamp(way.y, -most.y, most.y)};
        // The swipe is centered on the window, so with 80% of its size both ends stay inside it.
        Swipe(CanvasToPixel(window.Center() - way / 2), way * PixelsPerUnit());
    }
    throw DriverError("the target was destroyed during scrolling");
}

// Works in pixels and takes 22 frames: one for the press, ten for the moves of a tenth each, ten
// at rest and one for the release.
void Driver::Swipe(Vector2 from, Vector2 by) {
    constexpr int steps = 10, rest = 10;  // the finger rests before release, so the list has no inertia
    Input::Send({DeviceEvent::Press, 0, from});
    Frame();
    for (int i = 1; i <= steps + rest; ++i) {
        if (i <= steps) Input::Send({DeviceEvent::Move, 0, from + by * (float(i) / steps)});
        Frame();
    }
    Input::Send({DeviceEvent::Release, 0, from + by});
    Frame();
}

// The press and the release fall into different frames even for 0 seconds, as Step(0) runs none
// but the press has a frame of its own.
void Driver::Touch(Vector2 pixel, double seconds) {
    Input::Send({DeviceEvent::Press, 0, pixel});
    Frame();
    Step(seconds);
    Input::Send({DeviceEvent::Release, 0, pixel});
    Frame();
}

void Driver::Scene(const std::string& name) {
    // An unknown name fails at once; only the loading itself is waited for.
    if (!OpenScene(name)) throw DriverError("there is no scene " + name);
    Frame();
    Retry([&] {
        if (!SceneIsOpen(name)) throw DriverError(name + " did not load");
    });
}

// Opens a screen by name without the buttons that lead to it. The callback opens it once it is
// fetched, and Until waits for that. The class has to derive from UICanvasBase, because the cast
// is not checked.
void Driver::Open(const std::string& screen) {
    auto* manager = Engine::GetService<IUIManager>();
    if (!manager) throw DriverError("there are no screens outside of the game's own scenes");
    auto [assetName, screenClass] = FindScreen(screen);
    if (!screenClass) throw DriverError("there is no screen " + screen);
    manager->Fetch(assetName, *screenClass, {manager->AsEntity(), [](Component& c) { static_cast<UICanvasBase&>(c).Open(); }},
                   CacheMethod::CacheUntilSceneExit, IUIManager::Instances::Single);
    Until(assetName);
}

// Turns every DriverError into "no", without waiting for the timeout. Reach may scroll a list on
// the way, so even CanPress can run frames.
std::optional<Vector2> Driver::PressablePixel(std::string_view name) try {
    auto* target = FindShown(name);
    return target ? std::optional(Reach(*target, Need::Press)) : std::nullopt;
} catch (const DriverError&) { return std::nullopt; }

bool Driver::CanPress(std::string_view name) { return PressablePixel(name).has_value(); }

bool Driver::TryPress(std::string_view name) {
    auto pixel = PressablePixel(name);
    if (pixel) Touch(*pixel, 0);
    return pixel.has_value();
}

void Driver::Hold(std::string_view name, double seconds) {
    // Only the search is retried. The touch comes after it, so a press is not sent twice.
    Touch(Retry([&] { return Reach(Find(name), Need::Press); }), seconds);
}

void Driver::Drag(std::string_view name, Vector2 by) {
    // The distance is given in canvas units and scaled to pixels here.
    Swipe(Retry([&] { return Reach(Find(name), Need::Touch); }), by * PixelsPerUnit());
}

// A virtualized list only has cells for visible rows: drag until the requested cell exists.
Object& Driver::FindRecord(Norvane::NorvaneScroll& list, int index) {
    auto& cells = list.layoutGroup->GetObject();
    // Cells are named by their index. If the first cell has the same name after a swipe as before
    // it, the list did not move and the entry does not exist.
    for (std::string before;;) {
        if (auto* cell = cells.Find(std::to_string(index))) return *cell;
        auto* first = cells.GetInChildren<Norvane::NorvaneScrollCell>(false);
        if (!first || first->Name() == before) throw DriverError(list.Name() + " has no entry " + std::to_string(index));
        before = first->Name();
        Rect view = Intersection(RectTransform::Of(*list.scroll).WorldBox(), CanvasRect());
        Vector2 way = list.axis == Axis::Vertical ? Vector2{0, view.height * 0.8f} : Vector2{-view.width * 0.8f, 0};
        // The default direction leads to higher indices. With cells 10 to 17 present and entry 3
        // wanted, 3 < 10 turns the swipe around.
        if (index < std::stoi(before)) way = -way;
        Swipe(CanvasToPixel(view.Center() - way / 2), way * PixelsPerUnit());
    }
}

void Driver::Pick(std::string_view list, int index) {
    // Runs anew on each try of Retry, since the list may be filled or rebuilt in the meantime.
    // Virtualized lists come first, because their children are only the visible rows and counting
    // them would give the wrong entry.
    auto entry = [&]() -> Object& {
        Object* entries = &Find(list);
        if (auto* records = entries->GetInChildren<Norvane::NorvaneScroll>(false)) return FindRecord(*records, index);
        if (auto* rows = entries->GetInChildren<RecyclingList>(false)) {
            // This kind of list can jump to the row, so no swipes are needed.
            if (!rows->ShownItem(index)) rows->MoveToItem(index);
            if (auto* row = rows->ShownItem(index)) return *row;
            throw DriverError(std::string(list) + " has no entry " + std::to_string(index));
        }
        // A list is named by its scroll view; the entries are the children of its content.
        if (auto* view = entries->GetInChildren<ScrollView>(false)) entries = &view->content->GetObject();
        // Counts active children only: for index 2 among A, an inactive B, C and D, `left` goes
        // from 2 to 1 at A and to 0 at C, and D is returned.
        int left = index;
        for (auto& child : entries->Children())
            if (child->IsActive() && left-- == 0) return *child;
        // What was counted off is the number of active entries: index 5 with `left` at 2 means
        // that there are 3.
        throw DriverError(std::string(list) + " has only " + std::to_string(index - left) + " entries");
    };
    Touch(Retry([&] { return Reach(entry(), Need::Press); }), 0);
}

void Driver::Type(std::string_view name, std::string_view text) {
    Press(name);
    auto* field = InputField::Focused();
    if (!field) throw DriverError(std::string(name) + " takes no text");
    // Everything is selected first, so the text replaces the old one instead of adding to it. An
    // empty text deletes the selection.
    Input::Send({.kind = DeviceEvent::KeyDown, .key = KeyCode::SelectAll});
    if (text.empty()) Input::Send({.kind = DeviceEvent::KeyDown, .key = KeyCode::Delete});
    else Input::Send({.kind = DeviceEvent::Text, .text = std::string(text)});
    Frame();
}

void Driver::Back() {
    Input::Send({.kind = DeviceEvent::KeyDown, .key = KeyCode::Escape});
    Frame();
}

void Driver::Step(double seconds) {
    // The small allowance absorbs rounding in the sum of the frame times, which could otherwise
    // cost one frame too many.
    for (double end = Clock::Real() + seconds - 1e-6; Clock::Real() < end;) Frame();
}

void Driver::Until(std::string_view screen) {
    Retry([&] {
        auto& found = Find(screen);
        auto* canvas = found.Get<IUICanvas>();
        // A screen has to be active, whereas any other object has to have something drawn on a
        // canvas. Find also returns hidden objects, so finding it is not enough.
        if (canvas ? !found.IsActive() : !FindShown(screen)) throw DriverError(found.Path() + " does not show");
        if (canvas && !canvas->Closeable()) throw DriverError(found.Path() + " is locked");
    });
}

void Driver::UntilGone(std::string_view name) {
    // Asks only for what is shown, so a hidden object counts as gone just like a destroyed one.
    Retry([&] {
        if (auto* shown = FindShown(name)) throw DriverError(shown->Path() + " still shows");
    });
}

// One matching label is enough. Otherwise the texts of all labels tried are put into the error, as
// in: bag says "Gold", "12", not "15".
void Driver::Expect(std::string_view name, std::string_view text) {
    Retry([&] {
        std::string all, pattern = ExpectedText(text);
        for (auto* label : Find(name).GetAllInChildren<Label>(false)) {
            auto shown = ShownText(*label);
            if (Matches(pattern, shown)) return;
            all += (all.empty() ? " says \"" : "\", \"") + shown;
        }
        throw DriverError(std::string(name) + (all.empty() ? " says nothing" : all + '"') + ", not \"" + pattern + '"');
    });
}

void Driver::SaveShot(const std::string& name) {
    // An empty folder switches screenshots off, including the one that Run takes of a failure.
    if (shotFolder.empty()) return;
    SaveScreenshot(shotFolder + "/" + name + ".png");
}

void Driver::Shot(const std::string& name) {
    // The name becomes part of a file name, so separators and dots are refused.
    if (name.empty() || name.find_first_of("/.") != name.npos) throw DriverError("a plain name was expected, as in: shot inbox");
    // The running number keeps the files in script order: the third shot, named inbox, becomes
    // 03_inbox.
    SaveShot(Format("{0:00}_{1}", ++shots, name));
    // Layout findings are collected and not thrown here, so one run reports those of all its
    // shots.
    if (auto found = LintFindings(); !found.empty()) findings += "\nshot " + name + ":" + found;
}

// Gathers logged errors and labels that read N/A, and drops those that contain an allowed text.
// Run does not clear the allowed texts, so they also hold for later scripts of the same driver.
std::vector<std::string> Driver::TakeUnexpectedErrors() {
    std::vector<std::string> unexpected;
    auto report = [&](const std::string& error) {
        auto matches = [&](auto& allowed) { return error.find(allowed) != error.npos; };
        if (std::ranges::none_of(allowedErrors, matches)) unexpected.push_back(error);
    };
    for (auto& line : log.TakeLines())
        if (line.level == LogLevel::Error) report(line.text);
    for (auto& item : ListCanvas().items)
        if (auto* label = dynamic_cast<Label*>(item.graphic); label && label->Text().find("N/A") != std::string::npos)
            report(label->GetObject().Path() + " reads N/A");
    return unexpected;
}

void Driver::CheckForErrors() {
    std::string unexpected;
    for (auto& error : TakeUnexpectedErrors()) unexpected += "\n  " + error;
    if (!unexpected.empty()) throw DriverError("unexpected errors (declare expected ones with \"allow\"):" + unexpected);
}

void Driver::Run(std::string_view script, const std::string& source) {
    findings.clear();
    // Blank lines and comments are counted too, so the number in an error is the line in the
    // script.
    for (int number = 1; !script.empty(); ++number) {
        auto end = std::min(script.find('\n'), script.size());
        auto line = Trimmed(script.substr(0, end));
        // The last line may have no line break, hence the limit to the size.
        script.remove_prefix(std::min(end + 1, script.size()));
        if (line.empty() || line.front() == '#') continue;
        app::SetMeasuredStep(line);
        try {
            Do(line);
            // No check follows "allow", so several such lines can come first and cover errors that
            // are already in the log.
            if (!line.starts_with("allow")) CheckForErrors();
        } catch (const std::exception& e) {
            // Taken before the error leaves, while the screen still shows the state that failed.
            SaveShot("failure");
            throw DriverError(Format("{0}:{1}: {2}: {3}{4}", source, number, line, e.what(), findings));
        }
    }
    if (!findings.empty()) throw DriverError(source + ": the layout check failed" + findings);
}

// TakeWord and TakeNumber cut what they read off the front of the line, so the rest is always the
// next argument.
void Driver::Do(std::string_view line) {
    constexpr double secondsPerHour = 3600;
    auto step = TakeWord(line);
    auto name = [&] { return TakeWord(line); };
    auto number = [&] { return TakeNumber<float>(line); };
    if (step == "scene") Scene(std::string(name()));
    else if (step == "open") Open(std::string(name()));
    else if (step == "press") Press(name());
    else if (step == "try") TryPress(name());
    else if (step == "back") Back();
    else if (step == "step") Step(number());
    else if (step == "until") Until(name());
    else if (step == "gone") UntilGone(name());
    else if (step == "shot") Shot(std::string(name()));
    else if (step == "dump") PrintVisible();
    else if (step == "notch") SetNotch(number());
    else if (step == "size") {
        float width = number(), height = number();
        SetScreen({width, height});
    } else if (step == "timeout") timeout = number();
    else if (step == "allow") {
        // An empty text would be found in every error and so allow them all.
        if (line.empty()) throw DriverError("a part of the error's text was expected");
        allowedErrors.emplace_back(line);
    } else if (step == "lint") {
        if (auto found = LintFindings(); !found.empty()) throw DriverError("the layout check failed:" + found);
    } else if (step == "clock") {
        // Hours become seconds here and milliseconds for the server: 0.5 gives 1800 s and
        // 1,800,000 ms.
        double seconds = number() * secondsPerHour;
        // The server goes first: a token refresh in the next frame would otherwise set the client's clock back.
        localserver::SetServerTime(Clock::DeviceTime() + std::int64_t(seconds * 1000));
        Clock::Suspend(seconds);
        Frame();
    } else if (step == "pick") {
        // The name is read in a statement of its own, because C++ does not fix the order in which
        // the arguments of a call are evaluated.
        auto list = name();
        Pick(list, TakeNumber<int>(line));
    } else if (step == "hold") {
        auto held = name();
        Hold(held, number());
    } else if (step == "drag") {
        auto dragged = name();
        float x = number(), y = number();
        Drag(dragged, {x, y});
    } else if (step == "tilt") {
        float x = number(), y = number();
        DeviceOrientationState().Tilt({x, y});
    } else if (step == "type") {
        auto field = name();
        // The rest of the line is the text, spaces included; nothing there clears the field.
        Type(field, line);
    } else if (step == "expect") {
        auto owner = name();
        Expect(owner, line);
    } else if (auto added = AddedSteps().find(step); added != AddedSteps().end()) {
        // Added steps are looked up last, so one with the name of a built-in step is not reached.
        added->second(*this, line);
    } else {
        throw DriverError("there is no such step");
    }
}

}  // namespace rt
