/*
 * Hands out eight fixed names in turn, so index 8 gives the first one again.
 */
#include "app/samples/data.h"

namespace samples {

std::string NameOf(int i) {
    static constexpr const char* names[] = {"별빛 기사 아린", "Ironwood", "붉은 늑대", "Selene",
                                            "은빛 방패단",    "Morrow",   "새벽의 창", "Thornhart"};
    return names[std::size_t(i) % std::size(names)];
}

}  // namespace samples
