// Steps that the quest, challenge and deck screens share.
#pragma once
#include "game/ui/screen.h"

namespace game {

struct QuestUtils {
    static bool IsCardCooldown(EDeckType deck, int questGroup, const std::string& uid);
    static QuestStars StarsOf(const OrderedMap<int, QuestStars>& records, int questId);  // three unset flags without a record
    static std::string HexOf(ETextColor color);
    static void OpenMartUI();  // on its diamond page
    static void OfferMart(const char* shortageId);
    static void OfferEnergy();

    static int ToCount(double parameter);     // truncates; positive infinity is the smallest int, which allows no entry
    static int BoughtCount(EQuestType type);  // entries bought today
    // The price of more story or collaboration entries, and the question that offers them.
    static const ChargeData& TicketCharge(EQuestType type, int purchasesMade);
    static std::string TicketOffer(EQuestType type, const ChargeData& price, const std::string& currencyName, int entries);
    static std::string DungeonOffer(int boughtCount, int buyLimit);
    static void BuyCount(EQuestType type, int count, Action<DBuyCount&> onResponse = {});

    // Appends a copy of the view that follows the pointer above all screens and lets touches through.
    static Object& CreateDragCopy(const Object& view, Object& parent);
    static void FollowPointer(Object& copy, const PointerEvent& e);
};

}  // namespace game
