// Tests the client against a peer that decrypts frames with the keys it issued, as the real gateway does.
#include <atomic>
#include <mutex>

#include "game/platform/gateway/dunmere_sdk.h"
#include "game/platform/gateway/gateway_sign_in_messages.h"
#include "game/test_game.h"
#include "runtime/content/test_content.h"
#include "runtime/crypto/encoding.h"

namespace game::gateway {
namespace {

using localserver::Reply;
using localserver::Request;

constexpr XxteaKey key = {1, 0x90000000, 3, 4};
constexpr std::uint32_t hash = 0xABCD;
XXTea CipherOf(int level) {
    return XXTea(level == 1 ? key : XxteaKey{key[0] ^ hash, key[1] ^ hash, key[2] ^ hash, key[3] ^ hash});
}

template <class T> std::string Body(ProtocolId id, T response, int level = 0) {
    response.ProtocolId = id;
    auto message = PackUnion(int(id), Pack(response));
    return char(level) + (level ? CipherOf(level).Encrypt(message) : message);
}

// Runs on the server's thread.
class Peer {
public:
    static Shared<Peer> On(localserver::LocalServer& server) {
        auto peer = MakeShared<Peer>();
        MaintenanceCheckRes open;
        open.ServerUrl = server.Address() + "Common";
        server.Route("/Gate", Reply{.body = Body(ProtocolId::MaintenanceCheck, open)});
        server.Route("/Common", [peer](const Request& request) { return Reply{.body = peer->Answer(request.body)}; });
        return peer;
    }
    // The ids of the received messages, with "+" if authenticated.
    std::string Received() {
        std::lock_guard lock(mutex);
        return std::exchange(received, {});
    }

private:
    std::string Answer(const std::string& frame) {
        std::lock_guard lock(mutex);
        int level = frame[0];
        if (frame.substr(1, 4) != (known ? std::string("\xCD\xAB\0\0", 4) : std::string(4, '\0'))) received += "wrong hash: ";
        auto payload = level ? CipherOf(level).Decrypt(frame.substr(5)) : frame.substr(5);
        ProtocolReq envelope;
        Unpack(payload, envelope);
        auto [id, message] = UnpackUnion(envelope.Protocol.bytes, "request");
        received += std::to_string(id) + (envelope.Suid ? "+ " : " ");
        switch (ProtocolId(id)) {
            case ProtocolId::Handshake: {
                HandshakeRes shake;
                shake.ProtocolVersionOK = shake.ClientVersionOK = true;
                std::tie(shake.Key1, shake.Key2, shake.Key3, shake.Key4) = std::tie(key[0], key[1], key[2], key[3]);
                return Body(ProtocolId::Handshake, shake);
            }
            case ProtocolId::Auth: {
                known = true;
                AuthRes account;
                account.Suid = 7;
                account.Hash = hash;
                return Body(ProtocolId::Auth, account, 1);
            }
            case ProtocolId::ConsumeMarketReceipt: {
                ConsumeMarketReceiptReq receipt;
                Unpack(message, receipt);
                received += *receipt.Products.at(0).OrderId + " ";
                return Body(ProtocolId::Error, ProtocolRes{{}, Result::UserBlocked}, 2);
            }
            default: return Body(ProtocolId(id), ProtocolRes(), 2);
        }
    }

    std::mutex mutex;
    std::string received;
    bool known = false;
};

class GatewayTest : public testing::Test, public Entity {
protected:
    void Start() { client.Initialize("Emberwatch", server.Address() + "Gate", "1.1.0.0", Record("init"), Record("message")); }
    MessageResult Record(std::string what) {
        return {this,
                [=, this](Result result, const std::string&) { results += what + " " + std::string(NameOf(result)) + "; "; }};
    }
    void Run(double seconds) {
        for (double step = 1.0 / 30; seconds > 0; seconds -= step) {
            StepFrame(step);
            client.Update(step);
        }
    }

    void SendReceipt(const std::string& order) {
        PurchasedProduct product;
        product.OrderId = order;
        client.SendConsumeMarketReceipt(product);
    }
    std::string Results() { return std::exchange(results, {}); }
    std::string Received() { return peer->Received(); }

