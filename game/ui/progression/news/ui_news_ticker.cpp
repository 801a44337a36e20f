#include "game/ui/progression/news/ui_news_ticker.h"

#include "game/ui/common/notices/notice_line.h"
#include "game/ui/common/tutorial_manager.h"

namespace game {

REGISTER_SCREEN(UINewsTicker, UINewsTicker::AssetName)

void UINewsTicker::Open(Action<> closed) {
    UpdateOrderInLayer(10000);
    Show();
    HideAllMessage();
    onClosed = std::move(closed);
}

void UINewsTicker::OnEnable() {
    Game::EventManager().AddEventHandler(SocketEvent::OnGetNewsTicker, {this, &UINewsTicker::RunNewsTicker},
                                         CacheMethod::Permanent);
    Game::UpdateManager().AddUpdateHandler(this, CacheMethod::Permanent);
}

void UINewsTicker::OnDisable() {
    if (auto* events = Engine::GetService<IEventManager>())
        events->RemoveHandler(SocketEvent::OnGetNewsTicker, {this, &UINewsTicker::RunNewsTicker});
    if (auto* updates = Engine::GetService<IUpdateManager>()) updates->RemoveUpdateHandler(this);
}

void UINewsTicker::RunNewsTicker(const EventArguments& arguments) {
    auto* news = arguments.Get<NewsTickerData>(0);
    if (!news || TutorialManager::IsRunning()) return;
    if (news->Type == ENewsTickerType::Emergent) SetSystemMessage(news->Message);
    else SetNormalMessage(news->Message);
}

void UINewsTicker::OnUpdate() {
    if (!NoticeLine::IsFree()) return;
    bool isUrgent = !systemMessagesQueue.empty();
    auto& queue = isUrgent ? systemMessagesQueue : normalMessagesQueue;
    if (queue.empty()) return;
    auto message = std::move(queue.front());
    queue.pop_front();
    StartRoutine(this, "message", IfRunning::Replace, StopWhen::Destroyed,
                 isUrgent ? RunSystemMessage(std::move(message)) : RunNormalMessage(std::move(message)));
}

Routine UINewsTicker::RunMessage(Lane lane, std::string message) {
    auto runAgainLater = [=, this] {
        HideAllMessage();
        lane.queue.push_front(message);
    };
    NoticeLine::Take(*this, {this, runAgainLater});
    lane.text.SetText(message);
    lane.container.GetObject().SetActive(true);
    lane.textRect.SetAnchoredPosition({lane.container.Size().x, 0});
    co_await NextFrame();  // the text and its lane are laid out by then

    float width = lane.text.Label().PreferredWidth(), window = lane.container.Size().x;
    lane.textRect.SetSize(Axis::Horizontal, width);
    lane.textRect.SetAnchoredPosition({window, 0});
    co_await MoveAnchoredX(&lane.textRect, -width, (width + window) / widthPerSecond).SetEase(Ease::Linear).SetUnscaled();
    lane.Hide();
    NoticeLine::Release(*this);
}

void UINewsTicker::HideAllMessage() {
    StopRoutines(this, "message");
    NormalLane().Hide();
    SystemLane().Hide();
    NoticeLine::Release(*this);
}

void UINewsTicker::Lane::Hide() const {
    KillTweens(&textRect);
    container.GetObject().SetActive(false);
    text.SetText("");
}

}  // namespace game
