// Provider sign-in and other gateway messages that this edition does not send.
#pragma once
#include "game/platform/gateway/gateway_messages.h"

namespace game::gateway {

// Unused interface (docs/architecture.md)
struct MaintenanceCheckV2Req {
    static constexpr auto Id = ProtocolId::MaintenanceCheckV2;
    gateway::ProtocolId ProtocolId = Id;
    Text ServerName, Language;
    FIELDS(ProtocolId, ServerName, Language)
};
// Unused interface (docs/architecture.md)
struct MaintenanceCheckV2Res : ProtocolRes {
    static constexpr auto Id = gateway::ProtocolId::MaintenanceCheckV2;
    bool IsMaintenance = false;
    Time StartTime, EndTime;
    Text CommonUrl, GameUrl, PatchUrl, Message;
    FIELDS(BASE(ProtocolRes), IsMaintenance, StartTime, EndTime, CommonUrl, GameUrl, PatchUrl, Message)
};

struct GameCenterSignature {
    UnusedField unused;
    Text PublicKeyUrl, Signature;
    std::int64_t Timestamp = 0;
    Text Salt;
    FIELDS(unused, PublicKeyUrl, Signature, Timestamp, Salt)
};

struct AuthAppleReq {
    static constexpr auto Id = ProtocolId::AuthApple;
    gateway::ProtocolId ProtocolId = Id;
    Text AccountPass;
    LinkOption Link{};
    Text PlayerId, PlayerAlias;
    Shared<GameCenterSignature> Signature;
    Text Name;
    MarketType Market{};
    OsType Os{};
    Text ClientVersion, DeviceInfo, GpKey;
    FIELDS(ProtocolId, AccountPass, Link, PlayerId, PlayerAlias, Signature, Name, Market, Os, ClientVersion, DeviceInfo, GpKey)
};
struct AuthGoogleReq {
    static constexpr auto Id = ProtocolId::AuthGoogle;
    gateway::ProtocolId ProtocolId = Id;
    Text AccountPass;
    LinkOption Link{};
    Text AuthCode, Name;
    MarketType Market{};
    OsType Os{};
    Text ClientVersion, DeviceInfo, GpKey;
    FIELDS(ProtocolId, AccountPass, Link, AuthCode, Name, Market, Os, ClientVersion, DeviceInfo, GpKey)
};
struct AuthFacebookReq {
    static constexpr auto Id = ProtocolId::AuthFacebook;
    gateway::ProtocolId ProtocolId = Id;
    Text AccountPass;
    LinkOption Link{};
    std::int64_t UserId = 0;
    Text AccessToken, Name;
    MarketType Market{};
    OsType Os{};
    Text ClientVersion, DeviceInfo, GpKey;
    FIELDS(ProtocolId, AccountPass, Link, UserId, AccessToken, Name, Market, Os, ClientVersion, DeviceInfo, GpKey)
};
struct AuthSteamReq {
    static constexpr auto Id = ProtocolId::AuthSteam;
    gateway::ProtocolId ProtocolId = Id;
    Text AccountPass;
    LinkOption Link{};
    std::uint64_t SteamId = 0;
    Maybe<std::vector<std::uint8_t>> SessionTicket;
    Text Name;
    MarketType Market{};
    OsType Os{};
    Text ClientVersion, DeviceInfo, GpKey;
    FIELDS(ProtocolId, AccountPass, Link, SteamId, SessionTicket, Name, Market, Os, ClientVersion, DeviceInfo, GpKey)
};
struct AuthAppleIdReq {
    static constexpr auto Id = ProtocolId::AuthAppleId;
    gateway::ProtocolId ProtocolId = Id;
    Text AccountPass;
    LinkOption Link{};
    Text IdentityToken, AuthCode, AppleId, Name, Email;
    MarketType Market{};
    OsType Os{};
    Text ClientVersion, DeviceInfo, GpKey;
    FIELDS(ProtocolId, AccountPass, Link, IdentityToken, AuthCode, AppleId, Name, Email, Market, Os, ClientVersion, DeviceInfo,
           GpKey)
};

// The layout that all provider responses share.
struct ProviderAuthRes : ProtocolRes {
    Text AccountPass;
    std::int64_t Suid = 0;
    std::uint32_t Hash = 0;
    AccountType LocalAccountType{};
    Text LocalAccountId, LocalAccountName;
    Maybe<std::vector<std::uint8_t>> ExtraData;
    std::int64_t BlockedSuid = 0;
    gateway::BlockType BlockType{};
    std::int64_t BlockRemainTime = 0;  // in ten-millionths of a second
    FIELDS(BASE(ProtocolRes), AccountPass, Suid, Hash, LocalAccountType, LocalAccountId, LocalAccountName, ExtraData, BlockedSuid,
           BlockType, BlockRemainTime)
};
struct AuthAppleRes : ProviderAuthRes {
    static constexpr auto Id = gateway::ProtocolId::AuthApple;
};
struct AuthGoogleRes : ProviderAuthRes {
    static constexpr auto Id = gateway::ProtocolId::AuthGoogle;
};
// Unused interface (docs/architecture.md)
struct AuthFacebookRes : ProviderAuthRes {
    static constexpr auto Id = gateway::ProtocolId::AuthFacebook;
};
// Unused interface (docs/architecture.md)
struct AuthSteamRes : ProviderAuthRes {
    static constexpr auto Id = gateway::ProtocolId::AuthSteam;
};
// Unused interface (docs/architecture.md)
struct AuthAppleIdRes : ProviderAuthRes {
    static constexpr auto Id = gateway::ProtocolId::AuthAppleId;
};

// Purchase records of the protocol that no message carries.
struct LineItem {
    int ItemId = 0, Quantity = 0;
    std::int64_t Amount = 0;
    Text Description, Category;
    FIELDS(ItemId, Quantity, Amount, Description, Category)
};

struct PurchasedInfo {
    Text TransactionId, ProductId;
    FIELDS(TransactionId, ProductId)
};

}  // namespace game::gateway
