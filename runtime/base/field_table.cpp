#include "runtime/base/field_table.h"

#include <atomic>
#include <cstring>
#include <mutex>
#include <stdexcept>
#include <unordered_map>

namespace rt {
namespace {

char Lower(char c) { return c >= 'A' && c <= 'Z' ? char(c + 32) : c; }

bool SameLetters(std::string_view a, std::string_view b) {
    if (a.size() != b.size()) return false;
    for (std::size_t i = 0; i < a.size(); ++i)
        if (Lower(a[i]) != Lower(b[i])) return false;
    return true;
}

// Case-insensitive, eight characters at a time. Setting bit 5 also merges some non-letters, which is harmless.
std::uint64_t HashLetters(std::string_view text) {
    std::uint64_t h = text.size();
    while (!text.empty()) {
        std::uint64_t w = 0;
        std::size_t n = std::min<std::size_t>(8, text.size());
        std::memcpy(&w, text.data(), n);
        h = (h ^ (w | 0x2020202020202020u)) * 0x9E3779B97F4A7C15u;
        h ^= h >> 32;
        text.remove_prefix(n);
    }
    return h;
}

std::string Numbered(std::string key, int number) {
    auto first = key.find('#'), last = key.find_first_not_of('#', first);
    if (first == key.npos) return key;
    auto digits = std::to_string(number);
    std::size_t width = (last == key.npos ? key.size() : last) - first;
    if (digits.size() < width) digits.insert(0, width - digits.size(), '0');
    return key.replace(first, width, digits);
}

// `pattern` is the key of the enclosing numbered group; its "*" is replaced by the field's own key.
void AddColumns(FieldTable& fieldTable, const Type& record, std::size_t offset, const std::string& pattern) {
    auto placed = [&](const char* key) {
        auto s = pattern;
        return s.replace(s.find('*'), 1, key);
    };
    if (record.description) AddColumns(fieldTable, *record.description->base, offset, pattern);
    for (const Field& f : record.fields) {
        std::size_t at = offset + f.offset;
        if (f.base) {
            AddColumns(fieldTable, *f.type, at + f.base(), pattern);
            continue;
        }
        std::string key = placed(f.key ? f.key : f.name), writeKey = f.writeKey ? placed(f.writeKey) : key;
        if (f.type->kind == Kind::Array && key.find('#') != key.npos) {
            const Type& one = *f.type->element;
            for (std::size_t i = 0; i < f.type->count; ++i) {
                std::string column = Numbered(key, f.from + int(i));
                if (one.kind == Kind::Record) AddColumns(fieldTable, one, at + i * one.size, column);
                else fieldTable.columns.push_back({column, column, &one, at + i * one.size, f.flags});
            }
        } else if (f.type->kind == Kind::Record && key.find('*') != key.npos) {
            AddColumns(fieldTable, *f.type, at, key);
        } else {
            fieldTable.columns.push_back({key, writeKey, f.type, at, f.flags});
        }
    }
}

void FillPlaces(FieldTable& fieldTable, const Type& record) {
    std::size_t size = 4;
    while (size < fieldTable.columns.size() * 2) size *= 2;
    fieldTable.hashIndex.assign(size, 0xffff);
    for (std::size_t i = 0; i < fieldTable.columns.size(); ++i) {
        auto& key = fieldTable.columns[i].key;
        auto at = HashLetters(key) & (size - 1);
        for (; fieldTable.hashIndex[at] != 0xffff; at = (at + 1) & (size - 1))
            if (fieldTable.columns[fieldTable.hashIndex[at]].key == key)
                throw std::logic_error(std::string(record.name) + " reads " + key + " twice");
        fieldTable.hashIndex[at] = std::uint16_t(i);
    }
}

bool MayRefer(const Type& type, int depth = 0) {
    if (type.kind == Kind::Reference || type.kind == Kind::Polymorphic) return true;
    if (type.kind == Kind::Pointer || depth > 8) return false;  // shared records belong to no tree
    if (type.element && MayRefer(*type.element, depth + 1)) return true;
    for (auto& f : type.fields)
        if (MayRefer(*f.type, depth + 1)) return true;
    return false;
}

void FillSteps(FieldTable& fieldTable) {
    for (auto& c : fieldTable.columns) {
        if (MayRefer(*c.type)) fieldTable.references.push_back({c.offset, c.type->size, c.type});
        bool plain = !c.type->copy && c.type->kind != Kind::Record;
        if (plain && !fieldTable.copies.empty()) {
            auto& last = fieldTable.copies.back();
            if (!last.type && last.offset + last.size == c.offset) {
                last.size += c.type->size;
                continue;
            }
        }
        fieldTable.copies.push_back({c.offset, c.type->size, plain ? nullptr : c.type});
    }
}

const FieldTable* MakeFieldTable(const Type& record) {
    auto fieldTable = std::make_unique<FieldTable>();
    AddColumns(*fieldTable, record, 0, "*");
    if (fieldTable->columns.size() > FieldTable::maxColumns)
        throw std::logic_error(std::string(record.name) + " has too many columns");
    FillPlaces(*fieldTable, record);
    FillSteps(*fieldTable);
    return fieldTable.release();
}

void EachReferenceIn(const Type& type, void* value, void* context, void (*visit)(void*, AnyRef&)) {
    struct Walk {
        const Type* element;
        void* context;
        void (*visit)(void*, AnyRef&);
    } walk{type.element, context, visit};
    switch (type.kind) {
        case Kind::Reference: visit(context, *static_cast<AnyRef*>(value)); return;
        case Kind::Record: EachReference(type, value, context, visit); return;
        case Kind::Polymorphic:
            type.each(value, &walk, [](void* w, const Key&, const void* value) {
                auto* walk = static_cast<Walk*>(w);
                auto* named = const_cast<Reflected*>(static_cast<const Reflected*>(value));
                EachReference(named->GetType(), named, walk->context, walk->visit);
            });
            return;
        case Kind::Array:
        case Kind::List:
        case Kind::Map:
        case Kind::Maybe:
            type.each(value, &walk, [](void* w, const Key&, const void* value) {
                auto* walk = static_cast<Walk*>(w);
                EachReferenceIn(*walk->element, const_cast<void*>(value), walk->context, walk->visit);
            });
            return;
        default: return;
    }
}

template <class F> auto WithInteger(const Type& type, F use) {
    bool isSigned = type.kind == Kind::Signed;
    switch (type.size) {
        case 1: return isSigned ? use(std::int8_t()) : use(std::uint8_t());
        case 2: return isSigned ? use(std::int16_t()) : use(std::uint16_t());
        case 4: return isSigned ? use(std::int32_t()) : use(std::uint32_t());
        default: return isSigned ? use(std::int64_t()) : use(std::uint64_t());
    }
}

std::vector<RegisteredType>& RegisteredList() {
    static std::vector<RegisteredType> all;
    return all;
}

std::unordered_map<std::string_view, const Type*>& Classes() {
    static std::unordered_map<std::string_view, const Type*> all;
    return all;
}

}  // namespace

constinit const Type Reflected::rtType{.kind = Kind::Record, .size = sizeof(Reflected), .name = "Named"};

const FieldTable& FieldTable::Of(const Type& record) {
    std::atomic_ref known(record.fieldTable);
    if (auto* fieldTable = known.load(std::memory_order_acquire)) return *fieldTable;
    static std::recursive_mutex fieldTableMutex;
    std::lock_guard lock(fieldTableMutex);
    if (!known.load(std::memory_order_relaxed)) known.store(MakeFieldTable(record), std::memory_order_release);  // never freed
    return *known.load(std::memory_order_relaxed);
}

const Column* FieldTable::Find(std::string_view key, bool& exact) const {
    const Column* similar = nullptr;
    exact = false;
    for (std::size_t mask = hashIndex.size() - 1, at = HashLetters(key) & mask; hashIndex[at] != 0xffff; at = (at + 1) & mask) {
        const Column& c = columns[hashIndex[at]];
        if (c.key == key) {
            exact = true;
            return &c;
        }
        if (!similar && !(c.flags & field::Unread) && SameLetters(c.key, key)) similar = &c;
    }
    return similar;
}

std::int64_t LoadInteger(const Type& type, const void* from) {
    return WithInteger(type, [&]<class T>(T number) {
        std::memcpy(&number, from, sizeof number);
        return static_cast<std::int64_t>(number);
    });
}

bool StoreInteger(const Type& type, void* to, std::int64_t number) {
    return WithInteger(type, [&]<class T>(T fitting) {
        if (!std::in_range<T>(number)) return false;
        fitting = static_cast<T>(number);
        std::memcpy(to, &fitting, sizeof fitting);
        return true;
    });
}

void CopyFields(const Type& record, void* to, const void* from) {
    for (auto& step : FieldTable::Of(record).copies) {
        void* target = static_cast<char*>(to) + step.offset;
        const void* source = static_cast<const char*>(from) + step.offset;
        if (!step.type) std::memcpy(target, source, step.size);
        else if (step.type->copy) step.type->copy(target, source);
        else CopyFields(*step.type, target, source);
    }
}

void EachReference(const Type& record, void* in, void* context, void (*visit)(void*, AnyRef&)) {
    for (auto& step : FieldTable::Of(record).references)
        EachReferenceIn(*step.type, static_cast<char*>(in) + step.offset, context, visit);
}

Reflected* CloneReflected(const Reflected& value) {
    auto& type = value.GetType();
    Reflected* clone = type.description->create();
    CopyFields(type, clone, &value);
    return clone;
}

const std::vector<RegisteredType>& RegisteredTypes() { return RegisteredList(); }

bool AddClass(const Type& type, const std::type_info& info) {
    RegisteredList().push_back({&type, &info});
    if (type.description) Classes().emplace(type.name, &type);
    return true;
}

const Type* FindClass(std::string_view name) {
    // Class names are unique, so content may also qualify them: "Game.Test.IOTest".
    auto found = Classes().find(name.substr(name.rfind('.') + 1));
    return found == Classes().end() ? nullptr : found->second;
}

const Method* FindMethod(const Type& type, std::string_view name) {
    for (auto* t = &type; t->description; t = t->description->base)
        for (auto& method : t->description->methods)
            if (name == method.name) return &method;
    return nullptr;
}

}  // namespace rt
