// The game's hooks for text controls: message lookup by id, and font size and color presets.
#pragma once
#include <span>
#include <stdexcept>
#include "framework/ui/controls/text/value_attributes.h"
#include "runtime/base/format.h"

namespace Norvane {

class GlyphcraftManager {
public:
    using TextHandler = std::string (*)(const std::string& messageIndex, std::span<const FormatArg> args);
    static void InitTextInitializeFunc(TextHandler func) { textHandler = func; }
    static bool IsInit() { return textHandler; }
    // Returns an empty string until a text function is installed.
    static std::string GetMessageText(const std::string& messageIndex, std::span<const FormatArg> args = {}) {
        return textHandler ? textHandler(messageIndex, args) : std::string();
    }

    // Throws unless every FontSize has an IntegerAttribute and every TextColor a TextColorAttribute.
    template <Enumerated FontSize, Enumerated TextColor> static void InitTextTypes() {
        fontSizeMap.Install<FontSize>();
        textColorMap.Install<TextColor>();
    }
    // These throw for a key that is not a member of the installed enumerations.
    static void UpdateFontSize(EnumKey key, Label& label);
    static void UpdateTextColor(EnumKey key, Label& label);

private:
    template <class A> struct Presets {
        const std::type_info* type;
        const A* (*find)(long long member);

        template <class E> void Install() {
            for (E member : EnumUtils::AllValues<E>())
                if (!EnumUtils::Attribute<A>(member))
                    throw std::logic_error("no preset for " + std::string(EnumerationOf<E>().name) + "." +
                                           std::string(NameOf(member)));
            type = &typeid(E);
            find = [](long long member) { return EnumUtils::Attribute<A>(E(member)); };
        }
        const A& Get(EnumKey key) const {
            if (type && *type == *key.type)
                if (auto* preset = find(key.value)) return *preset;
            throw std::out_of_range("no preset for member " + std::to_string(key.value) + " of this enumeration");
        }
    };

    static inline TextHandler textHandler = nullptr;
    static inline Presets<IntegerAttribute> fontSizeMap{};
    static inline Presets<TextColorAttribute> textColorMap{};
};

}  // namespace Norvane
