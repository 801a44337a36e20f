// Parses SubRip subtitles and finds the block for a playback time.
#pragma once
#include <optional>
#include "game/common.h"
#include "runtime/base/action.h"

namespace game {

struct SubtitleBlock {
    int Index = 0;
    double From = 0, To = 0, Length = 0;  // seconds
    std::string Text;

    static const SubtitleBlock Blank;  // returned between blocks
};

class SRTParser : public Entity {
public:
    explicit SRTParser(std::optional<std::string_view> text);  // without a text it stays invalid
    // Loads a streaming file in a later frame. The callback runs even if the file is missing.
    SRTParser(const std::string& filePath, Action<> onComplete);

    bool IsValid() const { return valid; }
    void SetData(std::string_view text);
    static std::vector<SubtitleBlock> Load(std::string_view text);
    // Expects increasing times; an earlier time restarts the search. Null after the last block. Requires HasBlocks().
    const SubtitleBlock* GetForTime(double time);
    bool HasBlocks() const { return !subtitles.empty(); }

private:
    std::vector<SubtitleBlock> subtitles;
    std::size_t index = 0;
    bool valid = false;

public:
    // Unused interface (docs/architecture.md)
    void ResetIndex() { index = 0; }
};

}  // namespace game
