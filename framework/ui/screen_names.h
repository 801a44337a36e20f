// Maps the asset names of screens to their classes. Game code knows the class when it fetches a screen; scripts open screens
// by name alone, and a screen without a template is then generated from its class.
#pragma once
#include <string>
#include "framework/forward.h"
#include "runtime/base/type.h"

namespace Norvane {

struct ScreenName {
    std::string assetName;
    const Type* screenClass;
};
bool AddScreen(const Type& screenClass, std::initializer_list<const char*> assetNames);
const std::vector<ScreenName>& AllScreens();

// Looks up by asset name or class name, including classes that only use REGISTER. Any other existing template is treated as a
// plain UICanvasBase. screenClass is null if there is no match.
ScreenName FindScreen(const std::string& name);

}  // namespace Norvane

// Use instead of REGISTER:  REGISTER_SCREEN(UIFriend, UIFriend::AssetName)
#define REGISTER_SCREEN(Class, ...) \
    REGISTER(Class)                 \
    [[maybe_unused]] static const bool RT_JOIN(rtScreen, __COUNTER__) = ::Norvane::AddScreen(Class::rtType, {__VA_ARGS__});
