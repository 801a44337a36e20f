// Damaged templates, records and lists of files must end in a log line, never in a crash.
#include "runtime/base/json.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/content/bundles.h"
#include "runtime/content/needs.h"
#include "runtime/content/test_content.h"
#include "runtime/frame/frame.h"
#include "runtime/object/template.h"

namespace rt {
namespace {

class FuzzPart : public Component {
    COMPONENT(FuzzPart, Component)
    FIELDS(name, number, color, others, next, calls, template_, named)
    METHODS(Call)

public:
    void Call(int) {}
    std::string name;
    int number = 0;
    Color color;
    std::vector<Ref<FuzzPart>> others;
    Ref<Object> next;
    TemplateCalls calls;
    std::shared_ptr<Template> template_;
    OrderedMap<std::string, std::vector<float>> named;
};
REGISTER(FuzzPart)

}  // namespace
}  // namespace rt

extern "C" int LLVMFuzzerTestOneInput(const unsigned char* data, std::size_t size) {
    using namespace rt;
    if (size == 0) return 0;
    LogWatch quiet;
    std::string text(reinterpret_cast<const char*>(data) + 1, size - 1);
    if (*data % 2) {
        if (auto tree = ReadTemplate(text, "fuzz")) Instantiate(*tree).SetActive(false);
        std::vector<ContentNeed> needs;
        ListTemplateNeeds(text, needs);
    } else {
        // As after a check: the index, then the labels beside the content.
        SetDataFolder("build/fuzz/data");
        WriteFile(DataFolder() + "/bundles/index.json", text);
        SetTestContent({{"a.txt", ""}, {"b/c.txt", ""}, {"labels.json", text}});
        ContentExists("a");
        Bundles::MissingBytes({"preload"});
    }
    ClearAll();
    return 0;
}
