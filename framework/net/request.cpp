/*
 * Serializes a command as JSON with its mode first and its parameters nested as raw JSON, not as a
 * quoted string.
 */
#include "framework/net/request.h"

#include "runtime/base/json.h"
#include "runtime/base/type.h"

namespace Norvane {

CommandParams Request::ToPack() const {
    CommandParams pack;
    pack[MODE].text = std::to_string(mode);
    pack[PARAMS].text = rt::ToJson(parameters);
    return pack;
}

std::string Request::ToString() const { return rt::ToJson(ToPack()); }

}  // namespace Norvane
