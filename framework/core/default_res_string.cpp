/*
 * Finds a built-in row by its id, takes its text in the wanted language and formats it with the
 * arguments. The record is fetched and searched from the top on each call, so the first row with
 * the id wins.
 */
#include "framework/core/default_res_string.h"

#include "framework/core/utils/localization_utils.h"
#include "runtime/base/log.h"
#include "runtime/base/ordered_map.h"
#include "runtime/base/strings.h"
#include "runtime/base/type.h"
#include "runtime/content/record.h"

namespace Norvane {

using namespace rt;

namespace {

using StringData = OrderedMap<std::string, std::string>;  // "id", and the text in each language by its country code

struct Strings {
    FIELDS(listStringData)
    std::vector<StringData> listStringData;
};
REGISTER(Strings)

std::string TextOf(const StringData& row, SystemLanguage language) {
    // Unknown stands for the language of the device.
    if (language == SystemLanguage::Unknown) language = ThisDevice().language;
    auto* found = row.Find(LocalizationUtils::GetCountryCode(language));
    std::string text = found ? *found : row.At("en");
    // Runs before the formatting, so a backslash and an n inside an argument stay as they are.
    ReplaceAll(text, "\\n", "\n");
    return text;
}

}  // namespace

std::string DefaultResString::Get(const std::string& id, SystemLanguage language, const std::vector<FormatArg>& args) {
    auto strings = GetBuiltIn<Record<Strings>>("DefaultRes/DefaultResString");
    if (!strings) {
        LogError("找不到DefaultResString資源");  // the text asset is missing
        return id;
    }
    for (auto& row : strings->value.listStringData) {
        auto* key = row.Find("id");
        if (!key || *key != id) continue;
        // TextOf is called inside the try as well, so an exception from it also ends in the log
        // and the id.
        try {
            return Format(TextOf(row, language), std::span<const FormatArg>(args));
        } catch (const std::exception& e) {
            LogError("DefaultResString: " + id + ": " + e.what());
            return id;
        }
    }
    LogError("DefaultResString: 找不到id=" + id);  // no text has this id
    return id;
}

}  // namespace Norvane
