// Any image file either decodes or throws DataError.
#include "runtime/base/json.h"
#include "runtime/draw/texture.h"

// Decodes arbitrary bytes, writes the image as PNG and decodes that again. A DataError is an
// accepted outcome, while a different width aborts the run.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    std::string file(reinterpret_cast<const char*>(data), size);
    try {
        auto image = rt::DecodeImage(file, "image");
        if (rt::DecodeImage(rt::WritePng(*image), "copy")->width != image->width) std::abort();
    } catch (const rt::DataError&) {}
    return 0;
}
