// How commands and their replies travel: JSON, compressed, encrypted if there is a key, in Base64.
#pragma once
#include <string>
#include <string_view>
#include "framework/net/session_key.h"

namespace Norvane {

std::string EncodeCommand(std::string_view json, const SessionKey* key);
// Throws if the encryption cannot be undone. What was never compressed stays as it is, and without a key the text is not in
// Base64 either.
std::string DecodeOutput(std::string_view text, const SessionKey* key);

}  // namespace Norvane
