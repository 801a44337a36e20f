// The text-input service: asks the player for a line of text, as a phone's on-screen keyboard does.
//
//   auto entry = OpenTextEntry(deck->name);
//   co_await Until([=] { return entry->status != TextEntry::Open; });
#pragma once
#include <string>
#include "runtime/base/shared.h"

namespace rt {

struct TextEntry {
    enum Status { Open, Done, Cancelled } status = Open;
    std::string text;
};

// Shows the layout "text_entry" in the main scene. The entry is cancelled if that scene ends.
Shared<const TextEntry> OpenTextEntry(std::string text);
bool IsTextEntryOpen();

}  // namespace rt
