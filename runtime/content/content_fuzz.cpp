// Damaged records, bundle indexes and label files must end in a log line, never in a crash.
#include "runtime/base/json.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/content/bundles.h"
#include "runtime/content/dependencies.h"
#include "runtime/content/record.h"
#include "runtime/content/template.h"
#include "runtime/content/test_content.h"
#include "runtime/loop/main_loop.h"

namespace rt {
namespace {

struct FuzzRecord {
    std::string name;
    int number = 0;
    Color color;
    std::vector<Shared<Record<FuzzRecord>>> others;
    Shared<TextAsset> text;
    OrderedMap<std::string, std::vector<float>> named;
    FIELDS(name, number, color, others, text, named)
};
REGISTER(FuzzRecord)

// Bytes that are invalid in JSON expand to relevant keys, which the fuzzer would otherwise take days to find.
std::string Spell(const unsigned char* data, std::size_t size) {
    static constexpr std::string_view keys[] = {"name", "number",  "color", "others", "text",   "named",  "labels",
                                                "size", "bundles", "file",  "holds",  "sha256", "preload"};
    std::string text;
    for (auto byte : std::span(data, size)) {
        if (byte == 0xFF) text.append(64, 'a');  // a digest
        else if (byte >= 0x80 && byte < 0x80 + std::size(keys)) text.append("\"").append(keys[byte - 0x80]).append("\":");
        else text += char(byte);
    }
    return text;
}

}  // namespace
}  // namespace rt

extern "C" int LLVMFuzzerTestOneInput(const unsigned char* data, std::size_t size) {
    using namespace rt;
    if (size == 0) return 0;
    LogWatch quiet;
    auto text = Spell(data + 1, size - 1);
    if (*data % 2) {
        SetDataFolder("build/fuzz/data");
        SetTestContent({{"a.json", text}, {"b.txt", ""}});
        GetContent<Record<FuzzRecord>>("a");
        std::vector<ContentDependency> dependencies;
        ListDependencies(text, FuzzRecord::rtType, dependencies);
    } else {
        // The bundle index, then the content's label file.
        SetDataFolder("build/fuzz/data");
        WriteFile(DataFolder() + "/bundles/index.json", text);
        SetTestContent({{"a.txt", ""}, {"b/c.txt", ""}, {"labels.json", text}});
        ContentExists("a");
        Bundles::MissingBytes({"preload"});
    }
    ClearAll();
    return 0;
}
