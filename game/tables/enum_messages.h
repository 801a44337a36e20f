// The text whose id a member of an enumeration carries.
#pragma once
#include "framework/core/utils/enum_utils.h"
#include "framework/ui/controls/text/value_attributes.h"
#include "game/shell/game.h"

namespace game {

template <Enumerated E> std::string MessageOf(E member) {
    auto* id = EnumUtils::Attribute<StringAttribute>(member);
    return Game::GetMessage(id ? id->Value : "");
}

}  // namespace game
