/*
 * Drives the notice windows: after a window opens, a routine plays its content through the
 * content's Process. UINoticeWindow supplies the common shows, either one content or two in turn,
 * and changes what a tap does by swapping the handler of its button. The last three windows derive
 * straight from UIPopupBase and run their own shows. Values go in through Set or Init before
 * opening, since AfterOpen starts the show with whatever the content holds.
 */
#include "game/ui/common/notices/notice_windows.h"
#include "game/ui/common/widget_utils.h"

namespace game {

REGISTER(UINoticeWindow)
REGISTER_SCREEN(UINoticePlayerExpAdd, UINoticePlayerExpAdd::AssetName)
REGISTER_SCREEN(UINoticeProsperity, UINoticeProsperity::AssetName)
REGISTER_SCREEN(UINoticeSecurity, UINoticeSecurity::AssetName)
REGISTER_SCREEN(UINoticePvpGoalkeeper, UINoticePvpGoalkeeper::AssetName)
REGISTER_SCREEN(UINoticePvpTier, UINoticePvpTier::AssetName)
REGISTER_SCREEN(UINoticeVipBossClear, UINoticeVipBossClear::AssetName)
REGISTER_SCREEN(UINoticePvpAdvancedMode, UINoticePvpAdvancedMode::AssetName)
REGISTER_SCREEN(UINoticeStarCrumb, UINoticeStarCrumb::AssetName)
REGISTER_SCREEN(UINoticeRankChange, UINoticeRankChange::AssetName)

namespace {

// Runs beside the caller instead of being awaited, so the time a window stays locked does not
// depend on how long the content plays.
void StartProcess(NoticeBase& content) {
    StartRoutine(&content, "process", IfRunning::Parallel, StopWhen::Destroyed, content.Process());
}

// Input returns even if the window is hidden first.
Routine ShowWithInputOff(Ref<NoticeBase> content) {
    // The guard lives in the frame of the coroutine, so input returns when Process ends and also
    // when the routine is destroyed halfway.
    ScopedInputOff inputOff;
    co_await content->Process();
}

}  // namespace

void UINoticeWindow::SetButton(Action<NorvaneEmptyButton&> callback) { SetClickHandler(btn, std::move(callback)); }

void UINoticeWindow::StartOneStage(Routine show) {
    // Comes before the show, because ShowLocked takes its own lock and a later Unlock could undo
    // it.
    Unlock();
    StartShow(std::move(show));
    SetButton({this, &UINoticeWindow::Close});
}

Routine UINoticeWindow::ShowLocked(Ref<NoticeBase> content) {
    Lock();
    EnableBackButton(false);
    StartProcess(*content);
    co_await Seconds(0.5);
    Unlock();
    EnableBackButton(true);
}

Routine UINoticeWindow::ShowStages(Ref<NoticeBase> first, Ref<NoticeBase> second) {
    SetButton({});
    SetShown(first, true);
    co_await first->Process();
    if (second) {
        // The window can be shown again, and a flag left true by the last show would skip the wait
        // for the tap.
        continued = false;
        SetButton({this, [this] { continued = true; }});
        co_await Until([this] { return continued; });
        SetButton({});
        SetShown(first, false);
        SetShown(second, true);
        co_await second->Process();
    }
    auto onClicked = [this] {
        // Dropping the handler first makes further taps during the closing animation do nothing.
        SetButton({});
        Close();
    };
    SetButton({this, onClicked});
}

void UINoticePlayerExpAdd::Open(Action<> closed) {
    UINoticeWindow::Open(std::move(closed));
    Unlock();
    // Here the button holds taps back instead of the window lock; RunShow enables it after half a
    // second.
    btn->Interactable = false;
}

Routine UINoticePlayerExpAdd::RunShow() {
    btn->Interactable = false;
    EnableBackButton(false);
    Game::PlayOneShotSFX("sou_044");
    StartProcess(*notice);
    co_await Seconds(0.5);
    btn->Interactable = true;
    EnableBackButton(true);
}

void UINoticeSecurity::AfterOpen() {
    StartOneStage(ShowLocked(notice));
    // The sound is played here because the Process of NoticeSecurity is silent, unlike that of
    // NoticeProsperity.
    Game::PlayOneShotSFX(noticeSound);
}

void UINoticePvpGoalkeeper::AfterOpen() { StartOneStage(ShowWithInputOff(notice)); }

void UINoticePvpTier::Set(int tier) {
    // Both contents start hidden, so ShowStages can reveal them one at a time.
    SetShown(notice, false);
    SetShown(noticeExtra, false);
    notice->Set(tier);
    auto& mapName = GameTable::PvpTierData(tier)->MapMsgIdx;
    // Recomputed on each Set, so a tier without a map gets no second stage even if the previous
    // tier had one.
    newMap = !mapName.empty();
    if (newMap) noticeExtra->Set(Game::GetMessage(mapName));
}

void UINoticePvpTier::AfterOpen() {
    UINoticeWindow::AfterOpen();
    StartShow(ShowStages(notice, newMap ? noticeExtra : nullptr));
}

void UINoticeVipBossClear::Set(std::string_view areaName, float oldValue, float newValue) {
    SetShown(noticeVipBossClear, false);
    SetShown(noticeSecurity, false);
    noticeSecurity->Set(areaName, oldValue, newValue);
}

void UINoticeVipBossClear::AfterOpen() {
    UINoticeWindow::AfterOpen();
    StartShow(ShowStages(noticeVipBossClear, noticeSecurity));
}

void UINoticePvpAdvancedMode::AfterOpen() {
    UIPopupBase::AfterOpen();
    StartShow(RunShow());
}

Routine UINoticePvpAdvancedMode::RunShow() {
    co_await notice->Process();
    Close();
}

void UINoticeStarCrumb::SetButton(const Action<NorvaneButton&>& callback) {
    for (auto& button : btns) SetClickHandler(button, callback);
}

void UINoticeStarCrumb::AfterOpen() {
    StartShow(ShowWithInputOff(notice));
    SetButton({this, &UINoticeStarCrumb::Close});
}

void UINoticeRankChange::Init() {
    auto& war = *Game::PlayerData()->worldwar;
    rankType->RefreshMe();
    rankName->SetText(GameTable::WorldWarRank->Get(war.rank.rank)->NameMsg());
    leaderText->SetText(Game::GetMessage("2597", Game::GetMessage("2139")));  // appointed guild leader
    SetShown(leaderText, war.rank.leader > 0);
    // Camps 1 to 4 map to the letters a to d, so camp 3 loads ic_campmenu_01_c. With another value
    // the image keeps its current sprite.
    if (war.campId >= 1 && war.campId <= 4)
        cityImage->SetSprite(Game::GetWorldWarSprite(std::string("ic_campmenu_01_") + char('a' + war.campId - 1)));
    effect->Stop();
}

void UINoticeRankChange::Open(Action<> closed) {
    EnableBackButton(true);
    UIPopupBase::Open(std::move(closed));
}

void UINoticeRankChange::AfterOpen() {
    UIPopupBase::AfterOpen();
    StartShow(RunShow());
}

Routine UINoticeRankChange::RunShow() {
    Lock();
    effect->Play();
    co_await Seconds(1);
    Unlock();
}

}  // namespace game
