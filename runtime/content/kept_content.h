// For content that is needed again and again, but for moments only.
#pragma once
#include "runtime/content/content.h"

namespace rt {

// Keeps it in memory until files are added or removed: it may have been replaced then.
void KeepContent(Shared<Content> content);

}  // namespace rt
