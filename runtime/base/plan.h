// What the readers, writers and copiers really walk: a record with its base classes and numbered columns laid flat.
#pragma once
#include "runtime/base/type.h"

namespace rt {

struct Column {
    std::string key, writeKey;
    const Type* type;
    std::size_t offset;
    unsigned char flags;
};
struct Plan {
    static constexpr std::size_t mostColumns = 1024;
    std::vector<Column> columns;
    std::vector<std::uint16_t> places;  // by hash of the key without letter case
    struct Step {
        std::size_t offset, size;
        const Type* type;
    };
    std::vector<Step> copies;      // neighbours of plain bytes count as one
    std::vector<Step> references;  // all that may refer to other parts of a tree
    static const Plan& Of(const Type& record);
    const Column* Find(std::string_view key, bool& exact) const;
};

// Whole numbers of every size; a very large one without a sign comes as a negative one. False if it does not fit.
std::int64_t LoadWhole(const Type& type, const void* from);
bool StoreWhole(const Type& type, void* to, std::int64_t number);

// Everything that FIELDS lists, base classes included. References still point to where they pointed.
void CopyFields(const Type& record, void* to, const void* from);
// Calls for each Ref in the fields of a record, however deep.
void EachReference(const Type& record, void* in, void* context, void (*visit)(void* context, AnyRef& reference));

}  // namespace rt
