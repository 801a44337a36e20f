/*
 * Defines the runtime type of the int pair, constant-initialized so that it is ready before
 * dynamic initializers run.
 */
#include "framework/net/key_value_pair_json.h"

#include "runtime/base/type.h"

namespace Norvane {

template <> constinit const rt::Type KeyValuePairJson<int, int>::rtType =
    rt::RecordType<KeyValuePairJson<int, int>>("KeyValuePairJson");

}  // namespace Norvane
