// The subtitles of a film, from a file in the SubRip form: for each stretch of time, the lines that are shown.
#pragma once
#include "game/common.h"
#include "runtime/base/action.h"

namespace game {

struct SubtitleBlock {
    int Index = 0;
    double From = 0, To = 0, Length = 0;  // seconds
    std::string Text;

    static const SubtitleBlock Blank;  // while nobody speaks
};

class SRTParser : public Entity {
public:
    explicit SRTParser(std::string_view text) { SetData(text); }
    // A file that comes with the program. It is read in a later frame; the callback comes even if there is none.
    SRTParser(const std::string& filePath, Action<> onComplete);

    bool IsValid() const { return valid; }
    void SetData(std::string_view text);
    void ResetIndex() { index = 0; }
    static std::vector<SubtitleBlock> Load(std::string_view text);
    // Asked for ever later times; an earlier one begins anew. None once the last line is over. There must be some block.
    const SubtitleBlock* GetForTime(double time);
    bool HasBlocks() const { return !subtitles.empty(); }

private:
    std::vector<SubtitleBlock> subtitles;
    std::size_t index = 0;
    bool valid = false;
};

}  // namespace game
