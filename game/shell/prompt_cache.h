// What the player has already looked at, where the server does not keep it. A file for each user.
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
    Maybe<OrderedMap<std::string, bool>> recordStatusDic;      // private chats by user: whether all was read
    Maybe<std::vector<std::string>> oldFriendRequestList, oldFriendList;
    bool NewMainStoryHard = false, NewMainStoryExpert = false;
    FIELDS((NewTalent, InPlace), NewSymbolBg, NewSymbolIcon, NewSymbolFrame, HighestSymbolFrameScore, NewPvpReport,
           PvpLeaderboardReward, HeroCanUpgrade, ClickedHeroCanUpgrade, recordStatusDic, oldFriendRequestList, oldFriendList,
           NewMainStoryHard, NewMainStoryExpert)

    static std::string FileOf(std::string_view userId);  // in the program's own folder

    void ClickHeroButton();          // the player looks at the heroes
    void UpdateFriendPromptCache();  // drops whoever is gone
};

}  // namespace game
