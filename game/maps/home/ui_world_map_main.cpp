#include "game/maps/home/ui_world_map_main.h"

#include "framework/net/background_requests.h"
#include "game/competitive/arena/ui_pvp_report.h"
#include "game/maps/home/ui_cg_lobby.h"
#include "game/maps/map_utils.h"
#include "game/shell/daily_marks.h"
#include "game/social/chat/ui_chat.h"
#include "game/social/friends/ui_friend.h"
#include "game/ui/common/menus/ui_menu2.h"
#include "game/ui/common/widget_utils.h"
#include "game/ui/heroes/album/ui_album.h"
#include "game/ui/progression/claims/ui_cycle_reward.h"
#include "game/ui/progression/claims/ui_mail.h"
#include "game/ui/progression/lord/ui_lord.h"
#include "game/ui/progression/news/banner_slide.h"
#include "game/ui/progression/news/ui_announcement.h"
#include "game/ui/progression/novice/quest_guides.h"
#include "game/ui/progression/novice/ui_novice_quest.h"
#include "game/ui/shop/offers/ui_mart_first_package.h"

namespace game {

REGISTER_SCREEN(UIWorldMapMain, UIWorldMapMain::AssetName)

namespace {

constexpr auto actionQueue = "actions";

}  // namespace

template <class Window, class F> void UIWorldMapMain::OpenWindow(F open) {
    auto show = [this, open](Window& window) {
        open(window);
        DisableCanvas();
    };
    Lock();
    if (!Game::UIManager().GetUICanvas<Window>(Window::AssetName, {this, show})) Unlock();
}

template <class Window> void UIWorldMapMain::OpenWindow() {
    OpenWindow<Window>([](Window& window) { window.Open(); });
}

void UIWorldMapMain::Awake() {
    UICanvasBase::Awake();
    bgmId = WORLD_BGM;

    auto onClick = [this](const Ref<NorvaneButton>& button, auto handler) { button->OnClick += {this, handler}; };
    leftPanelToggle->OnValueChanged += {this, &UIWorldMapMain::OnLeftPanelToggle};
    onClick(pvpReportButton, [this] { OpenWindow<UIPVPReport>(); });
    onClick(mailButton, [this] { OpenWindow<UIMail>(); });
    onClick(noviceQuestButton, [this] { OpenWindow<UINoviceQuest>(); });
    onClick(loginRewardButton, [this] { OpenWindow<UICycleReward>([](UICycleReward& window) { window.OpenLoginReward({}); }); });
    onClick(cycleRewardButton, [this] { OpenWindow<UICycleReward>([](UICycleReward& window) { window.OpenCyclReward({}); }); });
    onClick(friendButton, &UIWorldMapMain::OpenFriends);
    onClick(albumButton, &UIWorldMapMain::OpenAlbum);
    onClick(questionnaireButton, &UIWorldMapMain::OpenQuestionnaire);
    onClick(chatButton, [this] { OpenChat({}); });
    Game::EventManager().AddEventHandler(EUIEvent::OpenChatUI, {this, &UIWorldMapMain::OnOpenChatUI},
                                         CacheMethod::CacheUntilSceneExit);
    onClick(lordButton, [this] { OpenWindow<UILord>(); });

    Action<> enableCanvas(this, &UIWorldMapMain::EnableCanvas), disableCanvas(this, &UIWorldMapMain::DisableCanvas);
    noviceQuestGuide->Set(enableCanvas, disableCanvas);
    dailyQuestGuide->Set(enableCanvas, disableCanvas);
    EnableInput();
    SetShown(TEMP_tutorialButton, false);
    SetShown(TEMP_arpgButton, false);

    questionSwitch = GameServerSettings::ClientVersion && GameServerSettings::ClientVersion->question;
    SetShown(questionnaireButton, questionSwitch);
    questionURL = Game::GetMessage(std::to_string(GameTable::ParameterDataInt("Questionnaire")));
    Game::CheckCardDataForLoginEffect();
}

void UIWorldMapMain::Open(Action<> closed) {
    auto onClosed = [this] {
        if (Game::UIManager().GetLastUICanvas() == this) AfterOpen();
    };
    OpenThen(std::move(closed), {this, onClosed});
}

void UIWorldMapMain::Open(std::vector<EWorldMapAction> actions, Action<> closed) {
    OpenThen(
        std::move(closed),
        {this, [=, this] { StartRoutine(this, actionQueue, IfRunning::Refuse, StopWhen::Destroyed, StartActions(actions)); }});
}

void UIWorldMapMain::OpenThen(Action<> closed, Action<> opened) {
    RefreshBanners();
    menu2->CheckFirstBuy();
    RefreshMail();
    EnterStack(std::move(closed));
    Lock();
    InitShowcase();
    Show();
    if (tweenPlayer) tweenPlayer->PlayForward(std::move(opened));
    else opened();
}

void UIWorldMapMain::Close() {
    StopRoutines(this, actionQueue);
    SetMainCamera(true);
    LeaveStack();
    Lock();
    onClosed();
    GetObject().SetActive(false);
}

void UIWorldMapMain::RefreshBanners() {
    if (Game::ServerGeneralData()->announcement.CheckAllExpireTime())
        InBackground([this] { ServerAPI::RequestGetBanner({bannerSlide.get(), &BannerSlide::Init}); });
    else bannerSlide->Init();
}

void UIWorldMapMain::RefreshMail() {
    auto timer = Game::RefreshMailTimer();
    if (!timer || timer->RemainingTime() > TimeSpan()) return;
    UUpdateMail refresh;
    refresh.Type(0);
    auto onRefreshed = [](DUpdateMail& response) {
        if (!response.Succeeded()) {
            Game::SetupRefreshMailTimer();  // a success restarts it when it is merged
            return;
        }
        LogInfo("Refresh Mail");
        Preferences::SetText(PlayerPrefsKey::MAIL_LAST_UPDATE, std::to_string(DateTimeUtils::UtcNowTimestampSync()));
    };
    InBackground([&] { ServerAPI::RequestUpdateMail(refresh, onRefreshed); });
}

void UIWorldMapMain::InitShowcase() {
    cgLobby->Init({this, [this] { main->SetActive(true); }}, {this, [this](bool hide) { main->SetActive(!hide); }});
    cgLobby->showCGLobby = true;
    cgLobby->OnShow();
}

Routine UIWorldMapMain::StartActions(std::vector<EWorldMapAction> actions) {
    ScopedScreenLock lock(*this);
    for (auto action : actions) {
        Completion closed;
        Lock();  // closing the previous window has unlocked this screen
        if (ExecuteAction(action, closed.Callback())) co_await closed.Wait();
    }
    lock.Keep();
    Unlock();
}

bool UIWorldMapMain::ExecuteAction(EWorldMapAction action, Action<> closed) {
    auto& player = *Game::PlayerData();
    switch (action) {
        case EWorldMapAction::LoginReward:
            return DateTimeUtils::UtcNowTimestampSync() >= player.records->loginRewardMap.deadline &&
                   WithScreen<UICycleReward>([=](UICycleReward& window) { window.OpenLoginReward(closed); });
        case EWorldMapAction::FirstPackage: {
            auto& package = player.purchase->firstPackage;
            return GameTable::ParameterDataInt("TOP_UP") == 1 && package && package->IsInTime() &&
                   WithScreen<UIMartFirstPackage>([=](UIMartFirstPackage& window) { window.Open(closed); });
        }
        case EWorldMapAction::FirstBuy: return OfferFirstBuy(closed);
        case EWorldMapAction::Announcement:
            return WithScreen<UIAnnouncement>([=](UIAnnouncement& window) {
                window.SetPriority();
                window.Open(closed);
            });
    }
    return false;
}

bool UIWorldMapMain::OfferFirstBuy(Action<> closed) {
    constexpr int paidThroughStore = 1;
    SetNextDaily(PlayerPrefsKey::SHOW_FIRST_BUY_TIME, NextDailyReset());
    auto offer = Game::TryGetFirstMallData();
    if (!offer) {
        offer = Game::TryGetRecommendMallData();
        SetNextDaily(PlayerPrefsKey::SHOW_RECOMMEND_TIME, NextDailyReset());
    }
    if (!offer || (offer->priceType == paidThroughStore && !Game::IAPManager().IsInitialized())) return false;
    auto onClosed = [=, this] {
        menu2->CheckFirstBuy();
        closed();
    };
    Game::OpenMartPackageUI(offer, {}, {this, onClosed});
    return true;
}

Action<> UIWorldMapMain::GetCommand(const std::string& command) {
    if (command != "open_pvp_report") return {};
    return {this, [this] { OpenWindow<UIPVPReport>(); }};
}

void UIWorldMapMain::GetBackButtonClick() {
    if (Closeable() && GetObject().IsActive() && !cgLobby->GoBack()) Game::ShowQuitGameMessage();
}

void UIWorldMapMain::EnableCanvas() { Game::UIManager().SetHiddenBehindTop(*this, false); }
void UIWorldMapMain::DisableCanvas() { Game::UIManager().SetHiddenBehindTop(*this, true); }

void UIWorldMapMain::OnLeftPanelToggle(NorvaneToggle& toggle) {
    bool expanded = toggle.IsOn();
    leftButtonPanel->SetSize(Axis::Horizontal, expanded ? 557 : 190);
    auto& arrow = toggle.GetTransform();
    arrow.SetLocalRotation(arrow.LocalRotation() * Quaternion::Euler({0, 0, 180}));
    SetShown(expandPanelLeftPrompt, !expanded);
    for (auto& button : {friendButton, loginRewardButton, albumButton, noviceQuestButton, pvpReportButton})
        SetShown(button, expanded);
    SetShown(questionnaireButton, expanded && questionSwitch);
}

void UIWorldMapMain::OnOpenChatUI(const EventArguments& arguments) {
    auto* channel = arguments.Get<EChatChannel>(0);
    OpenChat(channel ? std::optional(*channel) : std::nullopt);
}

void UIWorldMapMain::OpenChat(std::optional<EChatChannel> channel) {
    OpenWindow<UIChat>([=](UIChat& chat) {
        if (channel) chat.SetOpenChannel(*channel);
        chat.Open();
    });
}

void UIWorldMapMain::OpenFriends() {
    auto* gate = Game::PlayerUnlock()->Item("FRIEND");
    if (gate && !gate->UnlockCheck()) return;
    auto load = [this](UIFriend& window) {
        Action<> show(&window, [this, &window] {
            window.Open();
            DisableCanvas();
        });
        if (TutorialManager::IsRunning()) {
            show();
            return;
        }
        UGetSocial request;
        request.Type("get");
        ServerAPI::RequestGetSocial(request, {this, [=] { show(); }});
        Game::SetupRefreshSocialTimer(true);
    };
    Lock();
    if (!Game::UIManager().GetUICanvas<UIFriend>(UIFriend::AssetName, {this, load})) Unlock();
}

void UIWorldMapMain::OpenAlbum() {
    auto show = [this](UIAlbum& album) {
        auto model = MakeShared<AlbumViewModel>();
        album.SetBindingViewModel(model);
        album.Open();
        DisableCanvas();
        model->Init();
    };
    Game::UIManager().GetUICanvas<UIAlbum>(UIAlbum::AssetName, {this, show});
}

void UIWorldMapMain::OpenQuestionnaire() {
    if (questionURL.empty() || questionURL == "N/A") {
        LogInfo("ERROR:找不到網址");  // no address
        questionURL = FallbackQuestionnaireUrl;
    }
    if (!questionURL.empty()) Application::OpenAddress(questionURL);
}

}  // namespace game
