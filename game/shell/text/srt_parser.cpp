#include "game/shell/text/srt_parser.h"

#include "framework/net/web_request_utils.h"
#include "runtime/base/format.h"
#include "runtime/base/log.h"

#include <algorithm>
#include <charconv>
#include <optional>
#include "runtime/base/strings.h"

namespace game {

const SubtitleBlock SubtitleBlock::Blank;

namespace {

std::vector<std::string_view> Lines(std::string_view text) {
    std::vector<std::string_view> lines;
    while (!text.empty()) {
        auto end = std::min(text.find_first_of("\r\n"), text.size());
        lines.push_back(text.substr(0, end));
        text.remove_prefix(std::min(end + (text.substr(end).starts_with("\r\n") ? 2 : 1), text.size()));
    }
    return lines;
}

template <class T> std::optional<T> Number(std::string_view text) {
    T value{};
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (error != std::errc() || end != text.data() + text.size()) return {};
    return value;
}

// "00:01:02.500"
std::optional<double> Time(std::string_view text) {
    text = Trimmed(text);
    double seconds = 0;
    for (int part = 0; part < 3; ++part) {
        auto end = part < 2 ? text.find(':') : text.size();
        if (end == text.npos) return {};
        auto number = Number<double>(text.substr(0, end));
        if (!number || *number < 0) return {};
        seconds = seconds * 60 + *number;
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    return seconds;
}

bool ReadTimes(std::string line, SubtitleBlock& block) {
    std::ranges::replace(line, ',', '.');
    auto arrow = line.find("-->");
    if (arrow == line.npos) return false;
    auto from = Time(std::string_view(line).substr(0, arrow)), to = Time(std::string_view(line).substr(arrow + 3));
    if (!from || !to) return false;
    block.From = *from;
    block.To = *to;
    block.Length = *to - *from;
    return true;
}

}  // namespace

SRTParser::SRTParser(std::optional<std::string_view> text) {
    if (text) SetData(*text);
    else LogWarning("Subtitle file is null");
}

SRTParser::SRTParser(const std::string& filePath, Action<> onComplete) {
    LogInfo("Load SubTitle: " + filePath);
    auto take = [this, onComplete](const std::optional<std::string>& text) {
        if (text) SetData(*text);
        onComplete();
    };
    StartRoutine(this, "subtitles", IfRunning::Replace, StopWhen::Destroyed,
                 WebRequestUtils::GetStreamingAssetText(filePath, {this, take}));
}

void SRTParser::SetData(std::string_view text) {
    subtitles = Load(text);
    index = 0;
    valid = true;
}

std::vector<SubtitleBlock> SRTParser::Load(std::string_view text) {
    std::vector<SubtitleBlock> blocks;
    SubtitleBlock block;
    enum { Index, Times, Text } next = Index;
    auto lines = Lines(text);
    for (std::size_t i = 0; i < lines.size(); ++i) {
        auto line = lines[i];
        if (next == Index) {
            auto number = Number<int>(Trimmed(line));
            if (!number) {
                LogWarning("[Parse Fail] Index: " + std::string(line));
                continue;
            }
            block = {.Index = *number};
            next = Times;
        } else if (next == Times) {
            if (ReadTimes(std::string(line), block)) next = Text;
        } else {
            if (!line.empty()) block.Text.append(block.Text.empty() ? "" : "\r\n").append(line);
            if (!line.empty() && i + 1 < lines.size()) continue;
            blocks.push_back(std::exchange(block, {}));
            next = Index;
        }
    }
    return blocks;
}

const SubtitleBlock* SRTParser::GetForTime(double time) {
    if (time < subtitles.at(index).From) {
        if (index == 0) return &SubtitleBlock::Blank;
        index = 0;
        LogWarning(Format("time input({0}) is not in sequence", time));
    }
    while (index + 1 < subtitles.size() && subtitles[index + 1].From <= time) ++index;
    if (time <= subtitles[index].To) return &subtitles[index];
    if (index + 1 < subtitles.size()) return &SubtitleBlock::Blank;
    index = 0;
    return nullptr;
}

}  // namespace game
