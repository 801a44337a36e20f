// Analytics event names and tokens for product purchases, per region.
#pragma once
#include "game/tables/table.h"

namespace game {

struct TrackingData {
    int MallId = 0;
    // Jp has one token column, while SA and NA have one each for iOS and Android. Only SA has an
    // event name.
    std::string JpAdjustToken, SAAdjustTokenIOS, SAAdjustTokenAndroid, SAEventName, NAAdjustTokenIOS, NAAdjustTokenAndroid;
    // The column suffix "_i" fills the iOS tokens and "_g" the Android ones.
    FIELDS((MallId, "mall_id"), (JpAdjustToken, "tokens_jp"), (SAAdjustTokenIOS, "tokens_sa_i"),
           (SAAdjustTokenAndroid, "tokens_sa_g"), (SAEventName, "event_name_sa"), (NAAdjustTokenIOS, "tokens_na_i"),
           (NAAdjustTokenAndroid, "tokens_na_g"))
};

using Entity_Tracking = RowList<&TrackingData::MallId, "Tracking">;

class TrackingTable : public Table<Entity_Tracking> {
public:
    explicit TrackingTable(Entity_Tracking rows) : Table("TrackingTable", std::move(rows)) {}
    // Hides the base class's Get, so callers must expect this exception type for a product without
    // a row.
    const RowPtr& Get(int id) const { return DataMap.At(id); }  // throws std::out_of_range if missing
};

}  // namespace game
