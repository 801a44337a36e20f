/*
 * Computes digests through OpenSSL's EVP interface, in one call for bytes in memory and block by
 * block for a file. Failures differ: the in-memory functions throw, while a file that cannot be
 * read gives an empty string.
 */
#include "runtime/crypto/digest.h"

#include <openssl/evp.h>

#include <cstdio>
#include <stdexcept>

namespace rt {
namespace {

std::string Digest(const EVP_MD* kind, std::string_view bytes) {
    // The algorithm sets the length: 16 bytes for MD5, 20 for SHA-1 and 32 for SHA-256.
    std::string digest(std::size_t(EVP_MD_get_size(kind)), '\0');
    if (!EVP_Digest(bytes.data(), bytes.size(), reinterpret_cast<unsigned char*>(digest.data()), nullptr, kind, nullptr))
        throw std::runtime_error("the digest could not be computed");
    return digest;
}

}  // namespace

std::string Md5(std::string_view bytes) { return Digest(EVP_md5(), bytes); }
std::string Sha1(std::string_view bytes) { return Digest(EVP_sha1(), bytes); }
std::string Sha256(std::string_view bytes) { return Digest(EVP_sha256(), bytes); }

std::string Sha256OfFile(const std::string& path) {
    std::unique_ptr<std::FILE, int (*)(std::FILE*)> file(std::fopen(path.c_str(), "rb"), std::fclose);
    std::unique_ptr<EVP_MD_CTX, void (*)(EVP_MD_CTX*)> context(EVP_MD_CTX_new(), EVP_MD_CTX_free);
    if (!file || !EVP_DigestInit_ex(context.get(), EVP_sha256(), nullptr)) return {};
    // Reading 64 KiB at a time keeps memory use independent of the file's size.
    std::vector<char> block(1 << 16);
    while (auto size = std::fread(block.data(), 1, block.size(), file.get())) EVP_DigestUpdate(context.get(), block.data(), size);
    std::string digest(32, '\0');
    EVP_DigestFinal_ex(context.get(), reinterpret_cast<unsigned char*>(digest.data()), nullptr);
    // fread returns 0 both at the end and on an error, so without this check a partly read file
    // would pass as complete.
    return std::ferror(file.get()) ? "" : digest;
}

}  // namespace rt
