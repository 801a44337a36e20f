// Encryption of gateway frames. The length is prepended before encrypting; a single word is encrypted too.
#pragma once
#include <string>
#include <string_view>
#include "game/common.h"
#include "runtime/crypto/xxtea.h"

namespace game::gateway {

class XXTea {
public:
    XXTea();  // a random key, unknown to the gateway
    explicit XXTea(const XxteaKey& key) : key(key) {}

    void SetKey(const XxteaKey& to) { key = to; }
    const XxteaKey& Key() const { return key; }
    std::string Encrypt(std::string_view plain) const;
    std::string Decrypt(std::string_view cipher) const;  // empty if the key is wrong

private:
    XxteaKey key;
};

}  // namespace game::gateway
