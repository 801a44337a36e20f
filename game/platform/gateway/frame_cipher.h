// How the gateway's frames are encrypted. The length goes in front, inside; a single word is encrypted, too.
#pragma once
#include <string>
#include <string_view>
#include "game/common.h"
#include "runtime/crypto/xxtea.h"

namespace game::gateway {

std::string Encrypt(std::string_view plain, const XxteaKey& key);
std::string Decrypt(std::string_view cipher, const XxteaKey& key);  // empty if it does not fit the key

}  // namespace game::gateway
