// Which class stands behind the asset name of a screen. Those who fetch screens know it; scripts open them by name alone, and
// then a screen without a template is sketched from its class.
#pragma once
#include <string>
#include "runtime/base/type.h"

namespace Norvane {

using namespace rt;

struct ScreenName {
    std::string assetName;
    const Type* screenClass;
};
bool AddScreen(const Type& screenClass, std::initializer_list<const char*> assetNames);

// By an asset name, or by the class. Screens that only REGISTER names are there too; without a class of that name, any template
// will do. No class if there is nothing.
ScreenName FindScreen(const std::string& name);

}  // namespace Norvane

// In place of REGISTER:  REGISTER_SCREEN(UIFriend, UIFriend::AssetName)
#define REGISTER_SCREEN(Class, ...) \
    REGISTER(Class)                 \
    [[maybe_unused]] static const bool RT_JOIN(rtScreen, __COUNTER__) = ::Norvane::AddScreen(Class::rtType, {__VA_ARGS__});
