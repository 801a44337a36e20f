// The buffs that the player's progress gives to every unit that fights for the player: achievements, the album and the academy
// to all of them, a hero's skins to that hero.
#pragma once
#include "game/common.h"
#include "runtime/base/enumeration.h"
#include "runtime/base/ordered_map.h"

namespace game {

struct BuffData;
enum class CommandContentType;

ENUM(EPlayerBuffType, Achievement, Album, Academy)

class PlayerBuffCaculator {
public:
    using Buffs = std::vector<Shared<BuffData>>;

    PlayerBuffCaculator() { Clear(); }
    static PlayerBuffCaculator& Instance();  // of the logged-in player

    // A row that the tables lack is logged, and ends the calculation there.
    void StartCalculate();
    void StartCalculate(EPlayerBuffType type);

    Buffs BuffList() const;                        // from all sources, without the skins
    Buffs GetAllBattleBuff(int groupIndex) const;  // with the skins of that hero

    // Each source has its entry, be it empty.
    OrderedMap<EPlayerBuffType, Buffs> BuffDict;
    OrderedMap<EPlayerBuffType, OrderedMap<CommandContentType, float>> BuffValueDict;  // what buffs of a kind add up to
    OrderedMap<int, Buffs> SkinBuffDict;                                               // by the hero's group

private:
    void Clear();
    void CalculateAchievementBuff();
    void CalculateAlbumBuff();
    void CalculateAcademyBuff();
    void CaculateHeroSkinBuff();
    void AddBuff(EPlayerBuffType buffType, Shared<BuffData> buffData);

    // Sums of arguments, by the kind of command. A few rows of the buff table serve for nothing but to carry them.
    using Sums = OrderedMap<CommandContentType, std::array<float, 7>>;
    void AddCarriers(EPlayerBuffType type, int firstRow, const Sums& sums);
};

}  // namespace game
