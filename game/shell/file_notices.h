// Tells the player about damaged, unreadable and unwritable files, in message boxes over any screen. Its component belongs to
// the persistent game object.
#pragma once
#include "game/common.h"

namespace game {

struct FileNotices {
    // Start-up waits for it: the player decides before a new character can take the place of a lost one.
    static bool IsAnyOpen();
    // Why a file could not be written a moment ago, or empty. A failed download then isn't blamed on the connection.
    static std::string RecentWriteError();
};

}  // namespace game
