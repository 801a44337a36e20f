// Forward declarations for the missions, the mail, the news and the profile.
#pragma once
#include "game/forward.h"

namespace game {

class BannerSlide;
class DailyQuestGuide;
class LoginRewardPanel;
class LordAchievement;
class LordInfo;
class LordSetting;
class LordSymbolDesign;
class MissionPanel;
class NoviceQuestGuide;
class NoviceQuestPanel;
class UIBadgeAchievement;

}  // namespace game
