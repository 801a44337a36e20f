/*
 * Fills a record's fields from JSON, resolving the content it names through ContentLinks, and
 * defines the kind for plain text files.
 */
#include "runtime/content/record.h"

#include "runtime/base/json.h"
#include "runtime/base/type.h"

namespace rt {
namespace {

struct ContentLinks final : JsonLinks {
    void Link(const Type& type, void* field, std::string_view name, const std::string& where) override {
        if (type.kind != Kind::Content) throw DataError(where + ": a record has no objects to refer to");
        // An empty name clears the field. Otherwise the content is fetched during parsing, so a
        // record that names another reads it before its own reading ends.
        type.content->assign(field, name.empty() ? nullptr : GetContent(*type.content, std::string(name)));
    }
};

}  // namespace

void ReadRecord(const ContentFile& file, const Type& type, void* to) {
    ContentLinks links;
    // The address is passed along so that errors can name the file, as in "third: title: ...".
    ReadJson(file.Read(), file.address, type, to, &links);
}

constinit const ContentKind TextAsset::rtContent =
    KindOf<TextAsset>("text", ".txt .json .csv .bytes", [](const ContentFile& file) -> Shared<Content> {
        auto asset = MakeShared<TextAsset>();
        asset->text = file.Read();
        return asset;
    });

}  // namespace rt
