// Stubs of screens that are already opened by other code. Each stores its arguments and can be closed.
// To build one, give it its own header, include that here in place of the class, and remove its line from the .cpp; callers
// need no change.
#pragma once
#include "framework/ui/ui_view_base.h"
#include "game/common.h"
#include "game/maps/home/ui_world_map_main.h"
#include "game/maps/world/ui_world.h"
#include "game/tables/enums/quests.h"
#include "game/tables/enums/units.h"
#include "game/ui/quest/entry/boss_reward.h"
#include "runtime/base/ordered_map.h"

#define SCREEN_TO_COME(Class, Base, assetName) \
    COMPONENT(Class, Base)                     \
    FIELDS()                                   \
                                               \
public:                                        \
    static constexpr const char* AssetName = assetName;

namespace game {

// Other players, clans and the world war.
class ClanViewModel : public UIViewModelBase {
public:
    void Init() {}
    bool IsWaitingDataUpdate = false;
};
class UIClan : public UIViewBase {
    SCREEN_TO_COME(UIClan, UIViewBase, "ui_clan")
    void AfterOpen() override;
};

// The pass pages and the purchase window inside UINoviceQuest.

// Mini-games.

}  // namespace game
