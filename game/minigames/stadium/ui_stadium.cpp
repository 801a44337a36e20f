#include "game/minigames/stadium/ui_stadium.h"

#include "game/battle/flow/battle_scene_arguments.h"
#include "game/battle/records/battle_start_data.h"
#include "game/competitive/widgets/pvp_defense_mini_map.h"
#include "game/minigames/lobby_utils.h"
#include "game/minigames/stadium/stadium_type.h"
#include "game/ui/common/subscriptions.h"

namespace game {

REGISTER_SCREEN(UIStadium, UIStadium::AssetName)

namespace {

constexpr auto reopenCommand = "open_stadium";
constexpr int classCount = 2;
constexpr std::size_t campSize = 6;

struct StadiumMode {
    int questId;  // also the id of its scene
    const char *field, *parameterPrefix, *infoTitle, *infoContent;

    ItemCount Reward(bool isWin) const {
        auto read = [&](const char* name) {
            return ToInt(Game::GetParameterTableValue(Format("{0}_{1}_{2}", parameterPrefix, isWin ? "WIN" : "LOSE", name)));
        };
        return {read("ITEM_ID"), read("AMOUNT")};
    }
};

const StadiumMode& ModeOf(EMiniGame mode) {
    static constexpr StadiumMode soldiers{610, "solider_pvp_01", "SOLDIER_PVP", "minigame105", "stadium_soldier_rules"};
    static constexpr StadiumMode monsters{600, "monster_pvp_01", "MONSTER_PVP", "2692", "2693"};
    if (mode == EMiniGame::Soldier) return soldiers;
    if (mode == EMiniGame::Monster) return monsters;
    throw std::invalid_argument(Format("Mini-game {0} is not a stadium", int(mode)));
}

std::string BetTitle(EBetType bet) {
    constexpr auto placeYourBet = "2686", yourBet = "2698", camp1 = "2688", camp2 = "2687", draw = "2689";
    if (bet == EBetType::None) return Game::GetMessage(placeYourBet);
    return Game::GetMessage(yourBet, Game::GetMessage(bet == EBetType::Camp1 ? camp1 : bet == EBetType::Camp2 ? camp2 : draw));
}

void ShowBetReward(ItemCount reward, bool isMissed, NorvaneText& caption, ItemIcon& icon, NorvaneText& amount) {
    icon.Set(reward.id);
    icon.IconImage().SetColor({1, 1, 1, isMissed ? 100.f / 255 : 1});
    amount.SetText(Game::GetMessage("2685", reward.count));  // "x{0}"
    for (auto* text : {&caption, &amount}) text->SetTextColor(isMissed ? ETextColor::Gray : ETextColor::White);
}

}  // namespace

void UIStadium::Awake() {
    UICanvasBase::Awake();
    setLeftWinBtn->OnClick += {this, [this] { ChooseBet(EBetType::Camp2); }};
    setRightWinBtn->OnClick += {this, [this] { ChooseBet(EBetType::Camp1); }};
    setDrawBtn->OnClick += {this, [this] { ChooseBet(EBetType::Draw); }};
    infoBtn->OnClick += {this, &UIStadium::OpenInfo};
    classBtn_1->OnClick += {this, [this] { SetStadiumClass(1); }};
    classBtn_2->OnClick += {this, [this] { SetStadiumClass(2); }};
    resultEffectBtn->OnClick += {this, &UIStadium::GetBetReward};
    startStadiumBtn->OnClick += {this, &UIStadium::AskToStart};
    closeBtn->OnClick += {this, &UIStadium::Close};
    FollowPlayerData(*this, {this, &UIStadium::Refresh});
}

void UIStadium::Init(EMiniGame mode) {
    MiniGameMode = mode;
    SetStadiumClass(1);
}

Action<> UIStadium::GetCommand(const std::string& command) {
    if (command != reopenCommand) return UICanvasBase::GetCommand(command);
    auto open = [this] {
        Open();
        ShowBetEffect(*Game::LastStadiumBetNum, *Game::LastMiniGameMode);
    };
    return {this, open};
}

void UIStadium::ShowBetEffect(int classNum, EMiniGame mode) {
    MiniGameMode = mode;
    SetStadiumClass(classNum);
    GetBetReward();
}

void UIStadium::SetStadiumClass(int num) {
    stadiumClass = num;
    classBtnHeightLight_1->SetActive(num == 1);
    classBtnHeightLight_2->SetActive(num == 2);
    SetClassData();
}

void UIStadium::SetStadiumClass(bool isLast) {
    SetStadiumClass((stadiumClass - 1 + (isLast ? classCount - 1 : 1)) % classCount + 1);
}

void UIStadium::SetClassData() {
    auto& mode = ModeOf(MiniGameMode);
    auto& player = *Game::PlayerData();
    curStaduimDataList = MiniGameMode == EMiniGame::Soldier ? player.soldierWar->ArenaList : player.monsterArena->ArenaList;
    quest = GameTable::QuestData(mode.questId);
    scene = GameTable::SceneData(mode.questId);
    miniMap->Init(mode.field, true);
    closeBtnText->SetText(Game::GetMessage(Format("minigame{0}", int(MiniGameMode))));
    classFinish_1->SetActive(curStaduimDataList.at(0)->result != EBetType::None);
    classFinish_2->SetActive(curStaduimDataList.at(1)->result != EBetType::None);

    auto& match = Match();
    ShowCamp(0, match.camp2, match.result == EBetType::Camp1);
    ShowCamp(campSize, match.camp1, match.result == EBetType::Camp2);
    ShowRewards();
    ChooseBet(match.bet);
    ShowResult();

    constexpr auto finished = "2783", watchMatch = "2699", startBattle = "1345";
    bool hasBet = match.bet != EBetType::None, hasResult = match.result != EBetType::None;
    startStadiumBtn->labelText->SetMessageIndex(hasResult ? finished : hasBet ? watchMatch : startBattle);
    startStadiumBtn->SetInteractable(!hasResult);
    for (auto& button : {setLeftWinBtn, setRightWinBtn, setDrawBtn}) button->SetInteractable(!hasBet);
}

// A bet that is only chosen so far stays, unless a new day has brought another match.
void UIStadium::Refresh() {
    auto shown = Match();
    auto chosen = winCase;
    SetClassData();
    auto& match = Match();
    if (match.bet == EBetType::None && match.camp1 == shown.camp1 && match.camp2 == shown.camp2) ChooseBet(chosen);
}

void UIStadium::ShowCamp(std::size_t firstSlot, const std::vector<int>& units, bool hasLost) {
    for (std::size_t i = 0; i < campSize; ++i) {
        auto& slot = *stadiumTypes.at(firstSlot + i);
        slot.SetData(i < units.size() ? units[i] : StadiumType::noUnit, scene);
        slot.SetClassIConEffect(hasLost ? CardEffectType::Gray : CardEffectType::None);
    }
}

void UIStadium::ShowRewards() {
    auto& mode = ModeOf(MiniGameMode);
    bool hasResult = Match().result != EBetType::None, isWin = Match().bet == Match().result;
    ShowBetReward(mode.Reward(true), hasResult && !isWin, *detectWinText, *winRewardIcon, *winRewardText);
    ShowBetReward(mode.Reward(false), hasResult && isWin, *detectLoseText, *loseRewardIcon, *loseRewardText);
}

void UIStadium::ShowResult() {
    auto result = Match().result;
    for (auto& part : {leftWinEffect, leftWinEffectText}) part->SetActive(result == EBetType::Camp2);
    for (auto& part : {rightWinEffect, rightWinEffectText}) part->SetActive(result == EBetType::Camp1);
    for (auto& part : {DrawEffect, DrawEffectText}) part->SetActive(result == EBetType::Draw);
}

void UIStadium::ChooseBet(EBetType bet) {
    winCase = bet;
    detectTitleText->SetText(BetTitle(bet));
    setLeftWinDisable->SetActive(bet == EBetType::Camp2);
    setRightWinDisable->SetActive(bet == EBetType::Camp1);
    setDrawDisable->SetActive(bet == EBetType::Draw);
}

void UIStadium::OpenInfo() {
    auto& mode = ModeOf(MiniGameMode);
    UITip::OpenMessage(mode.infoTitle, mode.infoContent);
}

void UIStadium::AskToStart() {
    constexpr auto betFirst = "2696", betIsFinal = "2697";
    if (winCase == EBetType::None) Game::ShowMessageBox(MessageBoxTable(betFirst));
    else if (Match().bet != EBetType::None) StartStadium();
    else Game::ShowMessageBox(betIsFinal, {this, &UIStadium::StartStadium}, Action<>([] {}));
}

void UIStadium::StartStadium() {
    if (winCase == EBetType::None) return;  // another match has come while the message box was open
    auto startData = BattleStartData::ForStadium(quest->Index, stadiumClass, winCase);
    scene->ExtendData(Match().camp1, Match().camp2);
    ServerAPI::RequestQuestStart(UQuestStart(startData),
                                 {this, [=, this](DQuestStart& response) { OnStartResponse(response, startData); }});
}

// The bet is stored by now, so the battle starts even if the screen has been closed meanwhile.
void UIStadium::OnStartResponse(const DQuestStart& response, const BattleStartData& startData) {
    constexpr auto closedNow = "2488";
    if (response.ReturnCode() == EReturnCodeCustom::WORLDWAR_TIME_ERROR) {
        auto onConfirmed = [this] {
            if (GetObject().IsActive()) Close();
        };
        Game::ShowMessageBox(closedNow, {this, onConfirmed});
    }
    if (!response.Succeeded() || Game::IsLoadingScene()) return;
    Game::LastStadiumBetNum = startData.BetNumber;
    Game::LastMiniGameMode = MiniGameMode;
    auto current = Game::SceneManager().SceneArgument();
    ReopenLobbyIn<UIStadium>(*current, reopenCommand);
    Game::LoadScene(BattleSceneArguments::ForStadium(current, quest, scene, startData));
}

void UIStadium::GetBetReward() {
    SetShown(resultEffectBtn, false);
    if (Match().result == EBetType::None) return;
    auto reward = ModeOf(MiniGameMode).Reward(Match().bet == Match().result);
    ShowMiniGameReward(reward.id, reward.count);
}

}  // namespace game
