#pragma once
#include <string>

namespace tour {

// The template of the workshop: JSON, as a file would hold it.
std::string WorkshopTemplate();

}  // namespace tour
