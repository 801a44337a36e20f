// Account-wide battle buffs. Achievements, the album and the academy apply to all of the player's units;
// skins apply to their hero.
#pragma once
#include "game/common.h"
#include "runtime/base/enumeration.h"
#include "runtime/base/ordered_map.h"

namespace game {

ENUM(EPlayerBuffType, Achievement, Album, Academy)

class PlayerBuffCaculator {  // i.e. calculator
public:
    using Buffs = std::vector<Shared<BuffData>>;

    PlayerBuffCaculator() { Clear(); }
    static PlayerBuffCaculator& Instance();  // of the logged-in player

    // A missing table row is logged and aborts the calculation.
    void StartCalculate();
    void StartCalculate(EPlayerBuffType type);

    Buffs BuffList() const;                        // from all sources, without the skins
    Buffs GetAllBattleBuff(int groupIndex) const;  // with the skins of that hero

    // Every source has an entry, possibly empty.
    OrderedMap<EPlayerBuffType, Buffs> BuffDict;
    OrderedMap<EPlayerBuffType, OrderedMap<CommandContentType, float>> BuffValueDict;  // totals by command type
    OrderedMap<int, Buffs> SkinBuffDict;                                               // by the hero's group

private:
    void Clear();
    void CalculateAchievementBuff();
    void CalculateAlbumBuff();
    void CalculateAcademyBuff();
    void CaculateHeroSkinBuff();  // i.e. calculate
    void AddBuff(EPlayerBuffType buffType, Shared<BuffData> buffData);

    // Argument sums by command type. They are written into dedicated carrier rows of the buff table.
    using Sums = OrderedMap<CommandContentType, std::array<float, 7>>;
    void AddCarriers(EPlayerBuffType type, int firstRow, const Sums& sums);
};

}  // namespace game
