// A record's reflection table with base classes and numbered columns flattened. Serializers and copying iterate over it.
#pragma once
#include "runtime/base/type.h"

namespace rt {

struct Column {
    std::string key, writeKey;
    const Type* type;
    std::size_t offset;
    unsigned char flags;
};
struct FieldTable {
    static constexpr std::size_t maxColumns = 1024;
    std::vector<Column> columns;
    std::vector<std::uint16_t> hashIndex;  // case-insensitive hash index into columns
    struct Step {
        std::size_t offset, size;
        const Type* type;
    };
    std::vector<Step> copies;      // adjacent trivially copyable fields are merged
    std::vector<Step> references;  // the fields that may contain a Ref
    static const FieldTable& Of(const Type& record);
    const Column* Find(std::string_view key, bool& exact) const;
};

// Integer access for any width. A uint64 above INT64_MAX loads as negative. StoreInteger returns false if out of range.
std::int64_t LoadInteger(const Type& type, const void* from);
bool StoreInteger(const Type& type, void* to, std::int64_t number);

// Copies all FIELDS, including those of base classes. References keep their targets.
void CopyFields(const Type& record, void* to, const void* from);
// Visits every Ref in a record's fields, recursively.
void EachReference(const Type& record, void* in, void* context, void (*visit)(void* context, AnyRef& reference));

}  // namespace rt
