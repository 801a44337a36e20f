#include "runtime/base/format.h"

#include <algorithm>
#include <charconv>
#include <cmath>

namespace rt {
namespace {

constexpr auto npos = std::string_view::npos;

// A number in decimal: 0.DIGITS * 10^point, without leading or trailing zeros.
struct Digits {
    std::string all;
    int point = 0;
    bool negative = false;

    void Trim() {
        auto zeros = std::min(all.find_first_not_of('0'), all.size());
        all.erase(0, zeros);
        point -= int(zeros);
        all.erase(all.find_last_not_of('0') + 1);
        if (all.empty()) point = 0;
    }
    void Round(int places) {
        int keep = point + places;
        if (keep >= int(all.size())) return;
        bool up = keep >= 0 && all[std::size_t(keep)] >= '5';
        all.resize(std::size_t(std::max(keep, 0)));
        if (up) {
            auto i = all.size();
            while (i > 0 && all[i - 1] == '9') all[--i] = '0';
            if (i > 0) {
                ++all[i - 1];
            } else {
                all.insert(0, "1");
                ++point;
            }
        }
        Trim();
    }
    // The digit with the weight 10^power.
    char At(int power) const {
        int i = point - 1 - power;
        return i >= 0 && i < int(all.size()) ? all[std::size_t(i)] : '0';
    }
    int Whole() const { return std::max(point, 0); }                       // digits before the point
    int Fraction() const { return std::max(int(all.size()) - point, 0); }  // digits after the point
};

Digits Read(std::string_view plain) {
    Digits d;
    d.negative = plain.starts_with('-');
    if (d.negative) plain.remove_prefix(1);
    auto dot = std::min(plain.find('.'), plain.size());
    d.all = plain.substr(0, dot);
    if (dot < plain.size()) d.all += plain.substr(dot + 1);
    d.point = int(dot);
    d.Trim();
    return d;
}

Digits Read(double value, int digits) {
    char text[64];
    auto end = std::to_chars(text, text + sizeof text, value, std::chars_format::scientific, digits - 1).ptr;
    auto* exponent = std::find(text, end, 'e');
    Digits d = Read({text, std::size_t(exponent - text)});
    int power = 0;
    std::from_chars(exponent + (exponent[1] == '+' ? 2 : 1), end, power);
    if (!d.all.empty()) d.point += power;
    return d;
}

void Put(std::string& to, const Digits& d, int least, int places, bool groups) {
    for (int power = std::max(d.Whole(), least); power-- > 0;) {
        to += d.At(power);
        if (groups && power && power % 3 == 0) to += ',';
    }
    if (places > 0) to += '.';
    for (int i = 1; i <= places; ++i) to += d.At(-i);
}

void WriteStandard(std::string& to, Digits d, char kind, int count) {
    int places = kind == 'D' ? 0 : count < 0 ? 2 : count;
    if (kind == 'P' && !d.all.empty()) d.point += 2;
    d.Round(places);
    if (d.negative && !d.all.empty()) to += '-';
    Put(to, d, kind == 'D' ? std::max(count, 1) : 1, places, kind != 'D' && kind != 'F');
    if (kind == 'P') to += '%';
}

// Tokenizes a pattern. Quoted and escaped characters are returned as literal text.
struct Pattern {
    std::string_view rest;
    char sign = 0;  // 0 for literal text
    std::string_view text;

    bool Next() {
        if (rest.empty()) return false;
        sign = rest[0];
        text = rest.substr(0, 1);
        std::size_t taken = 1;
        if (sign == '\\' && rest.size() > 1) {
            text = rest.substr(1, 1);
            taken = 2;
        } else if (sign == '\'' || sign == '"') {
            auto end = std::min(rest.find(sign, 1), rest.size());
            text = rest.substr(1, end - 1);
            taken = std::min(end + 1, rest.size());
        } else {
            rest.remove_prefix(1);
            return true;
        }
        sign = 0;
        rest.remove_prefix(taken);
        return true;
    }
};

// The digit counts and options of one section of a number pattern.
struct Shape {
    int whole = 0, least = 0, places = 0, leastPlaces = 0, percent = 0;
    bool groups = false;

