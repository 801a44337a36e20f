// Scrolls server messages across the top of every screen, in one lane for urgent messages and one for the rest. It is opened
// once after login, and is not on the screen stack.
#pragma once
#include "game/ui/screen.h"

namespace game {

class NewsTickerLane : public Component {
    COMPONENT(NewsTickerLane, Component)
    FIELDS(container, text)

public:
    void Enqueue(std::string message, float widthPerSecond);
    void Hide();  // ends the current message; the queue continues

private:
    Routine ShowQueue(float widthPerSecond);

    Ref<RectTransform> container;
    Ref<NorvaneText> text;
    std::deque<std::string> queue;
    Tween scroll;
};

class UINewsTicker : public UICanvasBase {
    COMPONENT(UINewsTicker, UICanvasBase)
    FIELDS(normalMessage, systemMessage, widthPerSecond)

public:
    static constexpr const char* AssetName = "ui_news_ticker";

    void Open(Action<> closed = {}) override;
    void RunNewsTicker(const EventArguments& arguments);
    void SetSystemMessage(std::string message) { systemMessage->Enqueue(std::move(message), widthPerSecond); }
    void SetNormalMessage(std::string message) { normalMessage->Enqueue(std::move(message), widthPerSecond); }
    void HideAllMessage();

private:
    Ref<NewsTickerLane> normalMessage, systemMessage;
    float widthPerSecond = 100;
};

}  // namespace game
