// Responses to summon commands.
#pragma once
#include "game/server/responses/d_base.h"
#include "runtime/base/values.h"

namespace game {

ENUM(RewardType, Hero = 1, Item, HeroFragment, SoldierFragment, Plus, Arm)

// A reward for display.
struct GachaRewardUIData {
    RewardType type{};
    int item_id = 0, card_id = 0;
    std::string card_uid;
    int quantity = 0;
    FIELDS(type, item_id, card_id, card_uid, quantity)
};

struct DBuyGacha : DBase {
    DBuyGacha() : DBase(MessageMode::D_BUY_GACHA) {}
    std::vector<GachaRewardUIData> RewardUi;
    ChangedItems Items;
    ChangedCards Cards;
    // Counters by pool: progress to the guarantee, free summons used, discounts used, progress to the next bonus.
    Maybe<OrderedMap<int, int>> gachaGuarMap, gachaFreeMap, gachaDiscountMap;
    OrderedMap<int, int> gachaBonusMap;
    int corpsScore = 0;
    int effect = 0;  // the tier of the summon animation
    bool heroSwitch = false, bonus = false;
    ChangedMails DiffMailData;
    bool CommentUi = false;  // ask the player to rate the game
    FIELDS(BASE(DBase), (RewardUi, "rewardUi"), (Items, "items"), (Cards, "cards"), gachaGuarMap, gachaFreeMap, gachaDiscountMap,
           gachaBonusMap, corpsScore, effect, heroSwitch, bonus, (DiffMailData, "diffMailData"), (CommentUi, "commentUi"))
};

struct DSummonHero : DBase {
    DSummonHero() : DBase(MessageMode::D_SUMMON_HERO) {}
    ChangedItems DiffItemData;
    ChangedCards DiffCardData;
    ChangedMails DiffMailData;
    ChangedDecks Decks;
    int corpsScore = 0;
    bool heroSwitch = false;
    Amounts CollectList;
    std::vector<GachaRewardUIData> RewardUi;
    FIELDS(BASE(DBase), DiffItemData, DiffCardData, (DiffMailData, "diffMailData"), (Decks, "decks"), corpsScore, heroSwitch,
           CollectList, RewardUi)
};

}  // namespace game
