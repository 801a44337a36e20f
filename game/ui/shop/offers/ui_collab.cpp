#include "game/ui/shop/offers/ui_collab.h"

#include "game/competitive/boss/ui_world_boss.h"
#include "game/maps/area_map_scene_argument.h"
#include "game/ui/common/tutorial_manager.h"
#include "game/ui/shop/gacha/ui_gacha.h"
#include "game/ui/shop/mall/ui_mart.h"

namespace game {

REGISTER_SCREEN(UICollab, UICollab::AssetName)

namespace {

void ShowCollabClosed() { Game::ShowMessageBox("3516", {}); }  // "There is no collaboration now"

void StartFirstCollabTutorial() {
    auto tutorial = GameTable::Tutorial->GetAfterBattleData(ToInt(Game::GetParameterTableValue("FIRST_COLLAB_TUTORIAL")));
    if (tutorial && !Game::PlayerData()->records->IsTutorialDone(tutorial->Index))
        TutorialManager::instance().StartTutorial(tutorial, {});
}

void OpenCollabBoss(int bossId) {
    auto& bosses = Game::PlayerData()->worldboss->WorldBossList;
    auto boss = std::ranges::find_if(bosses, [=](auto& one) { return one->bossId == bossId; });
    if (bossId == 0 || boss == bosses.end()) {
        ShowCollabClosed();
        return;
    }
    WithScreen<UIWorldBoss>([groupId = (*boss)->groupId](UIWorldBoss& screen) {
        screen.Set(groupId);
        screen.Open();
    });
}

}  // namespace

void UICollab::Awake() {
    UICanvasBase::Awake();
    entryBtn->OnClick += {this, &UICollab::OnEntryBtnClicked};
    shopBtn->OnClick += {this, &UICollab::OnShopBtnClicked};
    gachaBtn->OnClick += {this, &UICollab::OnGachaBtnClicked};
}

void UICollab::Open(Action<> closed) {
    if (!Game::IsCollabOpened()) {
        if (auto* top = Game::UIManager().GetLastUICanvas()) top->Unlock();
        CallBackNextFrame(std::move(closed));
        return;
    }
    UICanvasBase::Open(std::move(closed));
    Init();
    if (TutorialManager::IsRunning()) Lock();
    else StartFirstCollabTutorial();
}

void UICollab::Init() {
    auto open = Game::GetCollabData();
    if (open == collabData) return;
    collabData = open;
    auto end = ToText(DateTimeUtils::UnixToDataTimeLocal(open->endTime), "yyyy/MM/dd HH:mm");
    deadlineText->SetText(open->endTime < 1 ? "" : Game::GetMessage("3518", end));  // "Until {0}"
    titleText->SetText(open->name);
    infoText->SetText(open->intro);
    LoadBannerInto(*this, infoImg, open->backgroundImg, IfRunning::Replace);
    ClearEntries(*rewardRoot);
    for (int id : open->reward) ItemReward::AddTo(*rewardRoot, rewardModule, id, 0);
    if (!open->iconImg.empty()) entryIcon->SetSprite(Game::GetGeneralIcon(open->iconImg));
    entryBtn->SetInteractable(open->type != ECollabType::QuestList);
    shopBtn->SetInteractable(open->shopId != 0);
    gachaBtn->SetInteractable(open->gachaId != 0);
}

void UICollab::OnEntryBtnClicked() {
    if (!Game::IsCollabOpened()) {
        ShowCollabClosed();
    } else if (collabData->type == ECollabType::AreaMap) {
        auto argument = MakeShared<AreaMapSceneArgument>(GameTable::MainStoryData(collabData->quest), true, 0);
        argument->BgIndex = Game::GetCollabBgIndex(collabData->quest);
        Game::LoadScene(argument);
    } else if (collabData->type == ECollabType::WorldBoss) {
        OpenCollabBoss(collabData->quest);
    }
}

void UICollab::OnShopBtnClicked() {
    if (collabData->IsShopOpened()) WithScreen<UIMart>([shopId = collabData->shopId](UIMart& mart) { mart.OpenShop(shopId); });
    else ShowCollabClosed();
}

void UICollab::OnGachaBtnClicked() {
    if (!collabData->IsGachaOpened()) {
        ShowCollabClosed();
        return;
    }
    if (auto* gate = Game::PlayerUnlock()->Item("GACHA"); gate && !gate->UnlockCheck()) return;
    WithScreen<UIGacha>([poolId = collabData->gachaId](UIGacha& summons) { summons.Setup({}, poolId); });
}

}  // namespace game
