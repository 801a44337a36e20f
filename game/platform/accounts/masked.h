// Third-party ids and signatures are credentials, so a log only shows whether one is set.
#pragma once
#include <string>

namespace game {

inline std::string Masked(std::string_view secret) { return secret.empty() ? "" : "***"; }

}  // namespace game
