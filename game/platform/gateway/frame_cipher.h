// Encryption of gateway frames. The length is prepended before encrypting; a single word is encrypted too.
#pragma once
#include <string>
#include <string_view>
#include "game/common.h"
#include "runtime/crypto/xxtea.h"

namespace game::gateway {

std::string Encrypt(std::string_view plain, const XxteaKey& key);
std::string Decrypt(std::string_view cipher, const XxteaKey& key);  // empty if the key is wrong

}  // namespace game::gateway
