/*
 * Packs glyphs and small images into the layers of one texture array and hands out slots that say
 * where they lie. Glyph and Image let Prepare start afresh if the GL context has changed, then
 * look in their map; on a miss they allocate space, upload padded pixels and store the slot. Show
 * stamps the slot's layer with the current frame, which NextFrame advances, so EvictLayer can tell
 * stale layers from those in use. Everything shares one global state without a lock.
 */
#include "runtime/draw/atlas.h"

#include "runtime/base/ordered_map.h"
#include "runtime/draw/draw_frame.h"
#include "runtime/draw/gl.h"

namespace rt::atlas {
namespace {

constexpr int firstLayers = 2, usualLayers = 8, maxLayers = 64;
constexpr int largest = 256;  // maximum image size in pixels

struct Row {
    int y, height, x;
};
struct Layer {
    std::vector<Row> rows;
    int top = 0;
    std::uint64_t shown = 0;  // the frame of its last use
};

struct ImageKey {
    std::uint64_t texture;
    int x, y, width, height, mipLevel;
    friend bool operator==(const ImageKey&, const ImageKey&) = default;
};
struct Hash {
    std::size_t operator()(std::uint64_t key) const { return HashOf(key); }
    std::size_t operator()(const ImageKey& k) const {
        std::uint64_t hash = k.texture;
        for (int part : {k.x, k.y, k.width, k.height, k.mipLevel}) hash = hash * 1099511628211u + std::uint64_t(part);
        return (*this)(hash);
    }
};

struct State {
    unsigned texture = 0;
    int context = 0;
    std::vector<Layer> layers;
    std::unordered_map<std::uint64_t, Slot, Hash> glyphs;
    std::unordered_map<ImageKey, Slot, Hash> images;
    std::uint64_t frame = 1, evictions = 0;
} state;

// Replaces the texture by one with count layers and copies the old ones over. Slots stay valid, as
// their layer and place don't change, but the texture name does, so ask GlTexture only after the
// last new slot.
void MakeLayers(int count) {
    auto before = state.texture;
    int had = int(state.layers.size());
    state.texture = gl::MakeTexture(layerSize, layerSize, count, false);
    if (had) gl::CopyLayers(before, state.texture, layerSize, layerSize, had);
    gl::FreeTexture(before, state.context);
    state.layers.resize(std::size_t(count));
}

void Reset() {
    state.layers.clear();
    state.glyphs.clear();
    state.images.clear();
    // The old name belongs to the former context. With it zeroed and the layers cleared,
    // MakeLayers neither copies from it nor frees it.
    state.texture = 0;
    state.context = gl::Context();
    MakeLayers(firstLayers);
}

// Shelf packing: images of similar height share a row.
bool Fit(Layer& layer, int width, int height, Slot& slot) {
    Row* best = nullptr;
    // Takes the lowest row that is tall enough without wasting much: a height of 30 accepts rows
    // from 30 to 42.
    for (auto& row : layer.rows)
        if (row.height >= height && row.height <= height + height / 3 + 2 && row.x + width <= layerSize &&
            (!best || row.height < best->height))
            best = &row;
    if (!best) {
        if (layer.top + height > layerSize) return false;
        layer.rows.push_back({layer.top, height, 0});
        layer.top += height;
        best = &layer.rows.back();
    }
    slot.x = std::uint16_t(best->x);
    slot.y = std::uint16_t(best->y);
    best->x += width;
    return true;
}

std::size_t EvictLayer() {
    auto oldest = std::ranges::min_element(state.layers, {}, &Layer::shown);
    auto index = std::size_t(oldest - state.layers.begin());
    // A layer is stale if neither this frame nor the previous one used it: in frame 10, shown must
    // be 8 or less.
    bool waste = state.layers.size() >= usualLayers && oldest->shown + 1 < state.frame;
    if (!waste && state.layers.size() < maxLayers) {
        index = state.layers.size();
        // The old layers keep their indices, so the first new one is at the former size. The
        // resize invalidates oldest, hence the early return.
        MakeLayers(int(index) * 2);
        return index;
    }
    // The slots must leave the maps along with the layer's rows, or later lookups would return
    // places that hold other pixels.
    std::erase_if(state.glyphs, [&](auto& one) { return one.second.layer == index; });
    std::erase_if(state.images, [&](auto& one) { return one.second.layer == index; });
    *oldest = {};
    ++state.evictions;
    return index;
}

// One pixel of padding keeps neighbors from bleeding in.
Slot Allocate(int width, int height) {
    Slot slot{.width = std::uint16_t(width), .height = std::uint16_t(height)};
    std::size_t layer = 0;
    while (layer < state.layers.size() && !Fit(state.layers[layer], width + 2, height + 2, slot)) ++layer;
    if (layer == state.layers.size()) {
        layer = EvictLayer();
        Fit(state.layers[layer], width + 2, height + 2, slot);
    }
    ++slot.x;
    ++slot.y;
    slot.layer = std::uint8_t(layer);
    int edges[] = {slot.x, slot.y, slot.x + width, slot.y + height};
    // Rounds to the nearest 65535th of the layer: edge 31 gives (31 * 65535 + 516) / 1032 = 1969.
    for (int i = 0; i < 4; ++i) slot.part[i] = std::uint16_t((edges[i] * 65535 + layerSize / 2) / layerSize);
    return slot;
}

const Slot& Show(const Slot& slot) {
    state.layers[slot.layer].shown = state.frame;
    return slot;
}

std::vector<std::uint8_t> frame;  // scratch buffer, including the padding

void Fill(const Slot& slot) {
    gl::Write(state.texture, {slot.x - 1, slot.y - 1, slot.width + 2, slot.height + 2, slot.layer}, frame.data());
}

// The padding repeats the edge pixels, so a stretched image does not fade at its border.
void FillImage(const Slot& slot, const std::vector<std::uint8_t>& pixels) {
    int width = slot.width, height = slot.height;
    frame.resize(std::size_t((width + 2) * (height + 2)) * 4);
    auto* to = frame.data();
    for (int y = -1; y <= height; ++y)
        for (int x = -1; x <= width; ++x, to += 4)
            std::copy_n(&pixels[std::size_t(std::clamp(y, 0, height - 1) * width + std::clamp(x, 0, width - 1)) * 4], 4, to);
    Fill(slot);
}

void FillGlyph(const Slot& slot, const GlyphImage& image) {
    int width = image.width, height = image.height;
    frame.assign(std::size_t((width + 2) * (height + 2)) * 4, 0);
    // Turns the glyph upside down: with a height of 10, row 0 goes to padded row 10 and row 9 to
    // row 1, while the padding rows 0 and 11 stay zero.
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x)
            std::fill_n(&frame[std::size_t((height - y) * (width + 2) + x + 1) * 4], 4, image.pixels[std::size_t(y * width + x)]);
    Fill(slot);
}

void Prepare() {
    if (state.context != gl::Context()) Reset();
}

}  // namespace

