/*
 * Keeps one list of screen names and classes, filled by AddScreen and searched by FindScreen
 * before it falls back to registered classes and existing content.
 */
#include "framework/ui/screen_names.h"

#include "framework/ui/ui_canvas_base.h"
#include "runtime/content/content.h"

namespace Norvane {
namespace {

std::vector<ScreenName>& All() {
    // Created on first use, because registrations run as static initialisers of other source
    // files, in no fixed order.
    static std::vector<ScreenName> all;
    return all;
}

}  // namespace

bool AddScreen(const Type& screenClass, std::initializer_list<const char*> assetNames) {
    for (auto* name : assetNames) All().push_back({name, &screenClass});
    return true;
}

const std::vector<ScreenName>& AllScreens() { return All(); }

ScreenName FindScreen(const std::string& name) {
    for (auto& screen : All())
        if (screen.assetName == name || screen.screenClass->name == name) return screen;
    if (auto* type = FindClass(name); type && type->Is(UICanvasBase::rtType)) return {name, type};
    return {name, ContentExists(name) ? &UICanvasBase::rtType : nullptr};
}

}  // namespace Norvane
