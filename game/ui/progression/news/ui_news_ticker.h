// Scrolls server messages across the notice line of every screen, the urgent ones first. It is opened once after login, and is
// not on the screen stack.
#pragma once
#include <deque>

#include "framework/core/update_manager.h"
#include "game/ui/screen.h"

namespace game {

class UINewsTicker : public UICanvasBase, public IUpdateHandler {
    COMPONENT(UINewsTicker, UICanvasBase)
    FIELDS(normalMessage, systemMessage, normalMessageText, systemMessageText, normalMessageTextRect, systemMessageTextRect,
           widthPerSecond)

public:
    static constexpr const char* AssetName = "ui_news_ticker";

    void Open(Action<> closed = {}) override;
    void OnUpdate() override;

    void RunNewsTicker(const EventArguments& arguments);
    void SetSystemMessage(std::string message) { systemMessagesQueue.push_back(std::move(message)); }
    void SetNormalMessage(std::string message) { normalMessagesQueue.push_back(std::move(message)); }
    void HideAllMessage();  // ends the running message; the queues continue

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    struct Lane {
        RectTransform& container;
        NorvaneText& text;
        RectTransform& textRect;
        std::deque<std::string>& queue;

        void Hide() const;
    };
    Lane NormalLane() { return {*normalMessage, *normalMessageText, *normalMessageTextRect, normalMessagesQueue}; }
    Lane SystemLane() { return {*systemMessage, *systemMessageText, *systemMessageTextRect, systemMessagesQueue}; }

    Routine RunNormalMessage(std::string message) { return RunMessage(NormalLane(), std::move(message)); }
    Routine RunSystemMessage(std::string message) { return RunMessage(SystemLane(), std::move(message)); }
    Routine RunMessage(Lane lane, std::string message);

    Ref<RectTransform> normalMessage, systemMessage, normalMessageTextRect, systemMessageTextRect;
    Ref<NorvaneText> normalMessageText, systemMessageText;
    float widthPerSecond = 100;

    std::deque<std::string> normalMessagesQueue, systemMessagesQueue;
};

}  // namespace game
