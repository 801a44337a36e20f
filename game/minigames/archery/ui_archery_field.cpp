#include "game/minigames/archery/ui_archery_field.h"

#include "game/minigames/archery/archery_field_info.h"
#include "game/minigames/archery/archery_field_scene.h"
#include "game/minigames/lobby_utils.h"
#include "game/ui/common/subscriptions.h"
#include "game/ui/common/tips/ui_tip.h"

namespace game {

REGISTER_SCREEN(UIArcheryField, UIArcheryField::AssetName)

namespace {

const BowData& ArcheryGame(int gameIndex) { return *Game::PlayerData()->bow->BowList.at(std::size_t(gameIndex)); }

int FirstUnplayedGame() {
    auto& games = Game::PlayerData()->bow->BowList;
    auto found = std::ranges::find_if(games, [](auto& game) { return game->bet != 1; });
    return found == games.end() ? -1 : int(found - games.begin());
}

}  // namespace

void UIArcheryField::Awake() {
    UICanvasBase::Awake();
    infoBtn->OnClick += {this, &UIArcheryField::ArcheryFieldInfo};
    closeBtn->OnClick += {this, &UIArcheryField::Close};
    startBtn->OnClick += {this, &UIArcheryField::StartGame};
    stageToggle_1->handlerId = 0;
    stageToggle_2->handlerId = 1;
    stageToggleGroup->OnValueChanged += {this, [this](NorvaneToggle& tab) { SelectTab(tab.handlerId); }};
    FollowPlayerData(*this, {this, [this] { Init(-1); }});
}

void UIArcheryField::Init(int assignShowGame) {
    curGameIndex = FirstUnplayedGame();
    SelectTab(assignShowGame < 0 ? std::max(0, curGameIndex) : assignShowGame);
    classFinish_1->SetActive(curGameIndex != 0);
    classFinish_2->SetActive(curGameIndex < 0 || curGameIndex > 1);
}

void UIArcheryField::SelectTab(int gameIndex) {
    for (auto& tab : {stageToggle_1, stageToggle_2}) tab->SetIsOnSilently(tab->handlerId == gameIndex);
    Set(gameIndex);
}

Action<> UIArcheryField::GetCommand(const std::string& command) {
    if (command == "close") return {this, &UIArcheryField::Close};
    auto gameIndex = TryParseInteger(command);
    if (!gameIndex) return {};
    return {this, [=, this] { Reopen(*gameIndex); }};
}

void UIArcheryField::Reopen(int gameIndex) {
    Init(gameIndex);
    Open();
    if (int reward = GetRewardAmount(gameIndex); reward >= 1) ShowMiniGameReward(Currency::FreeDiamond, reward);
}

void UIArcheryField::Set(int gameIndex) {
    auto& game = ArcheryGame(gameIndex);
    for (std::size_t i = 0; auto& [id, stage] : game.stagesDic) {
        if (i < infoArr.size() && infoArr[i]) infoArr[i]->Set(id, stage);
        ++i;
    }
    bool played = game.bet == 1;
    auto& speech = *GameTable::DialogData(played ? allCompleteDialogId : uncompleteDialogId);
    headImage->SetSprite(Game::GetDialogHeadIcon(speech.DialogHeadIcon));
    headImage->SetNativeSize();
    dialogNameText->SetText(Game::GetMessage(speech.Name));
    dialogContentText->SetText(Game::GetMessage(speech.Dialog_A));
    int reward = GetRewardAmount(gameIndex);
    diamondAmountText->SetText(reward < 0 ? "--" : ToText(reward));
    startBtn->SetInteractable(!played);
    startBtn->labelText->SetMessageIndex(played ? "2783" : "2750");  // "Completed", "Start"
}

int UIArcheryField::GetRewardAmount(int gameIndex) {
    int reward = 0;
    bool attempted = false;
    for (auto& [id, stage] : ArcheryGame(gameIndex).stagesDic) {
        reward += stage.reward;
        attempted |= stage.stats == 1 || stage.bowUse > 0;
    }
    return attempted ? reward : -1;
}

void UIArcheryField::StartGame() {
    if (!PlayerUnlock::CheckAvailablesDays(*GameTable::QuestData(ARCHERY_FIELD_QUEST_ID))) {
        Game::ShowMessageBox("2746", {});  // closed today
        return;
    }
    if (curGameIndex == 0 && stageToggle_2->IsOn()) {
        Game::ShowMessageBox("archery_order", {this, [this] { SelectTab(0); }});
        return;
    }
    auto onResponse = [gameIndex = curGameIndex](DQuestStart& response) {
        if (response.Succeeded()) EnterField(gameIndex);
    };
    ServerAPI::RequestQuestStart(UQuestStart(BattleStartData::ForMiniGame(ARCHERY_FIELD_QUEST_ID, curGameIndex)),
                                 {this, onResponse});
}

void UIArcheryField::EnterField(int gameIndex) {
    std::vector<int> stageIds;
    for (auto& [id, stage] : ArcheryGame(gameIndex).stagesDic) stageIds.push_back(id);
    Game::LoadScene(MakeShared<ArcheryFieldSceneArguments>(SceneToReturnTo(), gameIndex, std::move(stageIds)));
}

void UIArcheryField::ArcheryFieldInfo() { UITip::OpenMessage("2748", "2749"); }  // "How to play"

void UIArcheryField::OnClickCloseBtn() {
    Game::ShowMessageBox(MessageBoxTable("2757", Action<>(this, &UIArcheryField::Close), [] {}));  // "Leave the game?"
}

}  // namespace game
