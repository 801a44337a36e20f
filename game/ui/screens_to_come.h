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

// Shops and items.
class UIMart : public UICanvasBase {
    SCREEN_TO_COME(UIMart, UICanvasBase, "ui_mart")
    INNER_ENUM(MallType, Recommend, Deposit, Cash, Diamond, PremiumDiamond, Topaz, Max)
    void OpenMall(MallType type, Action<> onClosed = {}) {
        mall = type;
        Open(std::move(onClosed));
    }
    void OpenShop(int id, Action<> onClosed = {}) {
        shopId = id;
        Open(std::move(onClosed));
    }
    void OpenWorldWar(int id, Action<> onClosed = {}) { OpenShop(id, std::move(onClosed)); }
    using UICanvasBase::Open;
    void Open(int /*tabIndex*/, Action<> onClosed) { Open(std::move(onClosed)); }
    bool InWorldWar = false;
    MallType mall{};
    int shopId = 0;
};
class UIMartSubs : public UICanvasBase {
    SCREEN_TO_COME(UIMartSubs, UICanvasBase, "ui_mart_subs")
};
class UIMartFirstPackage : public UICanvasBase {
    SCREEN_TO_COME(UIMartFirstPackage, UICanvasBase, "ui_mart_first_package")
};
class UIMartPackage : public UICanvasBase {
    SCREEN_TO_COME(UIMartPackage, UICanvasBase, "ui_mart_package")
    void Set(Shared<MallData> to) { product = std::move(to); }
    Shared<MallData> product;
};
class UIMartPackageBig : public UICanvasBase {
    SCREEN_TO_COME(UIMartPackageBig, UICanvasBase, "ui_mart_package_big")
    void Set(Shared<MallData> to) { product = std::move(to); }
    Shared<MallData> product;
};
class UIGacha : public UICanvasBase {
    SCREEN_TO_COME(UIGacha, UICanvasBase, "ui_gacha")
    void Setup(Action<> onClosed, int /*initId*/) { Open(std::move(onClosed)); }
};
class UIGetHero : public UICanvasBase {
    SCREEN_TO_COME(UIGetHero, UICanvasBase, "ui_gethero")
    void Init(std::string /*uid*/, int id, bool /*isNew*/, std::vector<std::pair<int, int>> /*itemList*/, int /*plus*/) {
        heroId = id;
    }
    int heroId = 0;
};

// The pass pages and the purchase window inside UINoviceQuest.
class LevelPassPanel : public Component {
    COMPONENT(LevelPassPanel, Component)
    FIELDS()

public:
    void SetCurPageIndex(int) {}
    void SetBannerSetter(Action<int>) {}
    void Set() {}
};
class EventPassPanel : public Component {
    COMPONENT(EventPassPanel, Component)
    FIELDS()

public:
    void Set(int /*groupId*/, bool /*resetScrollPos*/) {}
};
class UINoviceBuyPassPanel : public Component {
    COMPONENT(UINoviceBuyPassPanel, Component)
    FIELDS()

public:
    void Set(int /*mallId*/, bool /*hasBuyPass*/, const OrderedMap<int, int>&, const OrderedMap<int, int>&, Action<>) {}
};
class UICollab : public UICanvasBase {
    SCREEN_TO_COME(UICollab, UICanvasBase, "ui_collab")
};
ENUM(EmallEventType, UpgradeStar, Gacha, QuestClear)

// Offers packages at fitting moments. The stub only records the events.
class MallPopUpManager {
public:
    static MallPopUpManager& instance();
    void SendEvent(EmallEventType type, std::vector<int> /*args*/ = {}) { events.push_back(type); }
    std::vector<EmallEventType> events;
};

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
