// Messages of the publisher's gateway. Each is serialized as an array in the order of its FIELDS, with the message's Id as the
// first element.
#pragma once
#include "game/platform/gateway/gateway_enums.h"
#include "runtime/base/fields.h"
#include "runtime/base/values.h"

namespace game::gateway {

using Text = Maybe<std::string>;
using Version = std::vector<std::uint16_t>;

// The envelope of every request.
struct ProtocolReq {
    std::int64_t Suid = 0;   // the player's id at the gateway, 0 before it is known
    std::int64_t Ticks = 0;  // unique per request
    std::uint8_t Retry = 0;
    RawMsgpack Protocol;
    FIELDS(Suid, Ticks, Retry, Protocol)
};

// The first two fields of every response.
struct ProtocolRes {
    gateway::ProtocolId ProtocolId{};
    gateway::Result Result{};
    FIELDS(ProtocolId, Result)
};

// Sent in place of the expected response to any request.
struct ErrorRes : ProtocolRes {
    static constexpr auto Id = gateway::ProtocolId::Error;
};

struct MaintenanceCheckReq {
    static constexpr auto Id = ProtocolId::MaintenanceCheck;
    gateway::ProtocolId ProtocolId = Id;
    Text ServerName, Language;
    FIELDS(ProtocolId, ServerName, Language)
};
struct MaintenanceCheckRes : ProtocolRes {
    static constexpr auto Id = gateway::ProtocolId::MaintenanceCheck;
    bool IsMaintenance = false;
    Time StartTime, EndTime;
    Text ServerUrl, PatchUrl, Message;
    FIELDS(BASE(ProtocolRes), IsMaintenance, StartTime, EndTime, ServerUrl, PatchUrl, Message)
};

struct HandshakeReq {
    static constexpr auto Id = ProtocolId::Handshake;
    gateway::ProtocolId ProtocolId = Id;
    Version ProtocolVersion, ClientVersion;
    Text Language;
    gateway::MarketType MarketType{};
    FIELDS(ProtocolId, ProtocolVersion, ClientVersion, Language, MarketType)
};
struct HandshakeRes : ProtocolRes {
    static constexpr auto Id = gateway::ProtocolId::Handshake;
    bool ProtocolVersionOK = false;
    Maybe<Version> ProtocolVersion;
    bool ClientVersionOK = false;
    Maybe<Version> ClientVersion;
    std::uint32_t Key1 = 0, Key2 = 0, Key3 = 0, Key4 = 0;  // the key for all later messages
    Text ContentsForUpdate;
    FIELDS(BASE(ProtocolRes), ProtocolVersionOK, ProtocolVersion, ClientVersionOK, ClientVersion, Key1, Key2, Key3, Key4,
           ContentsForUpdate)
};

struct AuthReq {
    static constexpr auto Id = ProtocolId::Auth;
    gateway::ProtocolId ProtocolId = Id;
    gateway::AccountType AccountType{};
    Text AccountId, Nickname;
    std::int64_t Suid = 0;
    int GameServerId = 0;
    MarketType Market{};
    OsType Os{};
    Text ClientVersion, DeviceInfo;
    int Nation = 0;
    FIELDS(ProtocolId, AccountType, AccountId, Nickname, Suid, GameServerId, Market, Os, ClientVersion, DeviceInfo, Nation)
};
struct AuthRes : ProtocolRes {
    static constexpr auto Id = gateway::ProtocolId::Auth;
    std::int64_t Suid = 0;
    std::uint32_t Hash = 0;
    gateway::AccountType AccountType{};
    FIELDS(BASE(ProtocolRes), Suid, Hash, AccountType)
};

struct AliveReq {
    static constexpr auto Id = ProtocolId::Alive;
    gateway::ProtocolId ProtocolId = Id;
    Text Language;
    FIELDS(ProtocolId, Language)
};
// Unused interface (docs/architecture.md)
struct AliveRes : ProtocolRes {
    static constexpr auto Id = gateway::ProtocolId::Alive;
};

struct PurchasedProduct {
    UnusedField unused;
    Text PackageName, OrderId, ProductId;
    MarketType Market{};
    int GameServerId = 0, Nation = 0;
    double Price = 0;
    Time PurchaseDate;
    FIELDS(unused, PackageName, OrderId, ProductId, Market, GameServerId, Nation, Price, PurchaseDate)
};
struct ConsumeMarketReceiptReq {
    static constexpr auto Id = ProtocolId::ConsumeMarketReceipt;
    gateway::ProtocolId ProtocolId = Id;
    std::vector<PurchasedProduct> Products;
    FIELDS(ProtocolId, Products)
};
struct ConsumeMarketReceiptRes : ProtocolRes {
    static constexpr auto Id = gateway::ProtocolId::ConsumeMarketReceipt;
};

}  // namespace game::gateway
