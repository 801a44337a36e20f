#include "framework/net/request.h"

#include "runtime/base/json.h"
#include "runtime/base/type.h"

namespace Norvane {

std::string Request::ToString() const {
    return "{\"mode\":" + std::to_string(mode) + ",\"params\":" + rt::ToJson(parameters) + "}";
}

}  // namespace Norvane
