// A line of words. Options have the form name=value and may be anywhere.
#pragma once
#include <algorithm>
#include <charconv>
#include <stdexcept>
#include <string>
#include <string_view>

namespace rt::sounds {

// Keeps a view, not a copy, so the text must outlive the Line and the words taken from it.
class Line {
public:
    explicit Line(std::string_view text) : rest(text) {}

    // The next word; empty at the end.
    std::string_view Next() {
        // At the end of the text the search gives npos, which the minimum turns into the remaining
        // length, so the word comes out empty.
        rest.remove_prefix(std::min(rest.find_first_not_of(" \n"), rest.size()));
        auto word = rest.substr(0, rest.find_first_of(" \n"));
        rest.remove_prefix(word.size());
        return word;
    }
    double NextNumber() { return ToNumber(Next()); }

    std::string_view Option(std::string_view name, std::string_view otherwise) const {
        // Searches with a copy, so the position of this Line does not move. Words already taken by
        // Next are not seen, and the first match wins.
        for (Line line(rest);;) {
            auto word = line.Next();
            if (word.empty()) return otherwise;
            if (word.size() > name.size() && word.starts_with(name) && word[name.size()] == '=')
                return word.substr(name.size() + 1);
        }
    }
    // An option with nothing after its '=' counts as absent.
    double Option(std::string_view name, double otherwise) const {
        auto text = Option(name, std::string_view());
        return text.empty() ? otherwise : ToNumber(text);
    }

    // The whole word has to be a number, so "1.5x" throws. So does an empty word, which is how
    // NextNumber reports a missing number.
    static double ToNumber(std::string_view word) {
        double value = 0;
        auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), value);
        if (error != std::errc() || end != word.data() + word.size())
            throw std::runtime_error("a number was expected, not \"" + std::string(word) + "\"");
        return value;
    }

private:
    std::string_view rest;
};

}  // namespace rt::sounds
