/*
 * Holds the password of the table archive in a record that Load returns by value.
 */
#pragma once
#include "game/common.h"
#include "runtime/base/fields.h"

namespace game {

struct TableSettings {
    std::string archivePassword;  // never logged
    FIELDS(archivePassword)

    static TableSettings Load();
};

}  // namespace game
