// Helpers for the screens that show the world war's camps, sprites and times.
#pragma once
#include "game/competitive/forward.h"
#include "game/ui/common/row_lists.h"

namespace game {

struct WarUtils {
    static int OwnCamp();  // 0 without a camp
    // Screens with only two variants show every camp but Lion as Lancelot.
    static EWorldWar_Camp OwnSide();
    // Leaves the text as it is for an id that is not one of the four camps.
    static void ShowCampName(NorvaneText& text, int campId);
    static std::string ResourceName(EWorldWar_BlockResourceType type) { return Game::GetMessage(ToText(2515 + int(type))); }
    // A sprite of the world war atlas whose name contains a number, such as "ic_campplate_0{0}".
    static SpritePtr Sprite(std::string_view format, int number) { return Game::GetWorldWarSprite(Format(format, number)); }
    static SpritePtr CampHead(int campId) { return Game::GetWorldwarHeadIcon(Format("head_camp_0{0}", campId)); }
    static bool IsFirstWarRunning();  // the first of the server's list
    // Today at the whole hour that the parameter holds, in Unix seconds. Days follow the game's time zone.
    static std::int64_t TodayAt(const std::string& hourParameter);
};

}  // namespace game
