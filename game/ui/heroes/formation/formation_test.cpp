/*
 * Tests the deck editor by calling the board's drag and click methods directly, without simulated
 * pointer input. The fixture opens the editor on a sample player's deck and finds cards by uid;
 * the tests then compare the board's working copy with the expected order. They also check that
 * the stored deck stays as it was, and that the back button keeps the editor open on an emptied
 * temple deck.
 */
#include "game/test_game.h"
#include "game/ui/common/cards/ui_card.h"
#include "game/ui/heroes/formation/ui_card_deck_editor.h"
#include "game/ui/heroes/formation/ui_formation_viewer.h"

namespace game {

namespace {

class FormationTest : public GameTest {
protected:
    using Uids = std::vector<std::string>;

    FormationTest() { SamplePlayer(); }
    void Open(const char* deckKey) {
        WithScreen<UICardDeckEditor>([=](UICardDeckEditor& screen) {
            screen.Init(deckKey, -1, {});
            screen.Open();
        });
        // The screen may not be on top as soon as it is requested, so wait for it before looking
        // up the board, then let some frames pass.
        Until([] { return Top<UICardDeckEditor>() != nullptr; });
        StepFrames(0.3);
        editor = Top<UICardDeckEditor>();
        board = editor->GetObject().GetInChildren<UIFormationViewer>();
    }
    // The board's view of the card, or else the list's.
    UICard& Card(const std::string& uid) const {
        for (auto* card : editor->GetObject().GetAllInChildren<UICard>(false))
            if (card->Uid() == uid) return *card;
        throw std::out_of_range(uid);
    }
    // Slots count from 0. Entering the slot's sensor between begin and end is what gives the drop
    // its target. The card is looked up again for the end call instead of holding on to the first
    // view.
    void Drop(const std::string& uid, std::size_t slot) const {
        board->BeginCardDrag(Card(uid));
        board->GetObject().GetAllInChildren<UIFormationViewerSensor>().at(slot)->OnPointerEnter({});
        board->EndCardDrag(Card(uid));
    }
    // Refers to the working copy itself, so each call sees the edits made so far.
    const Uids& Heroes() const { return board->TempDeckData().HeroDic(); }

    Ref<UICardDeckEditor> editor;
    Ref<UIFormationViewer> board;
};

TEST_F(FormationTest, DropsEditOnlyTheWorkingCopy) {
    Open("101");  // four heroes, the first locked
    Drop("h11", 2);
    // The deck began as h11, h12, h13, h14. Dropping h11 on slot 2 swaps it with h13 and leaves
    // the other two in place.
    EXPECT_EQ(Heroes(), (Uids{"h13", "h12", "h11", "h14"}));
    EXPECT_TRUE(board->TempDeckData().CheckLockState(2)) << "the lock follows its card";
    Drop("h11", 4);
    EXPECT_EQ(Heroes(), (Uids{"h13", "h12", "h11", "h14"})) << "a card of the deck cannot move to an empty slot";
    Drop("h15", 2);
    EXPECT_EQ(Heroes(), (Uids{"h13", "h12", "h15", "h14"}));
    // h15 came from outside the deck and replaced the locked h11, so the lock is gone from the
    // slot.
    EXPECT_FALSE(board->TempDeckData().CheckLockState(2));
    board->OnClickDeckCard(Card("h13"));
    Drop("h16", 4);
    // Tapping h13 took it out and the rest moved up, so slot 3 was the first free one although the
    // drop was on slot 4.
    EXPECT_EQ(Heroes(), (Uids{"h12", "h15", "h14", "h16"})) << "a new card takes the first free slot";
    // The editor is still open here, so the stored deck must keep its first order.
    EXPECT_EQ(Game::PlayerData()->cards->deckMap.At("101")->HeroDic(), (Uids{"h11", "h12", "h13", "h14"}));
}

TEST_F(FormationTest, AnEmptyTempleDeckIsNotSaved) {
    Open("301");
    while (!Heroes().empty()) board->OnClickDeckCard(Card(Heroes().front()));
    // The loop has emptied the working copy by now. Leaving must bring up message 2486 and keep
    // the editor active.
    editor->GetBackButtonClick();
    EXPECT_EQ(TopBox(), Game::GetMessage("2486"));
    EXPECT_TRUE(editor->GetObject().IsActive());
}

}  // namespace

}  // namespace game
