// The talent rings of each hero, five talents a ring.
#pragma once
#include "game/tables/enums/qualities.h"
#include "game/tables/table.h"

namespace game {

struct TalentData {
    int Index = 0, Group = 0, RingId = 0;
    std::string RingName;
    EQualityColor UnlockQuality{};
    int UnlockStar = 0;
    std::array<int, 5> buffs{};
    std::array<std::string, 5> texts{};
    FIELDS((Index, "id"), (Group, "unit_id"), (RingId, "ring"), (RingName, "ringname"), (UnlockQuality, "unlock_color"),
           (UnlockStar, "unlock_star"), (buffs, "talents_#"), (texts, "talents_tex_#"))
};

class TalentTable : public Table<&TalentData::Index> {
public:
    explicit TalentTable(Rows rows) : Table("TalentTable", std::move(rows), IfMissing::ThrowWithId) {}
};

}  // namespace game
