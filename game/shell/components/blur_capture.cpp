#include "game/shell/components/blur_capture.h"

#include "framework/ui/camera_helper.h"
#include "framework/ui/ui_manager.h"
#include "game/shell/game.h"

namespace game {

ScopedBlur::ScopedBlur(Ref<BlurSource> blur) : source(std::move(blur)) {
    source->SetEnabled(true);
    users.push_back(source);
}

ScopedBlur::~ScopedBlur() {
    users.erase(std::ranges::find_if(users, [&](auto& used) { return used.Same(source); }));
    if (source && !std::ranges::count(users, source)) source->SetEnabled(false);
}

}  // namespace game
