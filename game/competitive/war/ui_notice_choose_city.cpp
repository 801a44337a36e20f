#include "game/competitive/war/ui_notice_choose_city.h"

#include "game/ui/common/widget_utils.h"
#include "runtime/draw/markup.h"

namespace game {

REGISTER_SCREEN(UINoticeChooseCity, UINoticeChooseCity::AssetName)

void UINoticeChooseCity::Init(EWorldWar_Camp type) {
    for (auto& effect : {e80554, e84204}) {
        effect->Stop();
        effect->Clear();
    }
    myCamp = type;
    auto index = std::size_t(int(type) - 1);
    if (index >= std::min(playerNameText.size(), noticeText.size())) {
        LogError(Format("UINoticeChooseCity: unknown camp {0}", int(type)));
        return;
    }
    cityImage->SetSprite(Game::GetWorldWarSprite(std::string("ic_campmenu_01_") + char('a' + index)));
    SetShown(playerNameText[index], true);
    playerNameText[index]->SetText(EscapeMarkup(Game::PlayerData()->stats->name));
    SetShown(noticeText[index], true);
    noticeText[index]->SetText(Game::GetMessage("2495", Game::GetCampName(type)));  // "has joined {0}"
}

void UINoticeChooseCity::AfterOpen() { StartRoutine(this, "show", IfRunning::Replace, StopWhen::Inactive, Celebrate()); }

Routine UINoticeChooseCity::Celebrate() {
    Lock();
    (myCamp == EWorldWar_Camp::Lion ? e84204 : e80554)->Play();
    co_await Seconds(1);
    Unlock();
}

void UINoticeChooseCity::Close() {
    UICanvasBase::Close();
    Game::RequestWorldWarDetail()();
}

}  // namespace game
