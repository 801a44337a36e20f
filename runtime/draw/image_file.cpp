/*
 * Decodes PNG and JPEG files into textures of 8-bit RGBA and writes textures as PNG. Both decoders
 * read the header first, reserve the size in a shared total, and only then allocate and fill the
 * pixels. The reservation lives as long as the texture. Rows are stored from the bottom up, so
 * both readers and the writer flip them.
 */
#include "runtime/base/json.h"
#include "runtime/draw/sprite.h"
#include "runtime/draw/texture.h"

#include <jerror.h>
#include <jpeglib.h>
#include <png.h>
#include <atomic>
#include <csetjmp>
#include <cstdio>

namespace rt {
namespace {

constexpr unsigned widest = 8192;                // a texture size that every GPU supports
constexpr std::size_t totalLimit = 500'000'000;  // bytes; a small file can hold a huge image
std::atomic<std::size_t> totalSize = 0;          // of all decoded images in use

// Memory for the pixels of one image.
class PixelMemory {
public:
    PixelMemory(unsigned width, unsigned height, const std::string& address) : size(std::size_t(width) * height * 4) {
        auto fail = [&](const char* reason) {
            throw DataError(address + ": " + reason + ": " + std::to_string(width) + " x " + std::to_string(height) + " pixels");
        };
        if (!width || !height || width > widest || height > widest) fail("unsupported image size");
        // Adds before it compares, so that two threads cannot both pass the check with the same
        // remaining memory. The addition is undone by hand because the destructor does not run
        // when a constructor throws. An image of 8192 x 8192 takes 268,435,456 bytes, so a second
        // one fails.
        if ((totalSize += size) > totalLimit) {
            totalSize -= size;
            fail("the images in use leave no memory for it");
        }
    }
    // The source is left with size 0, so its destructor gives nothing back and the bytes are
    // counted once.
    PixelMemory(PixelMemory&& from) noexcept : size(std::exchange(from.size, 0)) {}
    ~PixelMemory() { totalSize -= size; }

private:
    std::size_t size;
};

// Members are destroyed in reverse order, so the pixels are gone before their bytes leave the
// total.
struct Image {
    PixelMemory memory;
    Texture texture;
};

TexturePtr MakeTexture(PixelMemory memory, unsigned width, unsigned height, std::vector<std::uint8_t> pixels) {
    Shared<Image> image(new Image{std::move(memory), {int(width), int(height), std::move(pixels)}});
    // Points to the texture but shares ownership of the whole Image, which keeps the reservation
    // alive.
    return {image, &image->texture};
}

TexturePtr ReadPng(std::string_view file, const std::string& address) {
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    // Frees libpng's state on every way out, including the exception when no memory can be
    // reserved.
    struct Free {
        png_image& image;
        ~Free() { png_image_free(&image); }
    } free{image};
    if (!png_image_begin_read_from_memory(&image, file.data(), file.size())) throw DataError(address + ": " + image.message);
    // Must come before the vector below, so that a huge image is refused before its pixels are
    // allocated.
    PixelMemory memory(image.width, image.height, address);
    image.format = PNG_FORMAT_RGBA;
    std::vector<std::uint8_t> pixels(PNG_IMAGE_SIZE(image));
    int row = int(image.width) * 4;
    // A negative stride makes libpng put the top row last in the buffer.
    if (!png_image_finish_read(&image, nullptr, pixels.data(), -row, nullptr)) throw DataError(address + ": " + image.message);
    return MakeTexture(std::move(memory), image.width, image.height, std::move(pixels));
}

// Wraps libjpeg, whose errors jump back into Begin or Read, which then return false with the
// reason filled in. The pixels are a member so that they outlive such a jump and are released
// normally.
struct JpegReader {
    jpeg_decompress_struct jpeg{};
    jpeg_error_mgr errors{};
    std::jmp_buf back;
    char reason[JMSG_LENGTH_MAX] = "";
    std::vector<std::uint8_t> pixels;

