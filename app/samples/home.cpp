// The home screen, from which everything else opens.
#include "app/samples/controls.h"
#include "runtime/base/type.h"
#include "runtime/ui/image.h"
#include "runtime/ui/label.h"

namespace samples {

using namespace rt;

class LobbyFigure : public Component {
    COMPONENT(LobbyFigure, Component)
    FIELDS(figure, hideButton, randomCostumeToggle)

public:
    Ref<SampleModel> figure;
    Ref<SampleButton> hideButton;
    Ref<SampleToggle> randomCostumeToggle;
};
REGISTER(LobbyFigure)

class PlayerPlate : public Component {
    COMPONENT(PlayerPlate, Component)
    FIELDS(portrait, playerName, levelText, expBar, cpRankingText, pvpRankingText, leaderboardButton, buffOverviewButton)

public:
    Ref<Image> portrait;
    Ref<Label> playerName, levelText, cpRankingText, pvpRankingText;
    Ref<SampleBar> expBar;
    Ref<SampleButton> leaderboardButton, buffOverviewButton;
};
REGISTER(PlayerPlate)

class BannerSlide : public Component {
    COMPONENT(BannerSlide, Component)
    FIELDS(leftArrow, rightArrow, bannerButton)

public:
    Ref<Object> leftArrow, rightArrow;
    Ref<SampleButton> bannerButton;
};
REGISTER(BannerSlide)

class HomeMenu : public Component {
    COMPONENT(HomeMenu, Component)
    FIELDS(worldButton, collabButton, gachaButton, challengeButton, worldWarButton, martButton, firstBuyButton, subsButton,
           firstPackageButton)

public:
    Ref<SampleButton> worldButton, collabButton, gachaButton, challengeButton, worldWarButton, martButton, firstBuyButton,
        subsButton, firstPackageButton;
};
REGISTER(HomeMenu)

class QuestGuide : public Component {
    COMPONENT(QuestGuide, Component)
    FIELDS(questButton, progressText, questEffect)

public:
    Ref<SampleButton> questButton;
    Ref<Label> progressText;
    Ref<Object> questEffect;
};
REGISTER(QuestGuide)

class SampleHome : public Component {
    COMPONENT(SampleHome, Component)
    FIELDS(lobby, playerInformation, lordButton, bannerSlide, limitProductButton, leftButtonPanel,
           (mailButton, On{"leftButtonPanel"}), (pvpReportButton, On{"leftButtonPanel"}),
           (noviceQuestButton, On{"leftButtonPanel"}), (loginRewardButton, On{"leftButtonPanel"}),
           (cycleRewardButton, On{"leftButtonPanel"}), (friendButton, On{"leftButtonPanel"}), (chatButton, On{"leftButtonPanel"}),
           (albumButton, On{"leftButtonPanel"}), (questionnaireButton, On{"leftButtonPanel"}), menu, noviceQuestGuide,
           dailyQuestGuide)

protected:
    void Start() override {
        playerInformation->playerName->SetText("별빛 기사 아린");
        playerInformation->levelText->SetText("Lv.57");
        playerInformation->cpRankingText->SetText("#19");
        playerInformation->pvpRankingText->SetText("#26");
        playerInformation->expBar->Set(.62f);
        noviceQuestGuide->progressText->SetText("3 / 10");
        dailyQuestGuide->progressText->SetText("5 / 8");
    }

private:
    Ref<LobbyFigure> lobby;
    Ref<PlayerPlate> playerInformation;
    Ref<BannerSlide> bannerSlide;
    Ref<RectTransform> leftButtonPanel;
    Ref<SampleButton> lordButton, limitProductButton, mailButton, pvpReportButton, noviceQuestButton, loginRewardButton,
        cycleRewardButton, friendButton, chatButton, albumButton, questionnaireButton;
    Ref<HomeMenu> menu;
    Ref<QuestGuide> noviceQuestGuide, dailyQuestGuide;
};
REGISTER(SampleHome)

}  // namespace samples
