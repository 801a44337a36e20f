// An RGBA image in memory, uploaded to the GPU on first use.
#pragma once
#include <cstdint>
#include <span>
#include <vector>
#include "runtime/base/math.h"
#include "runtime/base/shared.h"
#include "runtime/content/content.h"

namespace rt {

class Texture : public Content {
public:
    static const ContentKind rtContent;
    // RGBA8, rows from the bottom up. An empty vector gives a transparent texture.
    Texture(int width, int height, std::vector<std::uint8_t> pixels = {});
    ~Texture() override;
    const int width, height;

    std::span<const std::uint8_t> Pixels() const;  // reads back what was rendered into it
    Color Pixel(int x, int y) const;               // from the lower left, clamped to the edge
    // Returns the pixels for writing. They are uploaded before the next draw.
    std::span<std::uint8_t> Change();

    // For the renderer. The first two need a GL context.
    unsigned GlTexture() const;
    unsigned DrawInto();
    bool Changes() const { return changes; }
    const std::uint64_t number;  // unique id, never reused
    // A region to copy with premultiplied alpha, downsampled by 2 ^ halvings.
    struct Part {
        int x, y, width, height, mipLevel = 0;
    };
    std::vector<std::uint8_t> CopyRegion(Part part) const;

private:
    void CreateGlTexture() const;
    mutable std::vector<std::uint8_t> pixels;
    bool changes = false;
    mutable unsigned handle = 0;  // GL texture name
    mutable int context = 0;
    mutable bool needsUpload = true, needsReadBack = false;
};
using TexturePtr = Shared<Texture>;

// Decodes PNG and JPEG; throws DataError with the address and the reason.
TexturePtr DecodeImage(std::string_view file, const std::string& address);
std::string WritePng(const Texture& texture);

}  // namespace rt
