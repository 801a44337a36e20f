// Wire encoding of commands and responses: JSON, compressed, encrypted if there is a key, then Base64.
#pragma once
#include <string>
#include <string_view>
#include "framework/net/session_key.h"

namespace Norvane {

std::string EncodeCommand(std::string_view json, const SessionKey* key);
// Throws if decryption fails. Uncompressed data is returned as is. Without a key the input is not Base64-decoded.
std::string DecodeOutput(std::string_view text, const SessionKey* key);

}  // namespace Norvane
