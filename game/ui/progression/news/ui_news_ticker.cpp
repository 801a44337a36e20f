#include "game/ui/progression/news/ui_news_ticker.h"

#include "game/ui/common/tutorial_manager.h"
#include "game/ui/common/widget_utils.h"

namespace game {

REGISTER(NewsTickerLane)
REGISTER_SCREEN(UINewsTicker, UINewsTicker::AssetName)

void NewsTickerLane::Enqueue(std::string message, float widthPerSecond) {
    queue.push_back(std::move(message));
    StartRoutine(this, "queue", Again::Refuse, Tie::Life, ShowQueue(widthPerSecond));
}

Routine NewsTickerLane::ShowQueue(float widthPerSecond) {
    Ref<RectTransform> line = &RectTransform::Of(*text);
    while (!queue.empty()) {
        text->SetText(queue.front());
        queue.pop_front();
        SetShown(container, true);
        float width = text->Label().PreferredWidth(), window = container->Size().x;
        line->SetSize(Axis::Horizontal, width);
        line->SetAnchoredPosition({window, 0});
        scroll = MoveAnchoredX(line, -width, (width + window) / widthPerSecond).SetEase(Ease::Linear).SetUnscaled();
        co_await scroll;
        Hide();
        co_await NextFrame();
    }
}

void NewsTickerLane::Hide() {
    scroll.Kill();
    SetShown(container, false);
    text->SetText("");
}

void UINewsTicker::Open(Action<> closed) {
    Show();
    UpdateOrderInLayer(10000);
    HideAllMessage();
    onClosed = std::move(closed);
    Game::EventManager().AddEventHandler(SocketEvent::OnGetNewsTicker, {this, &UINewsTicker::RunNewsTicker},
                                         CacheMethod::Permanent);
}

void UINewsTicker::RunNewsTicker(const EventArguments& arguments) {
    auto* news = arguments.Get<NewsTickerData>(0);
    if (!news || !GetObject().IsActive() || TutorialManager::IsRunning()) return;
    if (news->Type == ENewsTickerType::Emergent) SetSystemMessage(news->Message);
    else SetNormalMessage(news->Message);
}

void UINewsTicker::HideAllMessage() {
    normalMessage->Hide();
    systemMessage->Hide();
}

}  // namespace game
