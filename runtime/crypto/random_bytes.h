// Cryptographically secure random data for keys and identifiers. Gameplay and visuals use their own streams.
#pragma once
#include <cstddef>
#include <string>

namespace rt {

std::string RandomBytes(std::size_t count);
std::string RandomId();  // 32 hexadecimal digits

}  // namespace rt
