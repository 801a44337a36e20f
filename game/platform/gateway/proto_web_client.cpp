#include "game/platform/gateway/proto_web_client.h"

#include "framework/core/time/date_time_utils.h"
#include "runtime/base/format.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/frame/clock.h"

namespace game::gateway {

REGISTER(ProtocolReq)
REGISTER(ProtocolRes)

namespace {

int LevelOf(ProtocolId id) {
    switch (id) {
        case ProtocolId::MaintenanceCheck:
        case ProtocolId::Error:
        case ProtocolId::Handshake: return 0;
        case ProtocolId::Auth: return 1;
        default: return 2;
    }
}

// 100 ns ticks since the year 1, shifted left to hold a sequence number.
std::int64_t MakeUniqueTicks() {
    static std::uint8_t sequence = 0;
    constexpr std::int64_t untilUnix = 62'135'596'800'000;
    auto ticks = std::uint64_t(DateTimeUtils::Now().milliseconds + untilUnix) * 10'000;
    return std::int64_t((ticks << 8 | sequence++) & ~0ull >> 1);
}

}  // namespace

std::string Response::ToString() const { return Format("ProtocolID : {0} Result : {1}", id, result); }

void ProtoWebClient::Queue(ProtocolId id, std::string message) {
    readyQueue.push_back({id, LevelOf(id), {suid, MakeUniqueTicks(), 0, {std::move(message)}}, {}});
}

void ProtoWebClient::OnAuthenticated(std::int64_t toSuid, std::uint32_t toHash) {
    suid = toSuid;
    hash = toHash;
    auto key = xxtea1.Key();
    for (auto& word : key) word ^= hash;
    xxtea2.SetKey(key);
}

std::string ProtoWebClient::Frame(const ReqAndRes& exchange) const {
    int level = exchange.Encrypted;
    std::string frame(1, char(level));
    frame.append(reinterpret_cast<const char*>(&hash), sizeof hash);
    auto payload = Pack(exchange.Req);
    return frame + (level ? CipherOf(level).Encrypt(payload) : payload);
}

std::optional<Response> ProtoWebClient::Read(std::string_view body) const {
    int level = static_cast<unsigned char>(body.at(0));
    return DunmereResolver::Deserialize(level ? CipherOf(level).Decrypt(body.substr(1)) : std::string(body.substr(1)));
}

std::optional<Response> DunmereResolver::Deserialize(std::string_view payload) {
    auto choice = UnpackUnion(payload, "global::DunmereCommon.ProtocolRes");
    if (choice.message.empty()) return {};
    ProtocolRes common;
    Unpack(choice.message, common);
    return Response{ProtocolId(choice.key), common.Result, std::move(choice.message)};
}

void ProtoWebClient::Process() {
    if (attempt && !finished && attempt->Done()) Receive();
    if (attempt && Clock::Real() - startTime > TimeOut) Retry();
    if (!attempt && !readyQueue.empty()) Send();
}

void ProtoWebClient::Send() {
    finished = false;
    startTime = Clock::Real();
    attempt.emplace(HttpRequest{.url = url,
                                .method = "POST",
                                .headers = {{"Content-Type", "application/octet-stream"}},
                                .body = Frame(readyQueue.front()),
                                .timeout = 2 * TimeOut,
                                .plain = true});
}

// An unparsable plain response may be a transport fault and is retried. An encrypted one arrived intact, so a retry would
// not help.
void ProtoWebClient::Receive() {
    finished = true;
    auto reply = attempt->Response();
    if (reply.status != 200 || reply.body.empty()) {
        LogWarning("gateway: " + std::to_string(reply.status) + reply.error);
        return;
    }
    std::optional<Response> response;
    try {
        response = Read(reply.body);
    } catch (const std::exception& e) {
        LogWarning(std::string("gateway: ") + e.what());
        if (reply.body[0] == 0) return;
    }
    attempt.reset();
    auto exchange = std::move(readyQueue.front());
    readyQueue.pop_front();
    if (!response) return;
    exchange.Res = std::move(*response);
    try {
        Processing(exchange);
    } catch (const std::exception& e) { LogError(std::string("gateway: ") + e.what()); }
}

void ProtoWebClient::Retry() {
    attempt.reset();
    if (readyQueue.front().IncreaseRetry() > retryMax) readyQueue.clear();
}

}  // namespace game::gateway
