/*
 * Checks decoding with files made on the spot: round trips, damaged input and the limit on memory.
 * The helpers build a JPEG with libjpeg and a PNG by hand from its chunks, so no sample files are
 * needed.
 */
#include "runtime/base/json.h"
#include "runtime/draw/texture.h"

#include <gtest/gtest.h>
#include <jpeglib.h>
#include <zlib.h>
#include <cstdio>

namespace rt {
namespace {

std::string Jpeg(int width, int height) {
    jpeg_compress_struct jpeg{};
    jpeg_error_mgr errors;
    jpeg.err = jpeg_std_error(&errors);
    jpeg_create_compress(&jpeg);
    unsigned char* bytes = nullptr;
    unsigned long size = 0;
    jpeg_mem_dest(&jpeg, &bytes, &size);
    jpeg.image_width = JDIMENSION(width);
    jpeg.image_height = JDIMENSION(height);
    jpeg.input_components = 3;
    jpeg.in_color_space = JCS_RGB;
    jpeg_set_defaults(&jpeg);
    jpeg_start_compress(&jpeg, TRUE);
    for (int y = 0; y < height; ++y) {
        // JPEG lines run from the top, so the upper half is white and the lower half black.
        std::vector<unsigned char> row(std::size_t(width) * 3, y < height / 2 ? 255 : 0);
        JSAMPROW rows = row.data();
        jpeg_write_scanlines(&jpeg, &rows, 1);
    }
    jpeg_finish_compress(&jpeg);
    // The buffer and its size are final only once compression has finished. libjpeg allocates the
    // buffer with malloc and leaves it to the caller to free.
    std::string file(reinterpret_cast<char*>(bytes), size);
    jpeg_destroy_compress(&jpeg);
    free(bytes);
    return file;
}

TEST(ImageFileTest, ReadsPngAndJpeg) {
    // Pixels with low or zero alpha must come back unchanged too, so colors may not be multiplied
    // by alpha on the way.
    Texture made(3, 2, {255, 0, 0, 255, 0, 255, 0, 128, 0, 0, 0, 0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12});
    auto read = DecodeImage(WritePng(made), "a");
    EXPECT_EQ(read->width, 3);
    EXPECT_TRUE(std::ranges::equal(read->Pixels(), made.Pixels()));
    auto photo = DecodeImage(Jpeg(32, 64), "b");
    EXPECT_EQ(photo->height, 64);
    // Row 60 of 64 counts from the bottom. The border between the halves at 32 falls between
    // compression blocks, so the colors stay exact.
    EXPECT_EQ(photo->Pixel(5, 60), (Color{1, 1, 1, 1}));  // its upper half is white
    EXPECT_EQ(photo->Pixel(5, 3), (Color{0, 0, 0, 1}));
}

TEST(ImageFileTest, RejectsDamagedFiles) {
    std::string png = WritePng(Texture(40, 40, std::vector<std::uint8_t>(6400, 77))), jpeg = Jpeg(200, 200);
    std::string flipped = png;
    flipped[flipped.size() / 2] = char(flipped[flipped.size() / 2] ^ 0x55);
    // The short pieces end within the header and the halves within the pixel data, so both stages
    // of each decoder have to report errors.
    for (auto& file : {std::string(), std::string("GIF89a"), png.substr(0, png.size() / 2), png.substr(0, 20), flipped,
                       jpeg.substr(0, jpeg.size() / 2), jpeg.substr(0, 30)}) {
        try {
            DecodeImage(file, "icons/head");
            ADD_FAILURE() << file.size() << " bytes were decoded as an image";
        } catch (const DataError& e) { EXPECT_TRUE(std::string_view(e.what()).starts_with("icons/head: ")) << e.what(); }
    }
}

// A black PNG that takes far more memory than its file.
std::string HugePng(int side) {
    std::string file = "\x89PNG\r\n\x1a\n";
    auto number = [](std::size_t n) { return std::string{char(n >> 24), char(n >> 16), char(n >> 8), char(n)}; };
    auto add = [&](const std::string& chunk) {
        auto check = crc32(0, reinterpret_cast<const Bytef*>(chunk.data()), uInt(chunk.size()));
        // The length of a chunk leaves out its type of 4 bytes, while the checksum covers it.
        file += number(chunk.size() - 4) + chunk + number(check);
    };
    // Each row is a filter byte followed by one bit per pixel: 1025 bytes for a side of 8192. The
    // side must be a multiple of 8.
    std::string rows(std::size_t(side) * std::size_t(side / 8 + 1), '\0'), packed(compressBound(rows.size()), '\0');
    uLongf size = packed.size();
    compress(reinterpret_cast<Bytef*>(packed.data()), &size, reinterpret_cast<const Bytef*>(rows.data()), rows.size());
    add("IHDR" + number(std::size_t(side)) + number(std::size_t(side)) + std::string("\x01\0\0\0\0", 5));  // one bit per pixel
    add("IDAT" + packed.substr(0, size));
    add("IEND");
    return file;
}

TEST(ImageFileTest, LimitsTheMemoryOfAllImagesTogether) {
    auto file = HugePng(8192);
    EXPECT_LT(file.size(), 100'000u);
    auto image = DecodeImage(file, "a");
    EXPECT_EQ(image->width, 8192);
    // The first image is still held, so both would need 536,870,912 bytes, above the limit of
    // 500,000,000.
    EXPECT_THROW(DecodeImage(file, "b"), DataError);
}

}  // namespace
}  // namespace rt
