// The home screen, from which everything else opens.
#include "framework/ui/controls/norvane_bar.h"
#include "framework/ui/controls/norvane_button.h"
#include "framework/ui/controls/norvane_toggle.h"
#include "framework/ui/controls/text/norvane_text.h"
#include "framework/ui/ui_canvas_base.h"
#include "runtime/base/type.h"
#include "runtime/motion/skeleton.h"
#include "runtime/ui/image.h"
#include "runtime/ui/rect_transform.h"

namespace samples {

using namespace Norvane;

// Fills the home screen with fixed sample values. Each group of controls is a small component that
// holds only references, and SampleHome keeps one reference to each group, except for the quest
// guide, which it holds twice. Start runs the base class's Start and then reaches through those
// references to write texts and one bar value. Nothing here computes a value or refreshes it
// later.
class LobbyFigure : public Component {
    COMPONENT(LobbyFigure, Component)
    FIELDS(figure, hideButton, randomCostumeToggle)

public:
    Ref<SkeletonGraphic> figure;
    Ref<NorvaneButton> hideButton;
    Ref<NorvaneToggle> randomCostumeToggle;
};
REGISTER(LobbyFigure)

class PlayerPlate : public Component {
    COMPONENT(PlayerPlate, Component)
    FIELDS(portrait, playerName, levelText, expBar, cpRankingText, pvpRankingText, leaderboardButton, buffOverviewButton)

public:
    Ref<Image> portrait;
    Ref<NorvaneText> playerName, levelText, cpRankingText, pvpRankingText;
    Ref<NorvaneBar> expBar;
    Ref<NorvaneButton> leaderboardButton, buffOverviewButton;
};
REGISTER(PlayerPlate)

class BannerSlide : public Component {
    COMPONENT(BannerSlide, Component)
    FIELDS(leftArrow, rightArrow, bannerButton)

public:
    Ref<Object> leftArrow, rightArrow;
    Ref<NorvaneButton> bannerButton;
};
REGISTER(BannerSlide)

class HomeMenu : public Component {
    COMPONENT(HomeMenu, Component)
    FIELDS(worldButton, collabButton, gachaButton, challengeButton, worldWarButton, martButton, firstBuyButton, subsButton,
           firstPackageButton)

public:
    Ref<NorvaneButton> worldButton, collabButton, gachaButton, challengeButton, worldWarButton, martButton, firstBuyButton,
        subsButton, firstPackageButton;
};
REGISTER(HomeMenu)

class QuestGuide : public Component {
    COMPONENT(QuestGuide, Component)
    FIELDS(questButton, progressText, questEffect)

public:
    Ref<NorvaneButton> questButton;
    Ref<NorvaneText> progressText;
    Ref<Object> questEffect;
};
REGISTER(QuestGuide)

class SampleHome : public UICanvasBase {
    COMPONENT(SampleHome, UICanvasBase)
    FIELDS(lobby, playerInformation, lordButton, bannerSlide, limitProductButton, leftButtonPanel,
           (mailButton, On{"leftButtonPanel"}), (pvpReportButton, On{"leftButtonPanel"}),
           (noviceQuestButton, On{"leftButtonPanel"}), (loginRewardButton, On{"leftButtonPanel"}),
           (cycleRewardButton, On{"leftButtonPanel"}), (friendButton, On{"leftButtonPanel"}), (chatButton, On{"leftButtonPanel"}),
           (albumButton, On{"leftButtonPanel"}), (questionnaireButton, On{"leftButtonPanel"}), menu, noviceQuestGuide,
           dailyQuestGuide)

protected:
    // Each value is reached through two references, such as playerInformation and then its
    // playerName, so both must be filled before Start runs.
    void Start() override {
        UICanvasBase::Start();
        playerInformation->playerName->SetText("별빛 기사 아린");
        playerInformation->levelText->SetText("Lv.57");
        playerInformation->cpRankingText->SetText("#19");
        playerInformation->pvpRankingText->SetText("#26");
        // Set by hand like the level text: changing Lv.57 does not move the bar.
        playerInformation->expBar->SetValue(.62f);
        noviceQuestGuide->progressText->SetText("3 / 10");
        dailyQuestGuide->progressText->SetText("5 / 8");
    }

private:
    Ref<LobbyFigure> lobby;
    Ref<PlayerPlate> playerInformation;
    Ref<BannerSlide> bannerSlide;
    Ref<RectTransform> leftButtonPanel;
    // Nine of these eleven, from mailButton to questionnaireButton, are marked
    // On{"leftButtonPanel"} in FIELDS; lordButton and limitProductButton are not. The string
    // repeats the name of the member above, so renaming leftButtonPanel means changing all nine
    // entries.
    Ref<NorvaneButton> lordButton, limitProductButton, mailButton, pvpReportButton, noviceQuestButton, loginRewardButton,
        cycleRewardButton, friendButton, chatButton, albumButton, questionnaireButton;
    Ref<HomeMenu> menu;
    // Two instances of one class, each with its own progressText, which is why Start can show 3 /
    // 10 in one and 5 / 8 in the other.
    Ref<QuestGuide> noviceQuestGuide, dailyQuestGuide;
};
REGISTER(SampleHome)

}  // namespace samples
