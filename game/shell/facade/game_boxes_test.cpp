#include "game/shell/facade/game_boxes.h"

#include "game/test_game.h"

namespace game {
namespace {

class BoxesTest : public GameTest {
protected:
    void Say(std::string word) { said += word + " "; }
    std::string said;
};

TEST_F(BoxesTest, StackAndAreAnswered) {
    Game::ShowMessageBox("252", {this, [this] { Say("first"); }});
    Game::ShowMessageBoxWithMsg("second", {this, [this] { Say("second"); }});
    EXPECT_EQ(TopBox(), "second");
    Confirm();
    EXPECT_EQ(TopBox(), Game::GetMessage("252"));
    Confirm();
    EXPECT_EQ(TopBox(), "");
    EXPECT_EQ(said, "second first ");
}

}  // namespace
}  // namespace game
