/*
 * Leads from the lobby to the challenge modes, either by a click on a banner or by a text command.
 * One table ties each mode to its data row, unlock key, prompt node and preference, and the unlock
 * gate decides between opening a mode and showing its lock message. The arena and the temple are
 * screens of their own, while the other modes share the questInfo window inside the lobby.
 * Commands for the temple and the dungeons first put the lobby on the stack in a locked state,
 * which has to be lifted again unless the temple covers it.
 */
#include "game/ui/quest/challenge/ui_challenge_lobby.h"

#include "game/competitive/arena/ui_pvp_lobby.h"
#include "game/competitive/boards/lord_leaderboards.h"
#include "game/ui/common/tips/tip_content.h"
#include "game/ui/common/widgets.h"
#include "game/ui/quest/challenge/challenge_quest_info.h"
#include "game/ui/quest/challenge/ui_temple.h"
#include "game/ui/quest/entry/quest_utils.h"

namespace game {

REGISTER(ChallengeButton)
REGISTER_SCREEN(UIChallengeLobby, UIChallengeLobby::AssetName)
PROMPT_CHECKS(UIChallengeLobby, CheckPVP, CheckTemple, CheckMoney, CheckExp, CheckMaterial)

namespace {

struct ChallengeMode {
    EQuestType type;
    int rowId;
    const char *unlockKey, *promptNode, *preference;
};

// The order is part of the interface, because OpenChallengeLeaderBoard uses its argument as a
// position in this table. A banner whose type has no row here makes Init throw.
constexpr ChallengeMode challengeModes[] = {
    {EQuestType::PVP, 10001, "PVP", "challenge_pvp", PlayerPrefsKey::CHALLENGE_PVP_UNLOCK},
    {EQuestType::Temple, 20001, "TEMPLE", "challenge_temple", PlayerPrefsKey::CHALLENGE_TEMPLE_UNLOCK},
    {EQuestType::Money, 30001, "CHA_MONEY_0", "challenge_money", PlayerPrefsKey::CHALLENGE_MONEY_UNLOCK},
    {EQuestType::EXP, 40001, "CHA_EXP_0", "challenge_exp", PlayerPrefsKey::CHALLENGE_EXP_UNLOCK},
    {EQuestType::Material, 50001, "CHA_MATERIAL_0", "challenge_material", PlayerPrefsKey::CHALLENGE_MATERIAL_UNLOCK},
};

// Returns null for an unlisted type, which the gate lookup treats as locked. ModeOf is for callers
// that cannot go on without a row.
const ChallengeMode* FindMode(EQuestType type) {
    auto found = std::ranges::find(challengeModes, type, &ChallengeMode::type);
    return found == std::end(challengeModes) ? nullptr : found;
}

const ChallengeMode& ModeOf(EQuestType type) {
    if (auto* mode = FindMode(type)) return *mode;
    throw std::invalid_argument("not a challenge mode: " + ToText(type));
}

// An unlisted mode or a player that is not installed yet gives null, so callers see the mode as
// locked instead of failing.
const PlayerUnlock::UnlockQuest* GateOf(EQuestType type) {
    auto* mode = FindMode(type);
    auto& unlock = Game::PlayerUnlock();  // null until the player is installed
    return mode && unlock ? unlock->Item(mode->unlockKey) : nullptr;
}

}  // namespace

void ChallengeButton::Set(Shared<const game::ChallengeQuestData> challengeQuestData) {
    constexpr auto rankNumber = "2553", unranked = "2320";
    ChallengeQuestData = std::move(challengeQuestData);
    titleText->SetText(ChallengeQuestData->TitleMsg());
    contentText->SetText(ChallengeQuestData->Content01Msg());
    auto* record = Game::PlayerData()->records->questScoreMap.Find(QuestType);
    auto* score = record ? record->Find("score") : nullptr;
    auto* rank = record ? record->Find("rank") : nullptr;
    // This applies only if the score map has no arena record; an existing record wins, even if it
    // lacks a score or rank.
    if (!record && QuestType == EQuestType::PVP) {  // the arena keeps its own standing
        auto& standing = Game::PlayerData()->pvp->rankData;
        score = &standing.rankScore;
        rank = &standing.rankNumber;
    }
    // A missing score shows dashes, but a score of 0 is shown as a number. For the rank, 0 and
    // missing both mean unranked.
    scoreText->SetText(score ? GeneralUtilities::ToAmountString(*score) : "--");
    rankText->SetText(rank && *rank ? Game::GetMessage(rankNumber, Colored(ToText(*rank), ETextColor::Yellow))
                                    : Game::GetMessage(unranked));
}

void ChallengeButton::SetButtonLock(bool isUnlocked) {
    IsUnlocked = isUnlocked;
    bannerImage->SetSprite(isUnlocked ? unlockedBanner : lockedBanner);
    lockedIcon->SetActive(!isUnlocked);
    // The arena's record layout is left as it is, so locking does not hide the standing there.
    if (QuestType != EQuestType::PVP) recordLayout->SetActive(isUnlocked);
    titleText->SetTextColor(isUnlocked ? ETextColor::GradientGold : ETextColor::Gray);
}

void UIChallengeLobby::Awake() {
    UICanvasBase::Awake();
    closeBtn->OnClick += {this, &UIChallengeLobby::Close};
    // The type is copied when the handler is made, so each button must have its QuestType before
    // this runs.
    for (auto& button : buttons) button->Button->OnClick += {this, [this, type = button->QuestType] { OpenEntry(type); }};
}

// Reads scores and locks afresh for all banners. It also closes the dungeon window, so it has to
// run before OpenQuestInfo and not after it.
void UIChallengeLobby::Init() {
    questInfo->Init();
    for (auto& button : buttons) {
        button->Set(GameTable::ChallengeQuestData(ModeOf(button->QuestType).rowId));
        button->SetButtonLock(IsChallengeUnlocked(button->QuestType));
    }
}

void UIChallengeLobby::Open(Action<> closed) {
    Init();
    UICanvasBase::Open(std::move(closed));
}

void UIChallengeLobby::Unlock() {
    UICanvasBase::Unlock();
    // The tutorial check comes after the base has unlocked the lobby, so it sees the final state.
    questInfo->CheckTutorial();
}

bool UIChallengeLobby::IsChallengeUnlocked(EQuestType type) {
    auto* gate = GateOf(type);
    return gate && gate->IsUnlock();
}

void UIChallengeLobby::ShowLockMessage(EQuestType type) {
    if (auto* gate = GateOf(type)) gate->ShowUnlockMsg();
}

// The value 1 marks a mode as newly unlocked, and ClearUnlockPrompt sets it back to 0.
bool UIChallengeLobby::IsNewlyUnlocked(EQuestType type) { return Preferences::GetInt(ModeOf(type).preference) == 1; }

void UIChallengeLobby::ClearUnlockPrompt(EQuestType type) {
    auto& mode = ModeOf(type);
    if (Preferences::GetInt(mode.preference) == 0) return;
    Preferences::SetInt(mode.preference, 0);
    // The preference is written first, because the check for this node reads it through
    // IsNewlyUnlocked and would otherwise still find 1.
    Game::PromptManager().CheckNode(mode.promptNode);
}

void UIChallengeLobby::OpenEntry(EQuestType type) {
    if (type == EQuestType::PVP) OpenPvP({});
    else if (type == EQuestType::Temple) OpenTemple();
    else OpenQuestInfo(type);
}

// If the arena is locked, only the message appears and the closed callback is not run.
void UIChallengeLobby::OpenPvP(Action<> closed) {
    if (IsChallengeUnlocked(EQuestType::PVP)) OpenScreen<UIPVPLobby>(std::move(closed));
    else ShowLockMessage(EQuestType::PVP);
}

// The command locks the lobby in advance, so it must be unlocked whenever the temple does not open above it.
void UIChallengeLobby::OpenTemple() {
    auto open = [this](UITemple& temple) {
        temple.Open();
        // Open may return without the temple being on the stack. Nothing covers the lobby then, so
        // it has to take input again.
        if (!Game::UIManager().IsStacked(temple)) Unlock();
    };
    if (!IsChallengeUnlocked(EQuestType::Temple)) {
        Unlock();
        ShowLockMessage(EQuestType::Temple);
    } else if (!Game::UIManager().GetUICanvas<UITemple>(UITemple::AssetName, {this, open})) {
        Unlock();
    }
}

void UIChallengeLobby::OpenQuestInfo(EQuestType type) {
    if (!IsChallengeUnlocked(type)) {
        ShowLockMessage(type);
        return;
    }
    questInfo->ShowWindow(GameTable::ChallengeQuestData(ModeOf(type).rowId));
    // The prompt is cleared only once the window has been shown; a click on a locked mode leaves
    // it alone.
    ClearUnlockPrompt(type);
}

// Nothing opens here: the caller gets an action to run later, or an empty one for an unknown
// command. The dungeon type is copied into the action, because the helper's parameter is gone by
// then.
Action<> UIChallengeLobby::GetCommand(const std::string& command) {
    auto dungeon = [this](EQuestType type) { return Action<>(this, [=, this] { OpenQuestCommand(type); }); };
    if (command == "open_pvp") return {this, &UIChallengeLobby::OpenPvPCommand};
    if (command == "open_temple") return {this, &UIChallengeLobby::OpenTempleCommand};
    if (command == "open_quest_money") return dungeon(EQuestType::Money);
    if (command == "open_quest_exp") return dungeon(EQuestType::EXP);
    if (command == "open_quest_material") return dungeon(EQuestType::Material);
    return {};
}

// Does the work of an opening without its animation and leaves the lobby locked. Each caller must
// see to the unlocking: OpenQuestCommand does it at once, OpenTemple only if the temple does not
// appear.
void UIChallengeLobby::OpenWithoutTween() {
    EnterStack({});
    Show();
    if (tweenPlayer) tweenPlayer->CompleteTween();  // an earlier close has left it faded out
    Lock();
    SetMainCamera(false);
}

// The arena opens without the lobby below it, and the lobby opens in the normal way when the arena
// closes.
void UIChallengeLobby::OpenPvPCommand() {
    OpenPvP({this, [this] { Open(); }});
}

void UIChallengeLobby::OpenTempleCommand() {
    Init();
    OpenWithoutTween();
    OpenTemple();
}

void UIChallengeLobby::OpenQuestCommand(EQuestType type) {
    Init();
    OpenWithoutTween();
    // The dungeon window is part of the lobby, so no other screen will cover it and the lock can
    // go at once.
    Unlock();
    OpenQuestInfo(type);
}

void UIChallengeLobby::OpenChallengeLeaderBoard(int type) {
    WithScreen<UIChallengeLeaderBoard>([type](UIChallengeLeaderBoard& board) {
        // The argument counts from 1: 1 is the arena, 3 is money and 5 is material. With any other
        // number the board opens without a mode being set.
        if (type >= 1 && type <= std::ssize(challengeModes)) board.Init(challengeModes[type - 1].type);
        board.Open();
    });
}

void UIChallengeLobby::BuyQuestCount(Shared<const QuestData> quest, int nowBuyCount, int buyLimit) {
    questInfo->BuyQuestCount(std::move(quest), nowBuyCount, buyLimit);
}

}  // namespace game
