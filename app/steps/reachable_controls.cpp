#include "app/steps/reachable_controls.h"

#include <set>
#include "game/ui/common/ui_message_box.h"
#include "game/ui/screen.h"

namespace app {

using namespace rt;

std::vector<ReachableControl> ReachableControls() {
    std::vector<ReachableControl> controls;
    if (!EventSystem::enabled) return controls;
    std::vector<Vector2> pixels;
    for (auto& item : ListCanvas().items) {
        if (!item.graphic->RaycastTarget() || !item.blocksRaycasts || !item.interactable) continue;
        Rect area = Intersection(item.graphic->GetRectTransform().WorldBox(), CanvasRect());
        if (area.width > 0 && area.height > 0) pixels.push_back(CanvasToPixel(area.Center()));
    }
    std::set<Object*> found;
    for (Vector2 pixel : pixels)
        if (auto* target = EventSystem::PressTargetAt(pixel); target && found.insert(target).second)
            controls.push_back({target, target->Path(), pixel});
    return controls;
}

bool IsQuitQuestionOpen() {
    auto* box = dynamic_cast<game::UIMessageBox*>(game::Game::UIManager().GetLastUICanvas());
    return box && box->Arguments().OnConfirmButtonClicked == Action<>(&Norvane::Engine::QuitGame);
}

}  // namespace app
