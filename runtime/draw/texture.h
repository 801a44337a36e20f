// The pixels of a picture: in memory, and on the graphics card once something draws them.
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
    // Four bytes for each pixel (red, green, blue, alpha), in rows from the bottom up. None: all of them transparent.
    Texture(int width, int height, std::vector<std::uint8_t> pixels = {});
    ~Texture() override;
    const int width, height;

    std::span<const std::uint8_t> Pixels() const;  // with all that was drawn into it
    Color Pixel(int x, int y) const;               // from the lower left; outside, the nearest one
    // To write to. What is shown follows with the next frame.
    std::span<std::uint8_t> Change();

    // For the painter. The first two only where drawing is possible.
    unsigned OnCard() const;
    unsigned DrawInto();
    bool Changes() const { return changes; }
    const std::uint64_t number;  // no other texture ever has it
    // A part, so many times halved, with the colours multiplied by their alpha.
    struct Part {
        int x, y, width, height, halvings = 0;
    };
    std::vector<std::uint8_t> CutOut(Part part) const;

private:
    void MakeCard() const;
    mutable std::vector<std::uint8_t> pixels;
    bool changes = false;
    mutable unsigned card = 0;  // its name there
    mutable int context = 0;
    mutable bool cardIsOld = true, pixelsAreOld = false;
};
using TexturePtr = Shared<Texture>;

// Reads PNG and JPEG; throws a DataError with the address and the reason.
TexturePtr ReadPicture(std::string_view file, const std::string& address);
std::string WritePng(const Texture& texture);

}  // namespace rt
