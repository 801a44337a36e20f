// Scrolls server messages across the top of every screen, in one lane for urgent messages and one for the rest. It is opened
// once after login, and is not on the screen stack.
#pragma once
#include <queue>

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
    void SetSystemMessage(std::string message) { systemMessagesQueue.push(std::move(message)); }
    void SetNormalMessage(std::string message) { normalMessagesQueue.push(std::move(message)); }
    void HideAllMessage();  // ends the running messages; the queues continue

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    struct Lane {
        RectTransform& container;
        NorvaneText& text;
        RectTransform& textRect;
        bool& isRunning;

        void Hide() const;
    };
    Lane NormalLane() { return {*normalMessage, *normalMessageText, *normalMessageTextRect, isMessageRunningNormal}; }
    Lane SystemLane() { return {*systemMessage, *systemMessageText, *systemMessageTextRect, isMessageRunningSystem}; }

    Routine RunNormalMessage(std::string message) { return RunMessage(NormalLane(), std::move(message)); }
    Routine RunSystemMessage(std::string message) { return RunMessage(SystemLane(), std::move(message)); }
    Routine RunMessage(Lane lane, std::string message);

    Ref<RectTransform> normalMessage, systemMessage, normalMessageTextRect, systemMessageTextRect;
    Ref<NorvaneText> normalMessageText, systemMessageText;
    float widthPerSecond = 100;

    std::queue<std::string> normalMessagesQueue, systemMessagesQueue;
    bool isMessageRunningNormal = false, isMessageRunningSystem = false;
};

}  // namespace game
