// Which red dots the player has already seen, where the server does not track it. One file per user.
#pragma once
#include "game/common.h"
#include "runtime/base/fields.h"
#include "runtime/base/ordered_map.h"
#include "runtime/base/values.h"

namespace game {

struct PromptCache {
    OrderedMap<std::string, bool> NewTalent;  // cards whose talents have become available
    bool NewSymbolBg = false, NewSymbolIcon = false, NewSymbolFrame = false;
    int HighestSymbolFrameScore = 0;  // the highest unlocking score that was announced
    bool NewPvpReport = false, PvpLeaderboardReward = false;
    Maybe<std::string> HeroCanUpgrade, ClickedHeroCanUpgrade;  // card ids: now, and when the player last looked
    Maybe<OrderedMap<std::string, bool>> recordStatusDic;      // private chats by user id: true if fully read
    Maybe<std::vector<std::string>> oldFriendRequestList, oldFriendList;
    bool NewMainStoryHard = false, NewMainStoryExpert = false;
    FIELDS((NewTalent, InPlace), NewSymbolBg, NewSymbolIcon, NewSymbolFrame, HighestSymbolFrameScore, NewPvpReport,
           PvpLeaderboardReward, HeroCanUpgrade, ClickedHeroCanUpgrade, recordStatusDic, oldFriendRequestList, oldFriendList,
           NewMainStoryHard, NewMainStoryExpert)

    static std::string FileOf(std::string_view userId);  // relative to the data directory

    void ClickHeroButton();          // marks the heroes as seen
    void UpdateFriendPromptCache();  // removes ids that are no longer listed
};

}  // namespace game
