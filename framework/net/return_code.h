// Server return codes. The common codes apply to all commands; features define their own.
#pragma once
#include <string>
#include "runtime/base/enumeration.h"

namespace Norvane {

ENUM(EReturnCodeCommon, NETWORK_ERROR = 0, RETURN_SUCCESS = 200, BAD_REQUEST = 400, TOKEN_EXPIRED = 401,
     INTERNAL_SERVER_ERROR = 500, SERVER_MAINTAIN = 503, SERVER_ONLINE_LIMIT = 512, PARAMETER_ERROR = 1001, TIME_ERROR = 1002,
     DATA_NOT_FOUND = 1003, AUTH_SESSION_FAILED = 1004, NOT_CORRECT = 1005, WRONG_PARAMETER_NUM = 1006, REPEAT_OPERATION = 1007,
     EXCEL_ERROR = 1008, VERSION_INCONSISTENT = 1009, VERSION_CORRECT = 1010, FORBIDDEN_WORD_DETECTED = 1011,
     DEADLINE_ERROR = 1021, IP_BLOCK = 1024, LOGIN_FAIL = 1102, DUPLICATE_FAILED = 1103, REPEAT_BIND = 1105,
     NAME_LENGTH_ERROR = 1109, USER_EXIST_ERROR = 1111, NAME_IS_EMPTY = 1112, ACCOUNT_INVALID = 1113)

// A return code of any enumeration. Equal numbers from different enumerations compare unequal.
class ReturnCode {
public:
    ReturnCode() = default;  // unset
    template <rt::Enumerated E> ReturnCode(E code) : members(&rt::EnumerationOf<E>), number(int(code)) {}
    int Number() const { return number; }
    std::string Text() const {  // the name, or the number if it is unnamed
        auto* entry = members ? members().Find(number) : nullptr;
        return entry ? std::string(entry->name) : std::to_string(number);
    }
    friend bool operator==(const ReturnCode&, const ReturnCode&) = default;

private:
    const rt::Enumeration& (*members)() = nullptr;
    int number = 0;
};

}  // namespace Norvane
