/*
 * Keeps a process-wide list of functions that name generated addresses, looked up by kind and
 * label, while HasLabel asks the catalog instead.
 */
#include "runtime/content/placeholder_labels.h"

#include "runtime/content/read_task.h"

namespace rt {
namespace {

struct PlaceholderLabel {
    const ContentKind* kind;
    std::string_view label;
    std::vector<std::string> (*addresses)();
};

// A local static, so that registrations from other files' static initializers find it constructed.
std::vector<PlaceholderLabel>& PlaceholderLabels() {
    static std::vector<PlaceholderLabel> all;
    return all;
}

}  // namespace

// The label is stored as a view, so its text must live as long as the program.
bool AddPlaceholderLabel(const ContentKind& kind, const char* label, std::vector<std::string> (*addresses)()) {
    PlaceholderLabels().push_back({&kind, label, addresses});
    return true;
}

std::vector<std::string> PlaceholdersLabelled(const ContentKind& kind, std::string_view label) {
    std::vector<std::string> found;
    for (auto& entry : PlaceholderLabels())
        if (entry.kind == &kind && entry.label == label) std::ranges::move(entry.addresses(), std::back_inserter(found));
    return found;
}

bool HasLabel(std::string_view address, std::string_view label) { return content::GetCatalog().HasLabel(address, label); }

}  // namespace rt
