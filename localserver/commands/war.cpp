// The world war.
#include "localserver/rules.h"

namespace localserver::war {
namespace {

// No camp has fought a boss yet, and the war is in its first period.
void GetWarDetail(Transaction& t) { t.response = {{"bossMap", Json::Map()}, {"timeNum", 1}}; }

const Rule rules[] = {{Cmd::GetWarDetail, &GetWarDetail}};

}  // namespace
}  // namespace localserver::war
