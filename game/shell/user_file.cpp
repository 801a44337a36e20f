/*
 * Joins a kind and an escaped user id into a save file's name.
 */
#include "game/shell/user_file.h"

#include "runtime/crypto/encoding.h"

namespace game {

std::string UserFile(std::string_view kind, std::string_view userId) {
    constexpr std::string_view plain = "0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz_-";
    std::string name(kind);
    // '%' is not in plain, so it is escaped too, and no id can imitate another's escaped form.
    for (char c : userId)
        if (plain.find(c) != plain.npos) name += c;
        else name += '%' + rt::ToHex(std::string_view(&c, 1));
    return name + ".sav";
}

}  // namespace game
