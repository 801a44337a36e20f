// Registry of the check functions that light prompt nodes. The prompt map refers to them by class and function name. Register
// them in the source file of their class:
//
//  PROMPT_CHECKS(UIWorld, CheckHasQuest, CheckVipBoss)      // static bool CheckHasQuest(PromptNode& node);
#pragma once
#include <initializer_list>
#include <span>
#include <string_view>
#include "framework/forward.h"
#include "runtime/base/fields.h"

namespace Norvane {

struct PromptCheck {
    const char* name;
    bool (*call)(PromptNode& node);

    static bool Add(const char* ofClass, std::initializer_list<PromptCheck> checks);
    static std::span<const PromptCheck> Of(std::string_view ofClass);  // empty if there is no such class
    static const PromptCheck* Find(std::span<const PromptCheck> checks, std::string_view name);
};

}  // namespace Norvane

#define PROMPT_CHECKS(Class, ...)                                                               \
    [[maybe_unused]] static const bool RT_JOIN(promptChecks, __COUNTER__) = [] {                \
        using C = Class;                                                                        \
        return ::Norvane::PromptCheck::Add(#Class, {RT_EACH(PROMPT_CHECK_ENTRY, __VA_ARGS__)}); \
    }();
#define PROMPT_CHECK_ENTRY(f) {#f, &C::f},
