// Authored JSON data loaded by address, such as a battle field or a sound list, into any class with FIELDS. A content field
// is written as its address.
//
//  auto field = co_await Load<Record<BattleFieldData>>("battle_field_03");
#pragma once
#include "runtime/base/shared.h"
#include "runtime/content/dependencies.h"

namespace rt {

void ReadRecord(const ContentFile& file, const Type& type, void* to);

template <class T> class Record : public Content {
public:
    static const ContentKind rtContent;
    T value;
};
template <class T> constinit const ContentKind Record<T>::rtContent = KindOf<Record<T>>(
    "record", ".json",
    [](const ContentFile& file) -> Shared<Content> {
        auto record = MakeShared<Record<T>>();
        ReadRecord(file, T::rtType, &record->value);
        return record;
    },
    [](std::string_view text, std::vector<ContentDependency>& to) { ListDependencies(text, T::rtType, to); });

// A copy of a record that ships with the program, such as a settings file. Without the file its fields keep their defaults.
template <class T> T BuiltInOrDefault(const std::string& address) {
    auto record = GetBuiltIn<Record<T>>(address);
    return record ? record->value : T();
}

// The unparsed contents of a file.
class TextAsset : public Content {
public:
    static const ContentKind rtContent;
    std::string text;
};

}  // namespace rt
