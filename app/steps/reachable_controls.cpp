#include "app/steps/reachable_controls.h"

#include <set>
#include "game/ui/common/ui_message_box.h"
#include "game/ui/screen.h"
#include "runtime/physics/collider.h"

namespace app {

using namespace rt;

namespace {

void AddScenePixels(std::vector<Vector2>& pixels) {
    auto* camera = Norvane::SceneMainCamera::Instance();
    if (!camera || !camera->GetObject().IsActive()) return;
    Vector2 screen = ScreenPixels();
    for (auto& scene : World::Scenes())
        for (auto* collider : scene->root.GetAllInChildren<Collider>(false)) {
            Vector3 point = camera->Cam().WorldToScreen(collider->Bounds().center);
            if (point.z > 0 && Rect{0, 0, screen.x, screen.y}.Contains(point.XY())) pixels.push_back(point.XY());
        }
}

bool TakesClicks(const Object& object) {
    return std::ranges::any_of(object.Components(), [](auto& component) {
        return component->IsWorking() && dynamic_cast<PointerClickHandler*>(component.get());
    });
}

void AddScrolledOut(const Object& content, const Rect& window, std::vector<Ref<Object>>& controls) {
    for (auto& child : content.Children()) {
        if (!child->IsActive()) continue;
        auto* rect = child->GetTransform().AsRect();
        if (rect && TakesClicks(*child) && !window.Contains(rect->WorldBox().Center())) controls.emplace_back(child.get());
        AddScrolledOut(*child, window, controls);
    }
}

}  // namespace

std::vector<ReachableControl> ReachableControls() {
    std::vector<ReachableControl> controls;
    if (!EventSystem::enabled) return controls;
    std::vector<Vector2> pixels;
    for (auto& item : ListCanvas().items) {
        if (!item.graphic->RaycastTarget() || !item.blocksRaycasts || !item.interactable) continue;
        Rect area = Intersection(item.graphic->GetRectTransform().WorldBox(), CanvasRect());
        if (area.width > 0 && area.height > 0) pixels.push_back(CanvasToPixel(area.Center()));
    }
    AddScenePixels(pixels);
    std::set<Object*> found;
    for (Vector2 pixel : pixels)
        if (auto* target = EventSystem::PressTargetAt(pixel); target && found.insert(target).second)
            controls.push_back({target, target->Path(), pixel});
    return controls;
}

std::vector<Ref<Object>> ScrolledOutControls() {
    std::vector<Ref<Object>> controls;
    auto* top = game::Game::UIManager().GetLastUICanvas();
    if (!top || !EventSystem::enabled) return controls;
    for (auto* list : top->GetObject().GetAllInChildren<ScrollView>(false)) {
        Rect window = Intersection((list->viewport ? *list->viewport : RectTransform::Of(*list)).WorldBox(), CanvasRect());
        Ref<Object> hit = EventSystem::HitAt(CanvasToPixel(window.Center())).object;
        if (list->content && hit && hit->IsPartOf(list->GetObject()))
            AddScrolledOut(list->content->GetObject(), window, controls);
    }
    return controls;
}

bool IsQuitQuestionOpen() {
    auto* box = dynamic_cast<game::UIMessageBox*>(game::Game::UIManager().GetLastUICanvas());
    return box && box->Arguments().OnConfirmButtonClicked == Action<>(&Norvane::Engine::QuitGame);
}

}  // namespace app
