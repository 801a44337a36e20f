/*
 * Tests the chat window, its input and the ticker with messages fed to ChatManager. The fixture
 * sets up a player "me"; Receive then adds messages from "other", and Shown reads the visible rows
 * back as a string of numbers. Messages received before OpenWindow are shown as history, later
 * ones as new arrivals.
 */
#include "game/social/chat/chat_pop_message.h"
#include "game/social/chat/chat_rows.h"
#include "game/social/chat/ui_chat.h"
#include "game/test_game.h"
#include "runtime/layouts/layout_reader.h"

namespace game {
namespace {

class ChatWindowTest : public GameTest {
protected:
    ChatWindowTest() {
        Player(R"({"userId": "me", "stats": {"name": "Nari"}, "cards": {}, "record": {}, "pvp": {}, "social": {}})");
        ChatManager::instance().Init();
        ChatManager::instance().OnJoinChannel();
    }

    // The number is both the text and the offset of the time, so rows can be told apart and times
    // such as 1003 sort in the order of the numbers.
    static void Receive(int number, chat::MessageType type = chat::ordinary) {
        ChatData data{.channel = "world", .type = type, .message = ToText(number), .time = ToText(1000 + number)};
        data.user.userid = "other";
        data.user.titles.Emplace();
        ChatManager::instance().AddMessage({data}, true);
    }
    static UIChat& OpenWindow() {
        Ref<UIChat> window;
        WithScreen<UIChat>([&](UIChat& screen) { window = &screen; });
        StepFrames(0.5);
        window->Open();
        return *window;
    }
    // The last word of each visible row's text.
    template <class Row> static std::string Shown(Object& root, std::string_view label) {
        // Inactive rows are left out, as pools keep them for reuse. Text without a space counts
        // whole, because rfind then gives npos and npos + 1 is 0.
        std::string all;
        for (auto* row : root.GetAllInChildren<Row>())
            for (auto* text : row->GetObject().template GetAllInChildren<Label>())
                if (row->GetObject().ActiveSelf() && text->Name() == label)
                    all += text->Text().substr(text->Text().rfind(' ') + 1) + " ";
        return all;
    }
};

TEST_F(ChatWindowTest, OnlyEmojisStayMarkup) {
    EXPECT_EQ(chat::EscapeKeepingEmojis("<size=900>a<sprite=11><sprite=99><"), "<lt>size=900>a<sprite=11><lt>sprite=99><lt>");
}

TEST_F(ChatWindowTest, ScrollingBackNeitherSkipsNorRepeats) {
    std::string expected;
    // Pinned messages make no row. With an initial limit of 10 the window would start at message
    // 6, so 12 is passed over in the first batch and 3 while scrolling back.
    for (int i = 0; i < 16; ++i) {
        Receive(i, i == 3 || i == 12 ? chat::pinned : chat::ordinary);
        if (i != 3 && i != 12) expected += ToText(i) + " ";
    }
    auto& window = OpenWindow();
    Receive(16);
    StepFrames(0.5);
    auto& scroll = *window.GetObject().GetAllInChildren<ChatMessage>().front()->GetObject().GetInParents<ScrollView>();
    for (int i = 0; i < 20; ++i) {
        scroll.SetNormalizedPosition(Axis::Vertical, 1);
        StepFrame();
    }
    EXPECT_EQ(Shown<ChatMessage>(window.GetObject(), "contentText"), expected + "16 ");
}

TEST_F(ChatWindowTest, TextThatIsTooWideLosesTheCharactersBeforeTheCaret) {
    auto& input = *OpenWindow().GetObject().GetInChildren<InputField>();
    std::string pasted = "start" + std::string(200, 'W');
    input.SetTextWithoutNotify(pasted + "end");
    input.SetStringPosition(int(pasted.size()));
    input.onValueChanged(input, pasted + "end");
    // The letters next to the caret are the ones that go, so both ends of the text survive.
    EXPECT_TRUE(input.Text().starts_with("startW") && input.Text().ends_with("Wend")) << input.Text();
    // Accepts 1930 to 1970: within the limit, but not cut much shorter than needed.
    EXPECT_NEAR(input.GetLabel()->Measure(input.Text()).x, 1970 - 20, 20);
}

TEST_F(ChatWindowTest, TheTickerKeepsThreeLinesAndSkipsNotices) {
    for (int i = 0; i < 5; ++i) Receive(i);
    auto& ticker = Instantiate(*ReadLayout("<node><chat_ticker/></node>", "ticker"));
    EXPECT_EQ(Shown<ChatPopMessage>(ticker, "line"), "3 4 ");
    Receive(5);
    Receive(6, chat::bulletinBoard);
    Receive(7);
    StepFrames(2);
    // Messages 5 and 7 have joined, the notice 6 was skipped, and 3 has dropped out to keep three
    // lines.
    EXPECT_EQ(Shown<ChatPopMessage>(ticker, "line"), "4 5 7 ");
}

}  // namespace
}  // namespace game
