#include "app/samples/data.h"

namespace samples {

std::string NameOf(int i) {
    static constexpr const char* names[] = {"별빛 기사 아린", "Ironwood", "붉은 늑대", "Selene",
                                            "은빛 방패단",    "Morrow",   "새벽의 창", "Thornhart"};
    return names[std::size_t(i) % std::size(names)];
}

std::string Grouped(long number) {
    auto digits = std::to_string(number);
    for (int i = int(digits.size()) - 3; i > 0; i -= 3) digits.insert(std::size_t(i), 1, ',');
    return digits;
}

}  // namespace samples
