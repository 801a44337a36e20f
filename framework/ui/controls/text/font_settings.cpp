#include "framework/ui/controls/text/font_settings.h"

#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/content/record.h"

namespace Norvane {

REGISTER(FontSettings)

FontSettings& FontSettings::Instance() {
    static FontSettings settings = [] {
        auto asset = GetBuiltIn<Record<FontSettings>>("DefaultRes/Settings/FontSettings");
        if (!asset) LogError("fontSetting 不存在自動建立暫時資源");  // the asset is missing: a temporary one is created
        return asset ? asset->value : FontSettings();
    }();
    return settings;
}

}  // namespace Norvane
