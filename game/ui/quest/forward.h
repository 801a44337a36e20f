// Forward declarations for the quest entry and the challenges.
#pragma once
#include "game/forward.h"

namespace game {

class BanHint;
class ChallengeQuestInfo;
class QuestInfoMiniMap;

}  // namespace game
