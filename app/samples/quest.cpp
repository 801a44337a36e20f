// What awaits on a quest: the board, who stands on it, and what there is to win.
#include "framework/ui/controls/norvane_button.h"
#include "framework/ui/controls/text/norvane_text.h"
#include "framework/ui/ui_canvas_base.h"
#include "runtime/base/type.h"
#include "runtime/standin/controls.h"
#include "runtime/standin/sketch.h"
#include "runtime/ui/image.h"

namespace samples {

using namespace Norvane;

// Fills the quest screen with sample values. Each part of the screen is a small component holding
// references to its controls, and SampleQuest holds one reference to each part. Start runs the
// base Start, attaches the close handler and then writes fixed texts through those references,
// with a loop for the win conditions. The texts are not tied to each other, and the time limit
// does not count down here.
class QuestTitle : public Component {
    COMPONENT(QuestTitle, Component)
    FIELDS(questModeBackground, questNameText, questLevelText, timeLimitText)

public:
    Ref<Image> questModeBackground;
    Ref<NorvaneText> questNameText, questLevelText, timeLimitText;
};
REGISTER(QuestTitle)

class QuestPower : public Component {
    COMPONENT(QuestPower, Component)
    FIELDS(powerLowestText, deckPowerText)

public:
    Ref<NorvaneText> powerLowestText, deckPowerText;
};
REGISTER(QuestPower)

class QuestDescription : public Component {
    COMPONENT(QuestDescription, Component)
    FIELDS(questDescriptionText)

public:
    Ref<NorvaneText> questDescriptionText;
};
REGISTER(QuestDescription)

class QuestMatch : public Component {
    COMPONENT(QuestMatch, Component)
    FIELDS(tierIcon, opponentNameText, rankText)

public:
    Ref<Image> tierIcon;
    Ref<NorvaneText> opponentNameText, rankText;
};
REGISTER(QuestMatch)

class QuestReward : public Component {
    COMPONENT(QuestReward, Component)
    FIELDS((questStars, Count{3}), (conditionTexts, Count{3}))

public:
    std::vector<Ref<Object>> questStars;
    // Start writes one sentence into each entry and has three to give, so Count{3} in FIELDS and
    // the array in Start must change together.
    std::vector<Ref<NorvaneText>> conditionTexts;
};
REGISTER(QuestReward)

class QuestEnter : public Component {
    COMPONENT(QuestEnter, Component)
    FIELDS(enterButton, sweepButton, skipButton)

public:
    Ref<NorvaneButton> enterButton, sweepButton, skipButton;
};
REGISTER(QuestEnter)

class QuestQuota : public Component {
    COMPONENT(QuestQuota, Component)
    FIELDS(quotaText)

public:
    Ref<NorvaneText> quotaText;
};
REGISTER(QuestQuota)

class MiniMap : public Component {
    COMPONENT(MiniMap, Component)
    FIELDS(iconParent, backgroundImage)

public:
    Ref<Object> iconParent;
    Ref<Image> backgroundImage;
};
REGISTER(MiniMap)
[[maybe_unused]] static const bool sketched = AddControl(MiniMap::rtType, ControlKind::Board);

class SampleQuest : public UICanvasBase {
    COMPONENT(SampleQuest, UICanvasBase)
    FIELDS(titleModule, powerModule, descriptionModule, (matchModule, Off), rewardModule, enterModule, quotaModule, miniMap,
           closeButton)

protected:
    void Start() override {
        UICanvasBase::Start();
        closeButton->OnClick += {this, &UICanvasBase::Close};
        titleModule->questNameText->SetText("얼어붙은 관문");
        titleModule->questLevelText->SetText("Lv.54");
        titleModule->timeLimitText->SetText("02:13:45");
        // The two powers are separate texts, so the deck falling short, here by 44,790 - 43,060 =
        // 1,730, triggers nothing in this class.
        powerModule->powerLowestText->SetText("44,790");
        powerModule->deckPowerText->SetText("43,060");
        descriptionModule->questDescriptionText->SetText("제한 시간 안에 모든 적을 쓰러뜨리세요.");
        // The index runs beside the range loop and is raised after use: entry 0 gets the first
        // sentence and entry 2 the last. It must stay below 3, because operator[] of std::array
        // promises no range check; with fewer entries the later sentences are not shown.
        int i = 0;
        for (auto& text : rewardModule->conditionTexts)
            text->SetText(
                std::array{"승리하세요.", "아군을 한 명도 잃지 않고 승리하세요.", "60초 안에 승리하세요."}[std::size_t(i++)]);
        quotaModule->quotaText->SetText("3 / 10");
    }

private:
    Ref<QuestTitle> titleModule;
    Ref<QuestPower> powerModule;
    Ref<QuestDescription> descriptionModule;
    // Marked Off in FIELDS, and the one part with text controls that Start gives no text.
    Ref<QuestMatch> matchModule;
    Ref<QuestReward> rewardModule;
    Ref<QuestEnter> enterModule;
    Ref<QuestQuota> quotaModule;
    Ref<MiniMap> miniMap;
    Ref<NorvaneButton> closeButton;
};
REGISTER(SampleQuest)
HINTS(SampleQuest, {.caption = "quest info"})

}  // namespace samples
