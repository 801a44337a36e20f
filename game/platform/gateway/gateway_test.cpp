// The client against a peer that reads its frames with the keys it has given, as the real gateway does.
#include <gtest/gtest.h>

#include <mutex>

#include "game/platform/gateway/client_process.h"
#include "localserver/local_server.h"
#include "runtime/base/log.h"
#include "runtime/frame/clock.h"
#include "runtime/frame/frame.h"

namespace game::gateway {
namespace {

using localserver::Reply;
using localserver::Request;

constexpr XxteaKey key = {1, 0x90000000, 3, 4};
constexpr std::uint32_t hash = 0xABCD;
XxteaKey SessionKey() { return {key[0] ^ hash, key[1] ^ hash, key[2] ^ hash, key[3] ^ hash}; }

template <class T> std::string Body(ProtocolId id, T answer, int level = 0) {
    answer.ProtocolId = id;
    auto message = PackChoice(int(id), Pack(answer));
    return char(level) + (level ? Encrypt(message, level == 1 ? key : SessionKey()) : message);
}

class GatewayTest : public testing::Test, public Entity {
protected:
    GatewayTest() {
        Clock::SetStepped(true);
        MaintenanceCheckRes open;
        open.ServerUrl = server.Address() + "Common";
        server.Answer("/Gate", Reply{.body = Body(ProtocolId::MaintenanceCheck, open)});
        server.Answer("/Common", [this](const Request& request) { return Reply{.body = Answer(request.body)}; });
    }
    ~GatewayTest() override { ClearAll(); }

    // On the server's thread.
    std::string Answer(const std::string& frame) {
        int level = frame[0];
        auto payload = level ? Decrypt(frame.substr(5), level == 1 ? key : SessionKey()) : frame.substr(5);
        ProtocolReq envelope;
        Unpack(payload, envelope);
        auto [id, message] = UnpackChoice(envelope.Protocol.bytes, "request");
        std::lock_guard lock(mutex);
        heard += std::to_string(id) + (envelope.Suid ? "+ " : " ");
        switch (ProtocolId(id)) {
            case ProtocolId::Handshake: {
                HandshakeRes shake;
                shake.ProtocolVersionOK = shake.ClientVersionOK = true;
                std::tie(shake.Key1, shake.Key2, shake.Key3, shake.Key4) = std::tie(key[0], key[1], key[2], key[3]);
                return Body(ProtocolId::Handshake, shake);
            }
            case ProtocolId::Auth: {
                AuthRes account;
                account.Suid = 7;
                account.Hash = hash;
                return Body(ProtocolId::Auth, account, 1);
            }
            case ProtocolId::ConsumeMarketReceipt: {
                ConsumeMarketReceiptReq receipt;
                Unpack(message, receipt);
                heard += *receipt.Products.at(0).OrderId + " ";
                return Body(ProtocolId::Error, ProtocolRes{{}, Result::UserBlocked}, 2);
            }
            default: return Body(ProtocolId(id), ProtocolRes(), 2);
        }
    }
    void Start() { client.Initialize("Emberwatch", server.Address() + "Gate", "1.1.0.0", Tell("init"), Tell("message")); }
    ClientProcess::Callback Tell(std::string what) {
        return {this, [=, this](Result result, const std::string&) { told += what + " " + std::string(NameOf(result)) + "; "; }};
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
    std::string Told() { return std::exchange(told, {}); }
    std::string Heard() {
        std::lock_guard lock(mutex);
        return std::exchange(heard, {});
    }

    localserver::LocalServer server;
    ClientProcess client;
    std::mutex mutex;
    std::string heard, told;
    LogWatch log;
};

TEST_F(GatewayTest, ShakesHandsSignsInAndStaysInTouch) {
    SendReceipt("lost");  // there is no gateway yet
    Start();
    Run(0.5);
    EXPECT_EQ(Told(), "init OK; ");
    client.SendAuth({.AccountId = std::string("me")});
    Run(0.5);
    EXPECT_EQ(Told(), "message OK; ");
    SendReceipt("order1");
    Run(0.5);
    EXPECT_EQ(Told(), "message UserBlocked; ");
    EXPECT_EQ(Heard(), "101 102 401+ order1 ");
    Run(59.5);
    EXPECT_EQ(Heard(), "201+ ");
}

TEST_F(GatewayTest, GivesUpWhatIsNeverAnsweredWithAllBehindIt) {
    Start();
    Run(0.5);
    for (int i = 0; i < 6; ++i) server.Next("/Common", {.fault = Reply::HangUp});
    client.SendAuth({});
    SendReceipt("behind");
    Run(99);
    client.SendAuth({});
    Run(30);
    EXPECT_EQ(Heard(), "101 ") << "the seventh request was sent, though six attempts have failed";
    client.SendAuth({});
    Run(0.5);
    EXPECT_EQ(Heard(), "102 ");
}

TEST_F(GatewayTest, ClosedOrRefusingGatewaysEndTheStart) {
    MaintenanceCheckRes closed;
    closed.IsMaintenance = true;
    server.Next("/Gate", {.body = Body(ProtocolId::MaintenanceCheck, closed)});
    Start();
    Run(0.5);
    EXPECT_EQ(Told(), "");
    server.Next("/Gate", {.body = Body(ProtocolId::Error, ProtocolRes{{}, Result::MaintenanceNow})});
    Start();
    Run(0.5);
    EXPECT_EQ(Told(), "init MaintenanceNow; ");
    server.Next("/Gate", {.body = "damage"});
    Start();
    Run(0.5);
    EXPECT_EQ(Told() + Heard(), "");
}

TEST(FrameCipher, KeepsTheLengthAndRefusesWhatDoesNotFit) {
    for (auto [plain, bytes] : {std::pair{0, 4}, {1, 8}, {4, 8}, {5, 12}}) {
        auto cipher = Encrypt(std::string(std::size_t(plain), 'x'), key);
        EXPECT_EQ(cipher.size(), std::size_t(bytes));
        EXPECT_EQ(Decrypt(cipher, key), std::string(std::size_t(plain), 'x'));
        EXPECT_EQ(Decrypt(cipher, SessionKey()), "");
    }
}

}  // namespace
}  // namespace game::gateway
