// The talent rings of each hero, five talents a ring.
#pragma once
#include "game/tables/enums/qualities.h"
#include "game/tables/table.h"

namespace game {

struct RingTalent {
    int buffId = 0;
    std::string text;
    FIELDS((buffId, "talents"), (text, "talents_tex"))
};

struct TalentData {
    int Index = 0, Group = 0, RingId = 0;
    std::string RingName;
    EQualityColor UnlockQuality{};
    int UnlockStar = 0;
    std::array<RingTalent, 5> Buffs{};  // includes empty entries
    FIELDS((Index, "id"), (Group, "unit_id"), (RingId, "ring"), (RingName, "ringname"), (UnlockQuality, "unlock_color"),
           (UnlockStar, "unlock_star"), (Buffs, "*_#"))

    // A hero's grade combines stars and quality on one scale. Rings unlock by grade.
    static int Grade(int star, EQualityColor quality) { return star + 5 * int(quality); }
    int UnlockGrade() const { return Grade(UnlockStar, UnlockQuality); }
};

using Entity_Talents = RowList<&TalentData::Index, "Talents">;

class TalentTable : public Table<Entity_Talents> {
public:
    explicit TalentTable(Entity_Talents rows)
        : Table("TalentTable", std::move(rows), IfMissing::ThrowWithId), groups(GroupBy(&TalentData::Group)) {}

    const std::vector<RowPtr>& GroupMap(int group) const { return InGroup(groups, group); }  // the rings of a hero

private:
    Groups<int> groups;
};

}  // namespace game
