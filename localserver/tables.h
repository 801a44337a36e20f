// The design tables and lookups as untyped JSON, under their file and column names. Each is read once.
#pragma once
#include "localserver/json.h"

namespace localserver {

const Json::Map& Rows(const std::string& table);            // by id, in file order
const Json& Row(const std::string& table, const Json& id);  // null if there is no such row
double Parameter(const std::string& id);                    // throws if the Parameter table has no such row
std::int64_t IntParameter(const std::string& id);           // rounded toward zero
const Json& Lookup(const std::string& name);                // "mall", "generalData" ... of content/served/lookups
std::string Message(const Json& id);                        // in the served language

// The name of a numbered column: Numbered("item_id_", 3) is "item_id_3", and "item_id_03" with two digits.
std::string Numbered(std::string_view prefix, std::int64_t number, int digits = 1);

// The Character table also holds the rates and prices of each quality and star. Null if no row has them.
const Json& GradeRow(std::int64_t color, std::int64_t star);

bool IsWeapon(const Json& itemRow);
std::int64_t FirstWeaponLevel(const Json& itemRow);  // of its rarity
std::int64_t LastWeaponLevel(const Json& itemRow);
bool IsHero(const Json& unitRow);

}  // namespace localserver