    JpegReader() {
        jpeg.err = jpeg_std_error(&errors);
        jpeg.client_data = this;
        // The default handler would end the process.
        errors.error_exit = [](j_common_ptr jpeg) { Fail(jpeg); };
        errors.emit_message = [](j_common_ptr jpeg, int level) {
            // Treat a truncated file as an error; libjpeg would fill the rest with grey.
            if (level < 0 && (jpeg->err->msg_code == JWRN_JPEG_EOF || jpeg->err->msg_code == JWRN_HIT_MARKER)) Fail(jpeg);
        };
    }
    // Also works if creation never finished, since libjpeg skips a zeroed struct that has no
    // memory manager yet.
    ~JpegReader() { jpeg_destroy_decompress(&jpeg); }

    [[noreturn]] static void Fail(j_common_ptr jpeg) {
        auto& reader = *static_cast<JpegReader*>(jpeg->client_data);
        jpeg->err->format_message(jpeg, reader.reason);
        std::longjmp(reader.back, 1);
    }

    // Errors longjmp out of these two functions, so they must have no locals with destructors.
    bool Begin(std::string_view file) {
        if (setjmp(back)) return false;
        jpeg_create_decompress(&jpeg);
        jpeg_mem_src(&jpeg, reinterpret_cast<const unsigned char*>(file.data()), file.size());
        jpeg_read_header(&jpeg, TRUE);
        return true;
    }
    bool Read() {
        // The jump target has to be set again, because the one from Begin became invalid when that
        // function returned.
        if (setjmp(back)) return false;
        jpeg.out_color_space = JCS_EXT_RGBA;
        jpeg_start_decompress(&jpeg);
        std::size_t row = std::size_t(jpeg.output_width) * 4;
        while (jpeg.output_scanline < jpeg.output_height) {
            JSAMPROW to = &pixels[(jpeg.output_height - 1 - jpeg.output_scanline) * row];
            jpeg_read_scanlines(&jpeg, &to, 1);
        }
        jpeg_finish_decompress(&jpeg);
        return true;
    }
};

TexturePtr ReadJpeg(std::string_view file, const std::string& address) {
    JpegReader reader;
    if (!reader.Begin(file)) throw DataError(address + ": " + reader.reason);
    auto width = reader.jpeg.image_width, height = reader.jpeg.image_height;
    PixelMemory memory(width, height, address);
    // Read writes straight into this buffer, so it must have its full size beforehand.
    reader.pixels.resize(std::size_t(width) * height * 4);
    if (!reader.Read()) throw DataError(address + ": " + reader.reason);
    return MakeTexture(std::move(memory), width, height, std::move(reader.pixels));
}

}  // namespace

TexturePtr DecodeImage(std::string_view file, const std::string& address) {
    TexturePtr texture;
    // The first bytes decide the format, whatever the extension of the address says.
    if (file.starts_with("\x89PNG")) texture = ReadPng(file, address);
    else if (file.starts_with("\xFF\xD8")) texture = ReadJpeg(file, address);
    else throw DataError(address + ": neither PNG nor JPEG");
    texture->name = address;
    return texture;
}

std::string WritePng(const Texture& texture) {
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    image.width = png_uint_32(texture.width);
    image.height = png_uint_32(texture.height);
    image.format = PNG_FORMAT_RGBA;
    auto pixels = texture.Pixels();
    // An upper bound, used to write in one pass. The call replaces it with the real size, to which
    // the file is then cut.
    png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(image);
    std::string file(size, '\0');
    if (!png_image_write_to_memory(&image, file.data(), &size, 0, pixels.data(), -texture.width * 4, nullptr))
        throw DataError(texture.name + ": " + image.message);
    file.resize(size);
    return file;
}

// Constant initialization makes this ready before the dynamic initializer below passes it on.
constinit const ContentKind Texture::rtContent =
    KindOf<Texture>("texture", ".png .jpg .jpeg",
                    [](const ContentFile& file) -> Shared<Content> { return DecodeImage(file.Read(), file.address); });

[[maybe_unused]] static const bool placeholdersAdded =
    AddPlaceholders(Texture::rtContent, "*", [](const std::string& address, const Type*) -> Shared<Content> {
        auto sprite = GetContent<Sprite>(address);
        return sprite ? CopyPixels(*sprite) : nullptr;
    });

}  // namespace rt
