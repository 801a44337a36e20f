// Files of the program's own. They are written beside their place and then renamed: nobody ever reads half a file.
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace rt {

// Where the program keeps what it wants to find again, and what came with it and is only read.
// Without a setting the first lies where the desktop wants it, the second is "streaming" beside the program's content.
const std::string& DataFolder();
const std::string& StreamingFolder();
void SetDataFolder(std::string folder);
void SetStreamingFolder(std::string folder);

std::optional<std::string> ReadFile(const std::string& path);  // none if it cannot be read
enum class Care { Plain, Secret };  // a secret file is its owner's alone, and on the disk when the call returns
// Makes the folders that are missing. Throws if it cannot be written; then the old file is still there.
void WriteFile(const std::string& path, std::string_view bytes, Care care = Care::Plain);
std::vector<std::string> ListFiles(const std::string& folder);  // names of what lies directly in it, in order
bool DeleteTree(const std::string& path);                       // whether nothing is left of it

// Names from tables, replies and addresses become one segment of a path: made clean, or refused if they are not.
std::string CleanSegment(std::string_view name);
bool IsSegment(std::string_view name);

}  // namespace rt
