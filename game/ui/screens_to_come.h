// Stubs of screens that are already opened by other code. Each stores its arguments and can be closed.
// To build one, give it its own header, include that here in place of the class, and remove its line from the .cpp; callers
// need no change.
#pragma once
#include "framework/ui/ui_view_base.h"
#include "game/common.h"
#include "game/tables/enums/quests.h"
#include "game/tables/enums/units.h"
#include "runtime/base/ordered_map.h"

#define SCREEN_TO_COME(Class, Base, assetName) \
    COMPONENT(Class, Base)                     \
    FIELDS()                                   \
                                               \
public:                                        \
    static constexpr const char* AssetName = assetName;

namespace game {

// Maps.
class UIWorldMapMain : public UICanvasBase {
    SCREEN_TO_COME(UIWorldMapMain, UICanvasBase, "ui_world_map_main")
};
class UIWorld : public UICanvasBase {
    SCREEN_TO_COME(UIWorld, UICanvasBase, "ui_world")
};

// The view model of the pre-battle screen. Each kind of battle has its own Init.
class QuestInfoVM : public UIViewModelBase {
public:
    using Quest = Shared<const QuestData>;
    using Match = Shared<PVPMatchData>;

    explicit QuestInfoVM(Shared<DeckViewModel> deck) : deck(std::move(deck)) {}
    void Init(Quest to, bool /*isReview*/, int /*floor*/) { quest = std::move(to); }
    void Init(int /*questId*/, EPVPType, Match against) { match = std::move(against); }
    void Init(Quest to, Match against) {
        quest = std::move(to);
        match = std::move(against);
    }
    void Init(int /*warId*/, int /*warTileId*/, int /*campId*/, Match against, Quest to) {
        Init(std::move(to), std::move(against));
    }
    void Init(int /*warId*/, int /*warTileId*/, Quest to) { quest = std::move(to); }
    void InitBoss(Quest to, float /*totalDamage*/, const std::vector<MonsterData>& /*bossHpList*/) { quest = std::move(to); }
    void InitBoss(Quest to) { quest = std::move(to); }

    Shared<DeckViewModel> deck;
    Quest quest;
    Match match;
};
class UIQuestInfo : public UIViewBase {
    SCREEN_TO_COME(UIQuestInfo, UIViewBase, "ui_quest_info")
};
class UIChallengeLobby : public UICanvasBase {
    SCREEN_TO_COME(UIChallengeLobby, UICanvasBase, "ui_challenge_lobby")
    Action<> GetCommand(const std::string& name) override {  // "open_pvp", "open_temple", "open_quest_money" and the like
        command = name;
        return UICanvasBase::GetCommand("open");
    }
    std::string command;
};
class UITower : public UICanvasBase {
    SCREEN_TO_COME(UITower, UICanvasBase, "ui_tower")
};

// Heroes and decks.
class UICardDeckEditor : public UICanvasBase {
    SCREEN_TO_COME(UICardDeckEditor, UICanvasBase, "ui_deck_editor")
    static constexpr const char* BossAssetName = "ui_deck_editor_worldBoss";
    void Init(std::string key, int level, EWeapon banned) {
        deckKey = std::move(key);
        fixedLevel = level;
        bannedType = banned;
    }
    std::string deckKey;
    int fixedLevel = 0;
    EWeapon bannedType{};
    Action<int> onSwitchDeck;  // receives the deck's index
};
// Other players, clans and the world war.
class UIPVPDeckInfo : public UICanvasBase {
    SCREEN_TO_COME(UIPVPDeckInfo, UICanvasBase, "ui_pvp_deck_info")
    void SetUserInfoCommonVer(const UserInfo& userInfo, EQuestType questType, int groupId);
    std::string userId;
};
class UIWorldLeaderBoard : public UICanvasBase {
    SCREEN_TO_COME(UIWorldLeaderBoard, UICanvasBase, "ui_world_leaderboard")
    void CheckMainToggle() {}
    void SetMainToggle(int) {}
    void OpenLeaderBoard(int) {}
};
class UIPVPReport {
public:
    static void SetPrompt(bool isNew);
};
class ClanViewModel : public UIViewModelBase {
public:
    void Init() {}
    bool IsWaitingDataUpdate = false;
};
class UIClan : public UIViewBase {
    SCREEN_TO_COME(UIClan, UIViewBase, "ui_clan")
    void AfterOpen() override;
};
class UIWorldWarDefense : public UICanvasBase {
    SCREEN_TO_COME(UIWorldWarDefense, UICanvasBase, "ui_worldwar_defense")
};
class UIWorldBoss : public UICanvasBase {
    SCREEN_TO_COME(UIWorldBoss, UICanvasBase, "ui_worldBoss")
    void Set(int to) { groupId = to; }
    int groupId = 0;
};
class UIWorldWarCycleReward : public UICanvasBase {
    SCREEN_TO_COME(UIWorldWarCycleReward, UICanvasBase, "ui_worldwar_cycle_reward")
};
class UIWorldWarLobby : public UICanvasBase {
    SCREEN_TO_COME(UIWorldWarLobby, UICanvasBase, "ui_worldwar_lobby")
    void ForceOpenTileView(WorldWarTile& tile, bool open);
    Ref<WorldWarTile> tile;
};
class UIWorldwarPlayerinfo : public UICanvasBase {
    SCREEN_TO_COME(UIWorldwarPlayerinfo, UICanvasBase, "ui_worldwar_playerinfo")
    Action<> CloseAction;
};
class UIWorldWarTileDetails : public UICanvasBase {
    SCREEN_TO_COME(UIWorldWarTileDetails, UICanvasBase, "ui_worldwar_tile_details")
    void Init(const BaseTileData* owner, WorldWarTile& tile, const DGetTile& state, bool isInvadeable, EWorldWar_TagType tag);
    Ref<WorldWarTile> tile;
    bool isInvadeable = false;
};


// The pass pages and the purchase window inside UINoviceQuest.


// Mini-games.
class UIPatrol : public UICanvasBase {
    SCREEN_TO_COME(UIPatrol, UICanvasBase, "ui_patrol")
};
class UIChickenRacing : public UICanvasBase {
    SCREEN_TO_COME(UIChickenRacing, UICanvasBase, "ui_chicken_racing")
    void Init() {}
};
class UIIslandExplore : public UICanvasBase {
    SCREEN_TO_COME(UIIslandExplore, UICanvasBase, "ui_island_explore")
};
class UIArcheryField : public UICanvasBase {
    SCREEN_TO_COME(UIArcheryField, UICanvasBase, "ui_archery_field")
    void Init(int /*assignShowGame*/) {}
};
class UIStadium : public UICanvasBase {
    SCREEN_TO_COME(UIStadium, UICanvasBase, "ui_stadium")
    void Init(EMiniGame to) { mode = to; }
    EMiniGame mode{};
};
class UIChickenBurn : public UICanvasBase {
    SCREEN_TO_COME(UIChickenBurn, UICanvasBase, "ui_chicken_burn")
};

}  // namespace game
