// Randomness that nobody can guess, for keys and identifiers. Dice and looks have streams of their own.
#pragma once
#include <cstddef>
#include <string>

namespace rt {

std::string RandomBytes(std::size_t count);
std::string RandomId();  // 32 hexadecimal digits

}  // namespace rt
