#include "game/player/records/progress/quest_stars.h"

#include "runtime/base/type.h"

namespace game {

constinit const rt::Type QuestStars::rtType = [] {
    auto type = rt::BasicType<QuestStars>(rt::Kind::List, rt::TypeOf<bool>());
    type.clear = [](void* stars) { *static_cast<QuestStars*>(stars) = {}; };
    type.add = [](void* stars, const rt::Key&) -> void* { return &static_cast<QuestStars*>(stars)->Add(); };
    type.each = rt::VisitAll<QuestStars>;
    return type;
}();

}  // namespace game