    localserver::LocalServer server;
    Shared<Peer> peer = Peer::On(server);
    DunmereObject client;
    std::string results;
    LogWatch log;
};

TEST_F(GatewayTest, HandshakesAuthenticatesAndKeepsAlive) {
    SendReceipt("lost");  // there is no gateway yet
    Start();
    Run(0.5);
    EXPECT_EQ(Results(), "init OK; ");
    client.SendAuth({.AccountId = std::string("me")});
    Run(0.5);
    EXPECT_EQ(Results(), "message OK; ");
    SendReceipt("order1");
    Run(0.5);
    EXPECT_EQ(Results(), "message UserBlocked; ");
    EXPECT_EQ(Received(), "101 102 401+ order1 ");
    Run(59.5);
    EXPECT_EQ(Received(), "201+ ");
}

TEST_F(GatewayTest, DropsTheQueueAfterTooManyTimeouts) {
    Start();
    Run(0.5);
    for (int i = 0; i < 6; ++i) server.Next("/Common", {.fault = Reply::HangUp});
    client.SendAuth({});
    SendReceipt("behind");
    Run(99);
    client.SendAuth({});
    Run(30);
    EXPECT_EQ(Received(), "101 ") << "the seventh request was sent, though six attempts have failed";
    client.SendAuth({});
    Run(0.5);
    EXPECT_EQ(Received(), "102 ");
}

TEST_F(GatewayTest, MaintenanceOrRefusalStopsInitialization) {
    MaintenanceCheckRes closed;
    closed.IsMaintenance = true;
    server.Next("/Gate", {.body = Body(ProtocolId::MaintenanceCheck, closed)});
    Start();
    Run(0.5);
    EXPECT_EQ(Results(), "");
    server.Next("/Gate", {.body = Body(ProtocolId::Error, ProtocolRes{{}, Result::MaintenanceNow})});
    Start();
    Run(0.5);
    EXPECT_EQ(Results(), "init MaintenanceNow; ");
    server.Next("/Gate", {.body = "damage"});
    Start();
    Run(0.5);
    EXPECT_EQ(Results() + Received(), "");
}

// Queued reports survive a restart of the game.
TEST_F(GameTest, TheGatewayOutlivesARestart) {
    log.AllowError("StatusCode:404");
    log.ExpectError("UserBlocked");
    auto peer = Peer::On(server.web);
    auto open = MakeShared<std::atomic<bool>>();
    MaintenanceCheckRes gate;
    gate.ServerUrl = server.web.Address() + "Common";
    server.web.Next("/Gate", {.body = Body(ProtocolId::MaintenanceCheck, gate), .when = [open] { return bool(*open); }});
    SetTestContent(
        {{"DefaultRes/Settings/GatewaySettings.json", ToJson(GatewaySettings{server.web.Address() + "Gate", "game"})}});
    auto& gateway = DunmereSDK::instance();
    SetContentFolder("content");
    gateway.SendAuth(AccountType::GoogleId, "outside.id", "Me", 5, 1);
    gateway.SendConsumeMarketReceipt("order1", "gold", 1, 9.5);
    Game::ReStart();
    Until([] { return !Game::IsLoadingScene(); });
    EXPECT_EQ(&DunmereSDK::instance(), &gateway);
    EXPECT_EQ(peer->Received(), "");
    *open = true;
    StepFrames(1);
    EXPECT_EQ(peer->Received(), "101 102 401 order1 ");
    gateway.SendAuth(AccountType::None, "", "Other", 6, 1);
    StepFrames(0.5);
    EXPECT_EQ(peer->Received(), "102+ ");
    EXPECT_FALSE(log.Has("outside.id"));
}

TEST(GatewayMessages, SerializeInTheGatewaysFormat) {
    Text ko = std::string("ko"), a = std::string("a"), none = std::string();
    PurchasedProduct product{{}, a, a, a, MarketType::GooglePlay, 2, 410, 1, {1, 0}};
    AuthAppleReq apple;
    apple.Signature = MakeShared<GameCenterSignature>();
    struct {
        std::string packed;
        const char* hex;
    } cases[] = {
        {Pack(MaintenanceCheckReq{.ServerName = a, .Language = ko}), "9301a161a26b6f"},
        {Pack(HandshakeReq{.ProtocolVersion = {1, 0, 0, 0}, .ClientVersion = {1, 1, 0, 0}, .Language = ko}),
         "956594010000009401010000a26b6f00"},
        {Pack(AuthReq{AuthReq::Id, AccountType::Facebook, a, a, 1, 2, MarketType::GooglePlay, OsType::Android, a, none, 0}),
         "9b6603a161a16101020202a161a000"},
        {Pack(ConsumeMarketReceiptReq{.Products = {product}}),
         "92cd01919199c0a161a161a1610202cd019acb3ff0000000000000d6ff00000001"},
        {Pack(apple), "9c67c000c0c095c0c0c000c0c00000c0c0c0"},
        {Pack(LineItem{1, 2, 3, a, {}}), "95010203a161c0"},
        {Pack(PurchasedInfo{a, ko}), "92a161a26b6f"},
        {Pack(AuthGoogleReq()), "9a68c000c0c00000c0c0c0"},
        {Pack(AuthFacebookReq()), "9b69c00000c0c00000c0c0c0"},
        {Pack(AuthSteamReq()), "9b6ac00000c0c00000c0c0c0"},
        {Pack(AuthAppleIdReq()), "9d6ec000c0c0c0c0c00000c0c0c0"},
    };
    for (auto& c : cases) EXPECT_EQ(ToHex(c.packed), c.hex);
}

TEST(GatewayMessages, AResponseParsesOnlyAsItsOwnKind) {
    AuthGoogleRes sent;
    sent.AccountPass = std::string("pass");
    sent.BlockRemainTime = 100'000'000;
    gateway::Response response{.id = ProtocolId::AuthGoogle, .message = Pack(sent)};
    EXPECT_EQ(ToHex(response.message), "9c0000a470617373000000c0c0c00000ce05f5e100");
    EXPECT_EQ(response.As<AuthGoogleRes>().BlockRemainTime, sent.BlockRemainTime);
    EXPECT_THROW(response.As<AuthAppleRes>(), DataError);
}

TEST(FrameCipher, KeepsTheLengthAndRejectsAWrongKey) {
    auto cipher = CipherOf(1);
    // Reference vectors. The single-word case applies the same formula.
    EXPECT_EQ(ToHex(cipher.Encrypt("hello")), "eda27992294463ac98779bdb");
    EXPECT_EQ(ToHex(cipher.Encrypt("")), "831e3229");
    for (auto [plain, bytes] : {std::pair{0, 4}, {1, 8}, {4, 8}, {5, 12}}) {
        std::string text(std::size_t(plain), 'x');
        auto encrypted = cipher.Encrypt(text);
        EXPECT_EQ(encrypted.size(), std::size_t(bytes));
        EXPECT_EQ(cipher.Decrypt(encrypted), text);
        EXPECT_EQ(CipherOf(2).Decrypt(encrypted), "");
    }
}

}  // namespace
}  // namespace game::gateway
