#include "game/ui/progression/news/ui_news_ticker.h"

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
    auto startNext = [this](std::queue<std::string>& queue, Routine (UINewsTicker::*run)(std::string)) {
        if (queue.empty()) return;
        StartRoutine(this, "message", IfRunning::Parallel, StopWhen::Destroyed, (this->*run)(std::move(queue.front())));
        queue.pop();
    };
    if (!isMessageRunningNormal) startNext(normalMessagesQueue, &UINewsTicker::RunNormalMessage);
    if (!isMessageRunningSystem) startNext(systemMessagesQueue, &UINewsTicker::RunSystemMessage);
}

Routine UINewsTicker::RunMessage(Lane lane, std::string message) {
    lane.isRunning = true;
    lane.text.SetText(message);
    lane.container.GetObject().SetActive(true);
    lane.textRect.SetAnchoredPosition({lane.container.Size().x, 0});
    co_await NextFrame();  // the text and its lane are laid out by then

    float width = lane.text.Label().PreferredWidth(), window = lane.container.Size().x;
    lane.textRect.SetSize(Axis::Horizontal, width);
    lane.textRect.SetAnchoredPosition({window, 0});
    co_await MoveAnchoredX(&lane.textRect, -width, (width + window) / widthPerSecond).SetEase(Ease::Linear).SetUnscaled();
    lane.Hide();
}

void UINewsTicker::HideAllMessage() {
    StopRoutines(this, "message");
    NormalLane().Hide();
    SystemLane().Hide();
}

void UINewsTicker::Lane::Hide() const {
    KillTweens(&textRect);
    container.GetObject().SetActive(false);
    text.SetText("");
    isRunning = false;
}

}  // namespace game
