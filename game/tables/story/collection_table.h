// Album cards: their unlock conditions and reward buffs.
#pragma once
#include "game/tables/enums/stories.h"
#include "game/tables/table.h"

namespace game {

struct CollectionData {
    int Index = 0, Type = 0, Group = 0, Order = 0;
    std::string HeroNameId, NameId, ContentId;
    // CardId is read from "unlocked_bn_b" and CardPreviewId from "unlocked_bn"; the two columns
    // are easy to swap.
    std::string CardId, CardPreviewId;  // image names
    EAlbumUnlockType QuestType{};
    int QuestParam = 0, QuestCount = 0;
    int RewardBuffId = 0;  // below 1 means no buff
    // The column "name" fills HeroNameId, while the card's own name comes from "card_name".
    FIELDS((Index, "id"), (Type, "type"), (Group, "group_id"), (Order, "order"), (HeroNameId, "name"), (NameId, "card_name"),
           (ContentId, "content"), (QuestType, "condition"), (QuestParam, "param_1"), (QuestCount, "count"),
           (RewardBuffId, "reward_buff"), (CardId, "unlocked_bn_b"), (CardPreviewId, "unlocked_bn"))
};

using Entity_Collections = RowList<&CollectionData::Index, "Collections">;

class CollectionTable : public Table<Entity_Collections> {
public:
    explicit CollectionTable(Entity_Collections rows);
    // A group without cards throws MissingRow, unlike ShopTable::GetByType, which returns an empty
    // list.
    const std::vector<RowPtr>& GetGroup(int group) const { return InGroup(dataGroupMap, group, ""); }

    // Built once by the constructor, so GetGroup can return a reference without copying.
    Groups<int> dataGroupMap;  // sorted by id
};

}  // namespace game
