// Logs and drops records without a table row, so that they cannot block the login.
#pragma once
#include "game/common.h"
#include "runtime/base/format.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"

namespace game {

template <class Record, class Table>
void DropUnknown(std::vector<Shared<Record>>& records, int Record::* row, const Table& table) {
    std::erase_if(records, [&](auto& record) {
        int id = record ? (*record).*row : 0;
        if (record && table.Find(id)) return false;
        LogError(Format("a {0} without a table row is dropped: {1}", Record::rtType.name, id));
        return true;
    });
}

}  // namespace game
