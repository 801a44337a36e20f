// The script step "models ID ID ID", which shows three units in model viewers.
#include <sstream>
#include "app/driver.h"
#include "game/ui/common/models/ui_battle_unit_model.h"

namespace game {

namespace {

void OpenModelGallery(Driver&, std::string_view line) {
    auto& screens = Game::UIManager();
    auto fill = [ids = std::string(line)](UICanvasBase& page) {
        page.Open();
        std::istringstream words(ids);
        for (auto* viewer : page.GetObject().GetAllInChildren<UIBattleUnitModel>())
            if (int id; words >> id) viewer->Set(id);
    };
    screens.GetUICanvas<UICanvasBase>("model_gallery", {screens.AsEntity(), fill});
}

[[maybe_unused]] const bool modelStepAdded = Driver::AddStep("models", OpenModelGallery);

}  // namespace

}  // namespace game
