#include "game/player/records/contests/player_temple.h"

#include "framework/core/time/date_time_utils.h"
#include "game/player/records/belongings/player_item_data.h"
#include "game/player/records/contests/player_pvp.h"
#include "game/player/records/player_data.h"
#include "game/player/records/progress/player_records.h"
#include "game/shell/game.h"
#include "game/tables/battle/quest_table.h"
#include "game/tables/game_table.h"
#include "game/tables/growth/item_table.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"

#include <algorithm>

namespace game {

REGISTER(PlayerTemple)

void PlayerTemple::OnParsed() {
    if (!mana || !mana->diffTime || !mana->fullTime) return;
    auto item = GameTable::Item->Find(mana->itemId);
    if (!item) {
        LogError(Format("the temple's mana is an unknown item: {0}", mana->itemId));
        return;
    }
    // A clock that is slightly behind must not reduce mana.
    auto hours = std::max<std::int64_t>((DateTimeUtils::UtcNowTimestampSync() - mana->diffTime) / 3600, 0);
    auto grown = mana->amount + hours * GameTable::ParameterDataInt("TEAMPLE_RECOVERY_HOURLY");
    mana->amount = std::min<std::int64_t>(item->Limit, grown);
}

bool PlayerTemple::IsClear() const {
    auto& counts = Game::PlayerData()->records->dailyQuestCountList;
    auto today = std::ranges::find(counts, EQuestType::Temple, &QuestCountData::type);
    if (today == counts.end()) {
        LogError("::PlayerTemple:: 找不到宗廟的每日任務次數結構");  // no daily attempts for the temple
        return false;
    }
    return std::ranges::all_of(GameTable::Quest->GetByType(EQuestType::Temple),
                               [&](auto& quest) { return today->value.Contains(quest->Index); });
}

bool PlayerTemple::TryGetBan(int questId, EWeapon& weapon) const {
    auto* ban = banMap.Find(questId);
    weapon = ban ? *ban : EWeapon();
    return ban;
}

void PlayerTemple::UpdateMana(Shared<PlayerItemData> to) {
    mana = std::move(to);
    LogInfo(Format("RefreshTempleManaTimer current templeMana: {0}", mana->amount));
    Game::RefreshTempleManaTimer(mana->fullTime);
}

}  // namespace game