const Slot& Glyph(const FontFace& face, std::uint32_t glyph, int quarters, int shift, bool thicker) {
    Prepare();
    // Quarters 65, shift 2 and thicker pack to 520 + 4 + 1 = 525. To keep the fields apart, shift
    // must stay within 0 to 3 and quarters below 8192.
    auto key = std::uint64_t(face.number) << 32 | std::uint64_t(glyph & 0xFFFF) << 16 |
               std::uint64_t(quarters << 3 | shift << 1 | int(thicker));
    if (auto found = state.glyphs.find(key); found != state.glyphs.end()) return Show(found->second);
    auto image = face.Draw(glyph, float(quarters) / 4, float(shift) / 4, thicker);
    // A glyph without pixels takes no room but is still cached, with a slot that counts as part of
    // layer 0.
    Slot slot{};
    if (image.width && image.height) {
        slot = Allocate(image.width, image.height);
        FillGlyph(slot, image);
    }
    slot.left = std::int16_t(image.left);
    slot.top = std::int16_t(image.top);
    // Entries of an unordered_map don't move when others are added, so the reference holds until
    // its own layer is evicted or the atlas is reset.
    return Show(state.glyphs.emplace(key, slot).first->second);
}

const Slot* Image(const Texture& texture, const Texture::Part& part) {
    int width = std::max(part.width >> part.mipLevel, 1), height = std::max(part.height >> part.mipLevel, 1);
    if (width > largest || height > largest || texture.Changes()) return nullptr;
    Prepare();
    ImageKey key{texture.number, part.x, part.y, part.width, part.height, part.mipLevel};
    if (auto found = state.images.find(key); found != state.images.end()) return &Show(found->second);
    auto slot = Allocate(width, height);
    FillImage(slot, texture.CopyRegion(part));
    return &Show(state.images.emplace(key, slot).first->second);
}

unsigned GlTexture() {
    Prepare();
    return state.texture;
}

std::uint64_t Evictions() { return state.evictions; }

void NextFrame() {
    ++state.frame;
    // Growing takes a while, which a loading image hides.
    if (isStageCovered && state.texture && state.layers.size() < usualLayers) MakeLayers(usualLayers);
}

}  // namespace rt::atlas
