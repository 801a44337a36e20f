// The enumerations of the gateway protocol. DunmereData holds those that its callers use too.
#pragma once
#include <cstdint>
#include "game/common.h"
#include "runtime/base/enumeration.h"

namespace game::DunmereData {

// clang-format off
ENUM_OF(std::int8_t, AccountType, All = -1, None, AppleGameCenter, GooglePlay, Facebook, Steam, AppleId, GoogleId, End)
ENUM(BlockType, None, UnauthorizedProgram, MisusingBug, Abusing, InvalidPurchase, BadManner, End)
ENUM(LinkOption, None, Local, Auth, Link)
ENUM(MarketType, None, AppleStore, GooglePlay, Steam, OneStore, GalaxyStore, End)
ENUM(OsType, None, iOS, Android, OSX, Windows, Linux, End)
ENUM(Result, OK, Reserved1 = -1, UnknownError = -2, NotImplemented = -3, ProtocolDeprecated = -4, MaintenanceNow = -5,
     EncryptionLevelError = -10, ProtocolFormatError = -11, DecryptionFailed = -12, DeserializationFailed = -13,
     UnknownProtocol = -14, UserNotExist = -15, AuthenticationExpired = -16, ServerNotFound = -17, Reserved99 = -99,
     AuthenticationFailed = -1000, AuthenticationNeedToLink = -1001, AuthenticationNeedToSelect = -1002,
     AuthenticationNeedToLogout = -1003, AuthenticationNeedToLogoutAndClear = -1004, UserCreationFailed = -1005,
     AuthenticationCrossCheckFailed = -1006, AuthenticationCrossCheckRetry = -1007, UserBlocked = -1010,
     NicknameChangeFailed = -1110, NicknameChangeInsufficientCash = -1111, NicknameNotChanged = -1112,
     NicknameDuplicated = -1113, NicknameNullString = -1114, NicknameEmptyString = -1115, SteamAuthFailed = -1300,
     SteamUnknownResponse = -1301, SteamVacBanned = -1302, SteamPublisherBanned = -1303,
     SteamTransactionOrderIdNotCreated = -1304, SteamTransactionMissingProductId = -1305,
     SteamTransactionWrongOrderId = -1306, SteamAuthInvalidTicket101 = -1307, SteamAuthTicketForOtherApp102 = -1308)
// clang-format on

}  // namespace game::DunmereData

namespace game::gateway {

using namespace DunmereData;

// clang-format off
ENUM(ProtocolId, None, MaintenanceCheck, MaintenanceCheckV2, Error = 99, Handshake = 101, Auth, AuthApple, AuthGoogle,
     AuthFacebook, AuthSteam, CheckAppleLink, CheckGoogleLink, CheckFacebookLink, AuthAppleId, Alive = 201,
     ConsumeMarketReceipt = 401)
// clang-format on

}  // namespace game::gateway
