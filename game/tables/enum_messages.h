// Formats the message whose id is attached to an enumerator.
#pragma once
#include "framework/core/utils/enum_utils.h"
#include "framework/ui/controls/text/value_attributes.h"
#include "game/shell/game.h"

namespace game {

template <Enumerated E, class... T> std::string MessageOf(E member, const T&... args) {
    auto* id = EnumUtils::Attribute<StringAttribute>(member);
    return Game::GetMessage(id ? id->Value : "", args...);
}

}  // namespace game
