/*
 * Binds the deck that friends fight to the mini map once the screen has opened, and raises a
 * prompt while arena challenges are unlocked and a new map is noted in the preferences.
 */
#include "game/competitive/arena/ui_pvp_friend.h"

#include "game/ui/quest/challenge/ui_challenge_lobby.h"
#include "game/ui/quest/entry/quest_info_mini_map.h"

namespace game {

REGISTER_SCREEN(UIPVPFriend, UIPVPFriend::AssetName)
PROMPT_CHECKS(UIPVPFriend, CheckNewMap)

bool UIPVPFriend::CheckNewMap(PromptNode&) {
    return UIChallengeLobby::IsChallengeUnlocked(EQuestType::PVP) &&
           !Preferences::GetText(PlayerPrefsKey::CHALLENGE_PVP_NEW_MAP).empty();
}

void UIPVPFriend::Awake() {
    UICanvasBase::Awake();
    closeButton->OnClick += {this, &UIPVPFriend::Close};
}

void UIPVPFriend::AfterOpen() {
    StartInit();
    // Comes last, so the screen stays locked until the deck is bound.
    Unlock();
}

void UIPVPFriend::StartInit() {
    constexpr int firstFriendlyDeck = 601;
    mapToggleGroup->NotifyToggles(0);
    binding->Bind(miniMap, firstFriendlyDeck, EDeckType::PVP_Friend);
}

}  // namespace game
