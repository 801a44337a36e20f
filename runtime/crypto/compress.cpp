/*
 * Packs and unpacks zlib data with one stream per thread and direction. Every call resets its
 * stream first, so nothing carries over from an earlier call, even a failed one. Compression
 * writes into one buffer of sufficient size, while decompression grows its buffer up to the
 * caller's limit.
 */
#include "runtime/crypto/compress.h"

#include <zlib.h>

#include <algorithm>
#include <new>
#include <stdexcept>

namespace rt {
namespace {

struct Deflater : z_stream {
    Deflater() : z_stream{} {
        if (deflateInit(this, Z_BEST_COMPRESSION) != Z_OK) throw std::bad_alloc();
    }
    ~Deflater() { deflateEnd(this); }
};

struct Inflater : z_stream {
    Inflater() : z_stream{} {
        if (inflateInit(this) != Z_OK) throw std::bad_alloc();
    }
    ~Inflater() { inflateEnd(this); }
};

void SetInput(z_stream& stream, std::string_view bytes) {
    if (bytes.size() > std::size_t(uInt(-1))) throw std::length_error("too much to compress at once");
    stream.next_in = reinterpret_cast<unsigned char*>(const_cast<char*>(bytes.data()));
    stream.avail_in = uInt(bytes.size());
}

void SetOutput(z_stream& stream, std::string& to, std::size_t from) {
    stream.next_out = reinterpret_cast<unsigned char*>(to.data()) + from;
    stream.avail_out = uInt(to.size() - from);
}

}  // namespace

std::string Compress(std::string_view bytes) {
    thread_local Deflater stream;
    deflateReset(&stream);
    SetInput(stream, bytes);
    // deflateBound gives the worst-case size, so a single deflate call with Z_FINISH completes.
    std::string packed(deflateBound(&stream, uLong(bytes.size())), '\0');
    SetOutput(stream, packed, 0);
    deflate(&stream, Z_FINISH);
    packed.resize(stream.total_out);
    return packed;
}

std::optional<std::string> Decompress(std::string_view bytes, std::size_t limit) {
    thread_local Inflater stream;
    inflateReset(&stream);
    SetInput(stream, bytes);
    std::string plain;
    int result = Z_OK;
    while (result == Z_OK && plain.size() < limit) {
        auto had = plain.size();
        // For 100 packed bytes the buffer starts at 464, then grows to 928, 1856 and so on, capped
        // at the limit.
        plain.resize(std::min(limit, std::max(had * 2, bytes.size() * 4 + 64)));
        SetOutput(stream, plain, had);
        result = inflate(&stream, Z_NO_FLUSH);
        // Cuts the unused tail, so the size is again the amount of output and the next pass
        // appends there.
        plain.resize(plain.size() - stream.avail_out);
    }
    // Truncated input ends in Z_BUF_ERROR and a reached limit leaves Z_OK; both count as failure.
    if (result != Z_STREAM_END) return {};
    return plain;
}

}  // namespace rt
