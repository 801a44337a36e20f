#include "game/competitive/war/ui_world_war_lobby.h"

#include "game/competitive/war/world_war_manager.h"
#include "game/competitive/war_boards/ui_world_war_leaderboard.h"
#include "game/competitive/war_map/game_world_war_data.h"
#include "game/competitive/war_map/world_war_camera.h"
#include "game/competitive/war_windows/cycle_countdown.h"
#include "game/competitive/war_windows/ui_world_war_cycle_reward.h"
#include "game/competitive/war_windows/war_utils.h"
#include "game/maps/map_utils.h"
#include "game/social/chat/ui_chat.h"
#include "game/ui/common/tips/ui_tip.h"
#include "game/ui/common/widget_utils.h"
#include "game/ui/progression/news/ui_announcement.h"
#include "game/ui/shop/gacha/ui_gacha.h"
#include "game/ui/shop/mall/ui_mart.h"
#include "runtime/base/strings.h"
#include "runtime/physics/collider.h"

namespace game {

REGISTER(WorldWarMapArea)
REGISTER(CampViewButton)
REGISTER_SCREEN(UIWorldWarLobby, UIWorldWarLobby::AssetName)
PROMPT_CHECKS(UIWorldWarLobby, CheckWorldWarPrompt)

namespace {

constexpr Vector3 upperPanelShown{1110, 20, 0}, upperPanelHidden{1720, 20, 0};

// Start tiles and obstacles have no panel.
bool HasTilePanel(const WorldWarTile& tile) {
    return tile.MainType() != EWorldWar_BlockMainType::Start && tile.MainType() != EWorldWar_BlockMainType::Wall;
}

// Accepts surrounding spaces and a sign.
std::optional<int> ParseTileNumber(std::string_view text) {
    text = Trimmed(text);
    if (text.starts_with('+')) text.remove_prefix(1);
    return TryParseInteger(text);
}

}  // namespace

void UIWorldWarLobby::Awake() {
    UICanvasBase::Awake();
    eventTrigger->onClick += {this, &UIWorldWarLobby::OnClickMap};
    eventTrigger->onBeginDrag += {this, &UIWorldWarLobby::OnBeginDrag};
    eventTrigger->onDrag += {this, &UIWorldWarLobby::OnDragMap};
}

void UIWorldWarLobby::Start() {
    UICanvasBase::Start();
    uiCamera = &Game::UIManager().UICamera();
    refreshHintText->SetText(Game::GetMessage("2532", "10", "00"));  // the length of a cycle
    zoomToggle->OnValueChanged.Clear();
    zoomToggle->SetIsOn(WorldWarCamera::Instance && WorldWarCamera::Instance->IsFar);
    zoomToggle->OnValueChanged += {this, &UIWorldWarLobby::OnZoomToggle};

    gachaButton->OnClick += {this, &UIWorldWarLobby::OpenGachaUI};
    martButton->OnClick += {this, &UIWorldWarLobby::OpenMartUI};
    backButton->OnClick += {this, &UIWorldWarLobby::Leave};
    myWorldWarDataView->OnClick += {this, &UIWorldWarLobby::OnButtonClickCampMainInfo};
    chatButton->OnClick += {this, [this] { OpenChatUI({nullptr, 0}); }};
    cycleRewardButton->OnClick += {this, &UIWorldWarLobby::OpenCycleRewardUI};
    quickTileViewButton->OnClick += {this, &UIWorldWarLobby::QuickViewTile};
    quickTileViewInputField->onValueChanged += {this, &UIWorldWarLobby::QuickViewValueChange};
    QuickViewValueChange();
    oldCycleResultButton->SetInteractable(false);
    Game::EventManager().AddEventHandler(EUIEvent::OpenChatUI, {this, &UIWorldWarLobby::OpenChatUI},
                                         CacheMethod::CacheUntilSceneExit);
}

void UIWorldWarLobby::Init() {
    int campId = WarUtils::OwnCamp();
    bool isLion = WarUtils::OwnSide() == EWorldWar_Camp::Lion;
    myCampBg->SetSprite(Game::GetWorldWarSprite(isLion ? "bg_campmain_player_02_b" : "bg_campmain_player_02_a"));
    myCampIcon->SetSprite(WarUtils::CampHead(campId));
    myCampText->SetText(Game::GetCampName(WarUtils::OwnSide()));
    ShowSeason();
    tileView->Init(curWorldWarInfo.get());
    CheckIsHotWar();
    hotWarCounterdown = 0;

    bool canTransfer = Game::CheckChangeGuildTimeZone() && !Game::IsShowedTransferGuild->front();
    for (auto& [button, campIds] : campViewButton)
        if (auto* prompt = button->Find("prompt")) prompt->SetActive(canTransfer && !campIds.empty() && campIds[0] == campId);
}

void UIWorldWarLobby::ShowSeason() {
    auto& wars = Game::ServerGeneralData()->warList;
    auto started = std::ranges::find_if(wars, [](auto& war) { return war->start_time <= DateTimeUtils::UtcNowTimestampSync(); });
    curWorldWarInfo = started == wars.end() ? nullptr : *started;
    worldwarSeasonBG->SetSprite(Game::GetBanner("camp_lobby_banner_01"));
    if (!curWorldWarInfo) {
        worldwarPeriod->SetText("");
        worldwarTitle->SetText("");
        return;
    }
    startTime = DateTimeUtils::UnixToDataTimeLocal(curWorldWarInfo->start_time);
    endTime = DateTimeUtils::UnixToDataTimeLocal(curWorldWarInfo->end_time);
    worldwarPeriod->SetText(Game::GetMessage("2475", ToText(startTime.Month(), "D2"), ToText(startTime.Day(), "D2"),
                                             ToText(endTime.Month(), "D2"), ToText(endTime.Day(), "D2")));
    worldwarTitle->SetText(Game::GetMessage("2476", curWorldWarInfo->season));  // "This season"
}

int UIWorldWarLobby::CheckIsHotWar() {
    isHotWar = false;
    hotWarContain->SetActive(false);
    notHotWarContain->SetActive(true);
    return 0;
}

void UIWorldWarLobby::InitWorldWarCounter(int counter) {
    counterdown = counter;
    StartRoutine(this, "countdown", IfRunning::Replace, StopWhen::Destroyed, CountDown());
}

Routine UIWorldWarLobby::CountDown() {
    ShowCycleTime(*worldwarUpdateCount, counterdown);
    do {
        co_await Seconds(1);
        counterdown = std::max(0, WorldWarManager::Ins ? WorldWarManager::Ins->UpdateRemainTime() : counterdown - 1);
        ShowCycleTime(*worldwarUpdateCount, counterdown);
    } while (counterdown > 0);
}

// Unlike other screens, it keeps the scene's camera on.
void UIWorldWarLobby::Open(Action<> closed) {
    EnableBackButton(true);
    EnterStack(std::move(closed));
    Show();
    PlayOpening();
    SetMainCamera(true);
}

void UIWorldWarLobby::GetBackButtonClick() {
    if (Closeable()) Leave();
}

void UIWorldWarLobby::Leave() {
    Game::LastFocusGetTile = nullptr;
    Lock();
    WorldWarManager::LeaveToWorldMap();
}

void UIWorldWarLobby::OnClickMap(const PointerEvent& e) {
    if (!e.dragging && Input::TouchCount() < 2) SetTileView(e);
}

void UIWorldWarLobby::OnBeginDrag(const PointerEvent&) { SetShown(tileView, false); }

void UIWorldWarLobby::OnDragMap(const PointerEvent& e) {
    if (WorldWarCamera::Instance) WorldWarCamera::Instance->AddForce({-e.delta.x, 0, -e.delta.y});
    SetShown(tileView, false);
}

void UIWorldWarLobby::SetTileView(const PointerEvent& e) {
    auto* camera = SceneMainCamera::Instance();
    auto* hit = camera ? CastRay(camera->Cam().RayThrough(e.position)).collider : nullptr;
    if (!hit) return;
    auto* parent = hit->Get<SphereCollider>() ? hit->GetObject().Parent() : nullptr;
    auto* tile = parent ? parent->Get<WorldWarTile>() : nullptr;
    if (!tile) {
        SetShown(tileView, false);
        return;
    }
    bool invadeable = SelectTile(*tile, hit->GetTransform().Position());
    bool shown = HasTilePanel(*tile) && (invadeable || !tileView->GetObject().ActiveSelf());
    SetShown(tileView, shown);
    if (shown) Game::PlayOneShotSFX("sou_009");
}

void UIWorldWarLobby::ForceOpenTileView(WorldWarTile& worldWarTile, bool open) {
    if (!EWorldWarExtension::IsBoss(worldWarTile.MainType())) return;
    SelectTile(worldWarTile, worldWarTile.GetTransform().Position());
    SetShown(tileView, open);
}

bool UIWorldWarLobby::SelectTile(WorldWarTile& tile, Vector3 anchor) {
    UIUtils::ProjectorFromWorldPosition(*tileView->GetTransform().AsRect(), WorldWarCamera::Instance->Cam(), anchor, *uiCamera);
    tile.ShowSelect();
    curFocusKey = tile.Key();
    bool invadeable = Grid::Instance()->IsInvadeAble(tile, EWorldWar_Camp(WarUtils::OwnCamp()));
    tileView->Refresh(curFocusKey, true, invadeable);
    return invadeable;
}

void UIWorldWarLobby::UpdateHintPos(const Camera& sceneCamera, const Camera& canvasCamera,
                                    const std::vector<WorldWarTile*>& tiles) {
    for (auto* tile : tiles) {
        Vector3 position = tile->GetTransform().Position();
        bool isVisible = sceneCamera.Sees(position, Grid::Instance()->hexRadius);
        auto& hint = tileHintDic[tile->Key()];
        if (!hint && isVisible) hint = &AddEntry(tileHintRef, *tileProjectorRoot);
        if (!hint) continue;
        hint->HintImage->SetEnabled(isVisible);
        hint->GetObject().name = isVisible ? "HintStar" : "X";
        if (isVisible) UIUtils::ProjectorFromWorldPosition(*hint->Rect, sceneCamera, position, canvasCamera);
    }
}

void UIWorldWarLobby::OnZoomToggle(NorvaneToggle& toggle) {
    if (!WorldWarCamera::Instance) return;
    toggle.SetEnabled(false);
    StartRoutine(this, "zoom", IfRunning::Replace, StopWhen::Destroyed, RestoreTileView());
    WorldWarCamera::Instance->ZoomByPreset(toggle.IsOn(), {this, [this] { zoomToggle->SetEnabled(true); }});
}

Routine UIWorldWarLobby::RestoreTileView() {
    SetShown(tileView, false);
    co_await Seconds(1);
    if (tileView->CurWorldWarTile) ForceOpenTileView(*tileView->CurWorldWarTile, true);
}

void UIWorldWarLobby::QuickViewValueChange() { quickTileViewButton->SetInteractable(!quickTileViewInputField->Text().empty()); }

void UIWorldWarLobby::QuickViewTile() {
    constexpr auto notANumber = "351", noSuchTile = "349";
    constexpr int fromLobby = 1;
    auto key = ParseTileNumber(quickTileViewInputField->Text());
    auto* tile = key && Grid::Instance() ? Grid::Instance()->worldwarTileList.Find(*key) : nullptr;
    if (tile && HasTilePanel(**tile) && (*tile)->MainType() != EWorldWar_BlockMainType::None)
        Game::GoToTile(*key, fromLobby, EWorldWar_TagType::None);
    else Game::ShowMessageBox(key ? noSuchTile : notANumber, {});
}

void UIWorldWarLobby::SwitchUpperPanel() {
    bool slidesIn = Distance(labelMainPanel->LocalPosition(), upperPanelHidden) < 1;
    labelSwitchButton->SetInteractable(false);
    NewSequence()
        .Append(MoveLocalAlong(labelMainPanel, {slidesIn ? upperPanelShown : upperPanelHidden}, 0.5).SetEase(Ease::InCirc))
        .Join(RotateLocal(labelMainPanelArrowSign, Vector3(0, 0, slidesIn ? 90 : -90), 0.5).SetEase(Ease::InCirc))
        .SetOwner(this)
        .OnComplete({this, [this] { labelSwitchButton->SetInteractable(true); }});
}

void UIWorldWarLobby::ShowHotWarTips() {
    std::string hours;
    if (curWorldWarInfo)
        for (auto& window : curWorldWarInfo->fever) hours += window.startAt + "~" + window.endAt + "\n";
    // "Fever time"
    UITip::OpenMessage("331", "334", Game::GetMessage("333", Game::GetParameterTableValue("WAR_FEVER_RATE") * 100), hours);
}

void UIWorldWarLobby::OnButtonClickCampMainInfo() {
    if (!Game::WorldWarData().CurGetWarDetailCache) return;
    WithScreen<UIWorldWarLeaderBoard>([](UIWorldWarLeaderBoard& board) {
        board.Init(EWorldWar_Camp::Lancelot);
        board.Open();
    });
}

template <class Window, class F> void UIWorldWarLobby::OpenWindow(F open) {
    auto show = [this, open](Window& window) {
        open(window);
        DisableCanvas();
    };
    Lock();
    if (!Game::UIManager().GetUICanvas<Window>(Window::AssetName, {this, show})) Unlock();
}

void UIWorldWarLobby::OpenGachaUI() {
    if (auto* gate = Game::PlayerUnlock()->Item("GACHA"); gate && !gate->UnlockCheck()) return;
    OpenWindow<UIGacha>([](UIGacha& gacha) { gacha.Setup({}, 0); });
}

void UIWorldWarLobby::OpenMartUI() {
    OpenWindow<UIMart>([](UIMart& mart) {
        mart.InWorldWar = true;
        mart.Open(UIMart::WorldWarIndex, {});
    });
}

void UIWorldWarLobby::OpenChatUI(const EventArguments& args) {
    auto* given = args.Get<EChatChannel>(0);
    OpenWindow<UIChat>([channel = given ? std::optional(*given) : std::nullopt](UIChat& chat) {
        if (channel) chat.SetOpenChannel(*channel);
        chat.Open();
    });
}

void UIWorldWarLobby::OpenWorldWarBanner() {
    constexpr int leadsToWar = 5;
    OpenWindow<UIAnnouncement>([](UIAnnouncement& news) {
        auto banners = Game::ServerGeneralData()->announcement.GetSortedData();
        auto found = std::ranges::find_if(banners, [](auto& banner) { return banner->gotoPosition == leadsToWar; });
        news.Set(found == banners.end() ? 0 : int(found - banners.begin()), false);
        news.Open();
    });
}

void UIWorldWarLobby::OpenCycleRewardUI() {
    OpenWindow<UIWorldWarCycleReward>([this](UIWorldWarCycleReward& missions) {
        missions.ShowCounter(counterdown);
        missions.Open();
    });
}

void UIWorldWarLobby::EnableCanvas() { Game::UIManager().SetHiddenBehindTop(*this, false); }
void UIWorldWarLobby::DisableCanvas() { Game::UIManager().SetHiddenBehindTop(*this, true); }

}  // namespace game
