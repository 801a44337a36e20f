/*
 * Stores the outcome of a command in its response and formats it for error messages. Succeeded()
 * in the header reads the same return code.
 */
#include "game/server/responses/d_base.h"

#include "game/player/records/progress/career_quest_records.h"
#include "game/server/records/return_code_custom.h"
#include "runtime/base/format.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(DBase)

void DBase::SetReturnInfo(int code, const std::string& msg) {
    // The common codes are tried first, so a number found in both enumerations counts as common,
    // and all others become custom codes.
    if (EnumerationOf<EReturnCodeCommon>().Find(code)) returnCode = EReturnCodeCommon(code);
    else returnCode = EReturnCodeCustom(code);
    returnMsg = msg;
}

// Changes only the code. An earlier returnMsg stays, and no data fields are filled.
void DBase::GenerateFakeResponse() { returnCode = EReturnCodeCommon::RETURN_SUCCESS; }

std::string DBase::ErrorMsg() const {
    return Format("Mode:{0},ReturnCode:{1},ReturnMsg:{2}", Mode(), returnCode.Text(), returnMsg);
}

}  // namespace game
