#include "runtime/crypto/digest.h"

#include <openssl/evp.h>

#include <stdexcept>

namespace rt {
namespace {

std::string Digest(const EVP_MD* kind, std::string_view bytes) {
    std::string digest(std::size_t(EVP_MD_get_size(kind)), '\0');
    if (!EVP_Digest(bytes.data(), bytes.size(), reinterpret_cast<unsigned char*>(digest.data()), nullptr, kind, nullptr))
        throw std::runtime_error("the system's cryptography library refuses a digest");
    return digest;
}

}  // namespace

std::string Md5(std::string_view bytes) { return Digest(EVP_md5(), bytes); }
std::string Sha1(std::string_view bytes) { return Digest(EVP_sha1(), bytes); }
std::string Sha256(std::string_view bytes) { return Digest(EVP_sha256(), bytes); }

}  // namespace rt