    explicit Shape(std::string_view part) {
        bool fraction = false;
        for (Pattern p{part}; p.Next();) {
            if (p.sign == '.') fraction = true;
            if (p.sign == '%') ++percent;
            if (p.sign == ',' && whole && !fraction) groups = true;
            if (p.sign != '0' && p.sign != '#') continue;
            if (fraction) {
                ++places;
                if (p.sign == '0') leastPlaces = places;
            } else {
                ++whole;
                if (p.sign == '0' || least) ++least;
            }
        }
    }
    Digits Fit(Digits d) const {
        if (!d.all.empty()) d.point += 2 * percent;
        d.Round(places);
        return d;
    }
};

std::vector<std::string_view> Parts(std::string_view pattern) {
    std::vector<std::string_view> parts;
    const char* begin = pattern.data();
    Pattern p{pattern};
    while (p.Next())
        if (p.sign == ';') {
            parts.emplace_back(begin, p.text.data());
            begin = p.text.data() + 1;
        }
    parts.emplace_back(begin, pattern.data() + pattern.size());
    return parts;
}

void WriteCustom(std::string& to, const Digits& value, std::string_view pattern) {
    auto parts = Parts(pattern);
    auto part = parts[0];
    Digits d = Shape(part).Fit(value);
    bool hasNegativeSection = value.negative && parts.size() > 1 && !parts[1].empty();
    if (hasNegativeSection) {
        Digits negative = Shape(parts[1]).Fit(value);
        hasNegativeSection = !negative.all.empty();
        if (hasNegativeSection) {
            d = negative;
            part = parts[1];
        }
    }
    if (d.all.empty() && parts.size() > 2 && !parts[2].empty()) part = parts[2];
    Shape shape(part);
    if (d.negative && !hasNegativeSection && !d.all.empty()) to += '-';

    int power = shape.whole, places = std::max(d.Fraction(), shape.leastPlaces), place = 0;
    bool fraction = false;
    auto digit = [&](int at) {
        to += d.At(at);
        if (shape.groups && at && at % 3 == 0) to += ',';
    };
    for (Pattern p{part}; p.Next();) {
        if (p.sign == '0' || p.sign == '#') {
            if (fraction) {
                if (++place <= places) to += d.At(-place);
                continue;
            }
            if (power == shape.whole)  // the first placeholder takes all higher digits
                for (int at = d.Whole(); at > power; --at) digit(at - 1);
            --power;
            if (power < std::max(d.Whole(), shape.least)) digit(power);
        } else if (p.sign == '.' && !fraction) {
            fraction = true;
            if (places > 0) to += '.';
        } else if (p.sign != ',') {
            to += p.text;
        }
    }
}

void WriteNumber(std::string& to, const Digits& d, std::string_view format) {
    char kind = format.empty() ? 0 : char(format[0] & ~32);
    bool letter = kind >= 'A' && kind <= 'Z';
    bool counted = format.size() > 1 && format.find_first_not_of("0123456789", 1) == npos;
    if (!letter || (format.size() > 1 && !counted)) {
        WriteCustom(to, d, format);
        return;
    }
    if (std::string_view("DFNP").find(kind) == npos || format.size() > 3)
        throw FormatError("no such number format: " + std::string(format));
    int count = -1;
    std::from_chars(format.data() + 1, format.data() + format.size(), count);
    WriteStandard(to, d, kind, count);
}

// Pads each value to the number of repeated letters.
void WriteTime(std::string& to, std::string_view format, TimeSpan time, const DateTime* date) {
    for (Pattern p{format}; p.Next();) {
        int value = -1;
        switch (p.sign) {
            case 'y': value = date ? date->Year() : -1; break;
            case 'M': value = date ? date->Month() : -1; break;
            case 'd': value = date ? date->Day() : time.DaysPart(); break;
            case 'H': value = time.HoursPart(); break;
            case 'h': value = date ? (time.HoursPart() + 11) % 12 + 1 : time.HoursPart(); break;
            case 'm': value = time.MinutesPart(); break;
            case 's': value = time.SecondsPart(); break;
        }
        if (value < 0) {
            to += p.text;
            continue;
        }
        auto same = std::min(p.rest.find_first_not_of(p.sign), p.rest.size());
        p.rest.remove_prefix(same);
        if (p.sign == 'y' && same == 1) value %= 100;
        auto digits = std::to_string(value);
        to.append(std::max(same + 1, digits.size()) - digits.size(), '0') += digits;
    }
}

}  // namespace

void FormatArg::Write(std::string& to, std::string_view format) const {
    if (kind == Text || (!text.empty() && format.empty())) {
        to += text;
        return;
    }
    if (kind == Span) {
        TimeSpan span{std::int64_t(whole)};
        if (format.empty() && span < TimeSpan()) to += '-';
        if (span < TimeSpan()) span = TimeSpan() - span;
        WriteTime(to, !format.empty() ? format : span.DaysPart() ? "d.hh:mm:ss" : "hh:mm:ss", span, nullptr);
        return;
    }
    if (kind == Date) {
        DateTime date{std::int64_t(whole)};
        WriteTime(to, format.empty() ? "MM/dd/yyyy HH:mm:ss" : format, date.TimeOfDay(), &date);
        return;
    }
    Digits d;
    if (kind == Exact) {
        d = Read(text);
    } else if (kind == Signed || kind == Unsigned) {
        d = Read(kind == Signed ? std::to_string(std::int64_t(whole)) : std::to_string(whole));
    } else if (!std::isfinite(real)) {
        to += std::isnan(real) ? "NaN" : real < 0 ? "-Infinity" : "Infinity";
        return;
    } else {
        d = Read(real, kind == Float ? 7 : 15);
    }
    if (!format.empty()) {
        WriteNumber(to, d, format);
        return;
    }
    if (d.negative && !d.all.empty()) to += '-';
    Put(to, d, 1, d.Fraction(), false);
}

std::string ToText(const FormatArg& value, std::string_view format) {
    std::string text;
    value.Write(text, format);
    return text;
}

std::string Format(std::string_view pattern, std::span<const FormatArg> values) {
    auto fail = [&](const char* why) { throw FormatError(std::string(why) + " in \"" + std::string(pattern) + '"'); };
    std::string text;
    for (auto rest = pattern; !rest.empty();) {
        auto brace = std::min(rest.find_first_of("{}"), rest.size());
        text += rest.substr(0, brace);
        rest.remove_prefix(brace);
        if (rest.empty()) break;
        if (rest.size() > 1 && rest[1] == rest[0]) {
            text += rest[0];
            rest.remove_prefix(2);
            continue;
        }
        auto end = rest.find('}');
        std::size_t index = 0;
        auto [stop, error] = std::from_chars(rest.data() + 1, rest.data() + rest.size(), index);
        if (rest[0] == '}' || end == npos || error != std::errc() || (*stop != ':' && *stop != '}')) fail("a stray brace");
        if (index >= values.size()) fail("a placeholder without a value");
        auto format = std::size_t(stop - rest.data());
        values[index].Write(text, *stop == ':' ? rest.substr(format + 1, end - format - 1) : std::string_view());
        rest.remove_prefix(end + 1);
    }
    return text;
}

}  // namespace rt
