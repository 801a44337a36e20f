// The shared widgets that most screens are made of. docs/widgets.md lists their layout parts.
#pragma once
#include "game/ui/common/cards/ui_badge.h"
#include "game/ui/common/cards/ui_card.h"
#include "game/ui/common/controls/game_progress_button.h"
#include "game/ui/common/forward.h"
#include "game/ui/common/items/amount_layouts.h"
#include "game/ui/common/items/item_icon.h"
#include "game/ui/common/items/item_reward.h"
#include "game/ui/common/tips/ui_tip.h"
#include "game/ui/common/widget_utils.h"
