/*
 * Registers the login records and counts an account as bound by a single linked id, or by email
 * and password together.
 */
#include "framework/net/auth_user.h"

#include "runtime/base/type.h"

namespace Norvane {

REGISTER(AuthUserBindInfo)
REGISTER(RoleBase)
REGISTER(RoleData)
REGISTER(AuthUserCheck)
REGISTER(AuthUserInfo)

bool AuthUserBindInfo::IsUserBinded() const {
    bool linked = !(fb_id + google_id + apple_id + twitter_id + thirdparty_id).empty();
    return linked || (!email.empty() && !password.empty());
}

}  // namespace Norvane
