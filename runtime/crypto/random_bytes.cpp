/*
 * Fills a buffer from OpenSSL's generator and throws if that fails, so a zero-filled buffer is
 * never returned as random data.
 */
#include "runtime/crypto/random_bytes.h"

#include <openssl/rand.h>

#include <stdexcept>

#include "runtime/crypto/encoding.h"

namespace rt {

std::string RandomBytes(std::size_t count) {
    std::string bytes(count, '\0');
    if (RAND_bytes(reinterpret_cast<unsigned char*>(bytes.data()), int(count)) != 1)
        throw std::runtime_error("the system has no random numbers");
    return bytes;
}

std::string RandomId() { return ToHex(RandomBytes(16)); }

}  // namespace rt
