// The hub of the challenge modes: the arena, the temple and the three resource dungeons.
#pragma once
#include "game/ui/quest/forward.h"
#include "game/ui/screen.h"

namespace game {

// One mode's banner, with the player's score and rank.
class ChallengeButton : public Component {
    COMPONENT(ChallengeButton, Component)
    FIELDS(QuestType, Button, titleText, contentText, recordLayout, rankText, scoreText, bannerImage, lockedIcon, lockedBanner,
           unlockedBanner)

public:
    void Set(Shared<const game::ChallengeQuestData> challengeQuestData);
    void SetButtonLock(bool isUnlocked);

    EQuestType QuestType{};
    bool IsUnlocked = true;
    Shared<const game::ChallengeQuestData> ChallengeQuestData;
    Ref<NorvaneButton> Button;

private:
    Ref<NorvaneText> titleText, contentText, rankText, scoreText;
    Ref<Object> recordLayout, lockedIcon;
    Ref<Image> bannerImage;
    SpritePtr lockedBanner, unlockedBanner;
};

class UIChallengeLobby : public UICanvasBase {
    COMPONENT(UIChallengeLobby, UICanvasBase)
    FIELDS(closeBtn, buttons, questInfo)
    METHODS(OpenChallengeLeaderBoard)

public:
    static constexpr const char* AssetName = "ui_challenge_lobby";

    void Init();
    void Open(Action<> closed = {}) override;
    void Unlock() override;
    // "open_pvp", "open_temple", "open_quest_money", "open_quest_exp" or "open_quest_material"; not the base's commands.
    Action<> GetCommand(const std::string& command) override;
    void OpenChallengeLeaderBoard(int type);  // 1 to 5, in the order of the modes
    void BuyQuestCount(Shared<const QuestData> quest, int nowBuyCount, int buyLimit);

    static bool IsChallengeUnlocked(EQuestType type);
    static void ClearUnlockPrompt(EQuestType type);  // turns off the red dot of a newly unlocked mode

    static bool CheckPVP(PromptNode&) { return IsNewlyUnlocked(EQuestType::PVP); }
    static bool CheckTemple(PromptNode&) { return IsNewlyUnlocked(EQuestType::Temple); }
    static bool CheckMoney(PromptNode&) { return IsNewlyUnlocked(EQuestType::Money); }
    static bool CheckExp(PromptNode&) { return IsNewlyUnlocked(EQuestType::EXP); }
    static bool CheckMaterial(PromptNode&) { return IsNewlyUnlocked(EQuestType::Material); }

protected:
    void Awake() override;

private:
    static bool IsNewlyUnlocked(EQuestType type);
    static void ShowLockMessage(EQuestType type);
    void OpenEntry(EQuestType type);
    void OpenPvP(Action<> closed);
    void OpenTemple();
    void OpenQuestInfo(EQuestType type);
    void OpenWithoutTween();
    void OpenPvPCommand();
    void OpenTempleCommand();
    void OpenQuestCommand(EQuestType type);

    Ref<NorvaneButton> closeBtn;
    std::vector<Ref<ChallengeButton>> buttons;
    Ref<ChallengeQuestInfo> questInfo;
};

}  // namespace game
