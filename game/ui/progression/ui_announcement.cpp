#include "game/ui/progression/ui_announcement.h"

#include "framework/ui/controls/norvane_button.h"
#include "framework/ui/screen_names.h"
#include "game/player/records/server_general_data.h"
#include "game/server/records/banner_data.h"
#include "game/shell/game.h"
#include "runtime/object/object.h"
#include "runtime/ui/label.h"

namespace game {

REGISTER_SCREEN(UIAnnouncement, UIAnnouncement::AssetName)

void UIAnnouncement::Awake() {
    UICanvasBase::Awake();
    nextBtn->OnClick += {this, &UIAnnouncement::ShowNext};
    closeBtn->OnClick += {this, &UICanvasBase::Close};
}

bool UIAnnouncement::Set(int index, bool) {
    auto all = Game::ServerGeneralData()->announcement.GetSortedData();
    nextBtn->GetObject().SetActive(all.size() > 1);
    if (all.empty()) return false;
    shown = index % int(all.size());
    auto& banner = *all.at(std::size_t(shown));
    titleText->SetText(banner.title);
    std::string text;
    for (auto& part : banner.body)
        if (part.type == "string") text += part.content + "\n";
    infoText->SetText(text);
    return true;
}

}  // namespace game
