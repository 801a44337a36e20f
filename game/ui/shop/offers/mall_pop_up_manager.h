// Offers a fitting package at certain moments of play, each at most once a day.
#pragma once
#include "game/ui/screen.h"

namespace game {

ENUM(EmallEventType, UpgradeStar, Gacha, QuestClear)

// When each package may be offered again. The file holds the records of one player.
struct MallPopUpCache {
    static constexpr const char* MALL_POPUP_CACHE = "MallPopUpCache.Cache";

    std::string playerUid;
    OrderedMap<int, std::int64_t> popUpRecordMap;  // Unix time by mall id
    FIELDS(playerUid, popUpRecordMap)

    static MallPopUpCache Load();             // deletes a damaged file
    void CheckValid(const std::string& uid);  // drops another player's records
    bool TryGetPopUpRecord(int mallId, std::int64_t& record) const;
    void SetRecord(int mallId, std::int64_t record) { popUpRecordMap[mallId] = record; }
    void Save() const;
};

class MallPopUpManager : public TSingleton<MallPopUpManager> {
    COMPONENT(MallPopUpManager, TSingleton<MallPopUpManager>)
    FIELDS()

public:
    // The argument is the hero's unit row, the summon's cost item, or the quest. Send QuestClear before the next quest result is
    // merged, or the clear no longer counts as the first.
    void SendEvent(EmallEventType emallEventType, std::vector<int> args = {});

protected:
    void Awake() override;

private:
    void ShowMallPopUp(EMallPopUpType type, int param);

    MallPopUpCache mallPopUpCache;
};

}  // namespace game
