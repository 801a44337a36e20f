/*
 * Guesses what a text holds from the words of its name, trying prose first, then names and titles,
 * then the table of rows, and falling back on the caption with a long name.
 */
#include "runtime/standin/screen/values.h"

#include "runtime/standin/screen/item.h"

namespace rt::sketch {
namespace {

// The first row with a word of the name holds. An empty start shows what the text is for.
struct Row {
    std::string_view words;
    const char *first, *longest;
};
// The order decides where a name fits several rows: with both "level" and "count" it gets "Lv.1",
// because the level row comes before the count row.
constexpr Row rows[] = {
    {"free", "", "무료"},
    {"time countdown deadline reset offtime", "00:00:00", "00:00:00"},
    {"level lv", "Lv.1", "Lv.100"},
    {"price cost", "0", "48,250"},
    {"progress member quota ticket times", "0 / 0", "10 / 10"},
    {"discount", "0%", "-30%"},
    {"rank ranking", "-", "12,500"},
    {"power cp score lowest", "0", "1,048,250"},
    {"point count amount win value plus star number total", "0", "12,480"},
    {"id", "-", "A7-20410"},
    {"limit status state", "-", "5회 남음"},
    {"version", "1.0", "1.0.5.123-17.42"},
};
constexpr const char* longestName = "은빛 방패단의 기사";
constexpr const char* longestProse = "제한 시간 안에 모든 적을 쓰러뜨리고, 아군을 한 명도 잃지 않고 승리하세요.";

}  // namespace

Value ValueOf(const Part& text) {
    Words words = text.meaning.empty() ? text.words : text.meaning;
    // A lone "title" stays, or no word would be left for the caption.
    if (words.size() > 1) Drop(words, "title");
    std::string caption = Caption(words);
    if (IsProse(text)) return {caption, longestProse};
    if (text.Named("name title")) return {caption, longestName};
    for (auto& row : rows)
        if (text.Named(row.words)) return {row.first, row.longest};
    return {caption, longestName};
}

}  // namespace rt::sketch
