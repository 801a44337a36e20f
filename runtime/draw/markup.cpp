#include "runtime/draw/markup.h"

#include "runtime/base/strings.h"
#include "runtime/base/utf.h"

#include <charconv>

namespace rt {
namespace {

constexpr float smallest = 1, largest = 1000;

template <class T> bool ReadNumber(std::string_view text, T& to) {
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), to);
    return error == std::errc() && end == text.data() + text.size();
}

class Reader {
public:
    Reader(std::string_view text, const SpanStyle& look) : text(text), left(text), usual(look) {}

    MarkedText Read(bool tags) {
        while (!left.empty()) {
            offset = std::uint32_t(text.size() - left.size());
            if (left[0] == '<' && tags && TakeTag()) continue;
            char32_t character = TakeCharacter(left);
            if (character != '\r') Add(character);
        }
        result.offsets.push_back(std::uint32_t(text.size()));
        return std::move(result);
    }

private:
    void Add(char32_t character, int sprite = -1) {
        SpanStyle look{.size = sizes.empty() ? usual.size : sizes.back(),
                       .bold = usual.bold || bold > 0,
                       .underlined = underlined > 0,
                       .colored = !colors.empty(),
                       .color = colors.empty() ? Color() : colors.back(),
                       .link = links.empty() ? -1 : links.back(),
                       .sprite = sprite};
        if (result.spans.empty() || result.spans.back().look != look) result.spans.push_back({0, look});
        result.characters += character;
        result.offsets.push_back(offset);
        result.spans.back().end = result.characters.size();
    }

    bool TakeTag() {
        auto end = left.find_first_of("<>\n", 1);
        if (end == left.npos || left[end] != '>') return false;
        auto tag = left.substr(1, end - 1);
        if (!(tag.starts_with('/') ? End(tag.substr(1)) : Begin(tag))) return false;
        left.remove_prefix(end + 1);
        return true;
    }

    bool Begin(std::string_view tag) {
        if (tag == "b") return ++bold;
        if (tag == "u") return ++underlined;
        if (tag == "lt") {
            Add('<');
            return true;
        }
        if (tag.starts_with('#')) return BeginColor(tag);
        auto equals = tag.find('=');
        if (equals == tag.npos) return false;
        auto name = tag.substr(0, equals), value = tag.substr(equals + 1);
        if (value.size() > 1 && value.front() == '"' && value.back() == '"') value = value.substr(1, value.size() - 2);
        if (name == "color") return BeginColor(value);
        if (name == "size") return BeginSize(value);
        if (name == "sprite" || name == "sprite index") return AddSprite(value);
        if (name != "link") return false;
        links.push_back(int(result.links.size()));
        result.links.emplace_back(value);
        return true;
    }

    bool End(std::string_view name) {
        auto drop = [](auto& all) {
            if (!all.empty()) all.pop_back();
            return true;
        };
        if (name == "color") return drop(colors);
        if (name == "size") return drop(sizes);
        if (name == "link") return drop(links);
        if (name != "b" && name != "u") return false;
        int& count = name == "b" ? bold : underlined;
        count = std::max(count - 1, 0);
        return true;
    }

    bool BeginColor(std::string_view text) {
        Color color;
        if (!Color::Read(text, color)) return false;
        colors.push_back(color);
        return true;
    }

    // 40, +5, -5 or 80%
    bool BeginSize(std::string_view text) {
        bool part = text.ends_with('%'), more = text.starts_with('+'), less = text.starts_with('-');
        if (part) text.remove_suffix(1);
        if (more) text.remove_prefix(1);
        float number;
        if (!ReadNumber(text, number) || std::isnan(number)) return false;
        sizes.push_back(std::clamp(part           ? usual.size * number / 100
                                   : more || less ? usual.size + number
                                                  : number,
                                   smallest, largest));
        return true;
    }

    bool AddSprite(std::string_view text) {
        int number;
        if (!ReadNumber(text, number) || number < 0) return false;
        Add(spriteCharacter, number);
        return true;
    }

    const std::string_view text;
    std::string_view left;
    std::uint32_t offset = 0;  // of the current character or tag
    const SpanStyle usual;
    std::vector<Color> colors;  // stacks of open tags
    std::vector<float> sizes;
    std::vector<int> links;
    int bold = 0, underlined = 0;
    MarkedText result;
};

}  // namespace

std::string EscapeMarkup(std::string_view text) {
    std::string escaped(text);
    ReplaceAll(escaped, "<", "<lt>");
    return escaped;
}

MarkedText ReadMarkup(std::string_view text, const SpanStyle& look, bool tags) { return Reader(text, look).Read(tags); }

}  // namespace rt
