// Reads glTF 2 models, binary or JSON, into one mesh with its textures and rig.
#pragma once
#include <functional>
#include <optional>
#include "runtime/draw/stage/mesh.h"

namespace rt {

// Returns the contents of a buffer or image file that the model refers to by name.
using SiblingReader = std::function<std::optional<std::string>(const std::string& name)>;

// Converts to left-handed space by mirroring x. Throws DataError with the address and the reason.
MeshPtr ReadGltf(std::string_view file, const std::string& address, const SiblingReader& readSibling = {});

}  // namespace rt
