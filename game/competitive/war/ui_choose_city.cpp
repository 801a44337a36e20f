#include "game/competitive/war/ui_choose_city.h"

#include "game/competitive/war/ui_notice_choose_city.h"
#include "game/competitive/war/world_war_manager.h"
#include "game/competitive/war_windows/war_utils.h"

namespace game {

REGISTER_SCREEN(UIChooseCity, UIChooseCity::AssetName)

void UIChooseCity::Open(Action<> closed) {
    UICanvasBase::Open(std::move(closed));
    btnEnterWorldwar->OnClick += {this, &UIChooseCity::OnButtonClickEnterWorldWar};
}

void UIChooseCity::AfterOpen() {
    UICanvasBase::AfterOpen();
    OnAfterOpen();
}

void UIChooseCity::OnButtonClickEnterWorldWar() {
    if (std::exchange(clicked, true)) return;
    UPickData request;
    request.CampId(int(EWorldWar_Camp::Lancelot));  // only a proposal
    ServerAPI::RequestWarPickData(request, {this, &UIChooseCity::OnPicked});
}

void UIChooseCity::OnPicked(DPickData& response) {
    auto camp = EWorldWar_Camp(WarUtils::OwnCamp());
    if (!response.Succeeded() || camp == EWorldWar_Camp::None) return;
    Game::PlayOneShotSFX("sou_039");
    PerformEnterCamp(camp);
    auto announce = [=, this](UINoticeChooseCity& notice) {
        notice.Init(camp);
        notice.Open({this, &UIChooseCity::OnNoticeClosed});
    };
    Game::UIManager().GetUICanvas<UINoticeChooseCity>(UINoticeChooseCity::AssetName, {this, announce});
}

void UIChooseCity::PerformEnterCamp(EWorldWar_Camp camp) {
    bool isLion = camp == EWorldWar_Camp::Lion;
    auto& joined = isLion ? bannerLionheart : bannerLancelot;
    auto& other = isLion ? bannerLancelot : bannerLionheart;
    ScaleTo(&joined->GetTransform(), 1.1f, 0.5);
    ScaleTo(&other->GetTransform(), 0.9f, 0.5);
    other->SetMaterial(grayMaterial);
}

void UIChooseCity::OnNoticeClosed() {
    Close();
    TutorialExtension::PlayTutorial(GameTable::Tutorial->GetAfterBattleData(GameTable::Parameter->SecondWorldwarTutorialId()),
                                    true);
}

void UIChooseCity::OnButtonClickBack() {
    Lock();
    WorldWarManager::LeaveToWorldMap();
}

void UIChooseCity::GetBackButtonClick() {
    if (Closeable()) OnButtonClickBack();
}

}  // namespace game
