// Loads and decodes music before it is wanted, so that it starts without a delay. Without an audio device it does nothing.
#pragma once
#include <string>

namespace rt {

void PrepareMusic(const std::string& address);

}  // namespace rt
