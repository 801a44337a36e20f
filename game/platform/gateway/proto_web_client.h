// A client for one gateway URL. Requests are sent one at a time as binary frames. A request that times out is retried; after
// the last retry it is dropped with the rest of the queue.
#pragma once
#include <deque>
#include <optional>
#include "game/platform/gateway/frame_cipher.h"
#include "game/platform/gateway/gateway_messages.h"
#include "runtime/base/action.h"
#include "runtime/base/msgpack.h"
#include "runtime/net/http.h"

namespace game::gateway {

struct Response {
    ProtocolId id{};
    gateway::Result result{};
    std::string message;

    template <class T> T As() const {  // throws if it is another message
        if (id != T::Id) throw DataError("unexpected gateway response: " + std::to_string(int(id)));
        T value;
        Unpack(message, value);
        return value;
    }
    std::string ToString() const;
};

// A request and, once received, its response.
struct ReqAndRes {
    ProtocolId id{};    // of the request
    int Encrypted = 0;  // its encryption level: 0 plain, 1 handshake key, 2 session key
    ProtocolReq Req;
    Response Res;

    int IncreaseRetry() { return ++Req.Retry; }
};

// Encodes the messages of the protocol. On the wire, a message's id comes first and determines its type.
struct DunmereResolver {
    template <class T> static std::string Serialize(const T& message) { return PackUnion(int(T::Id), Pack(message)); }
    static std::optional<Response> Deserialize(std::string_view payload);
};

class ProtoWebClient : public Entity {
public:
    static constexpr double TimeOut = 20;  // real seconds

    explicit ProtoWebClient(std::string url, int retryMax = 5) : url(std::move(url)), retryMax(retryMax) {}

    template <class T> void Request(const T& message) { Queue(T::Id, DunmereResolver::Serialize(message)); }
    void Process();  // once a frame
    Action<const ReqAndRes&> Processing;

    // The handshake sets the first key; authentication derives the second.
    void SetHandshakeKey(const XxteaKey& key) { xxtea1.SetKey(key); }
    void OnAuthenticated(std::int64_t suid, std::uint32_t hash);

private:
    void Queue(ProtocolId id, std::string message);
    std::string Frame(const ReqAndRes& exchange) const;
    std::optional<Response> Read(std::string_view body) const;
    const XXTea& CipherOf(int level) const { return level == 1 ? xxtea1 : xxtea2; }
    void Send();
    void Receive();
    void Retry();

    const std::string url;
    const int retryMax;
    std::deque<ReqAndRes> readyQueue;  // the front is in flight while "attempt" is set
    std::optional<HttpExchange> attempt;
    bool finished = false;  // the attempt returned nothing usable and waits for its timeout
    double startTime = 0;
    std::int64_t suid = 0;
    std::uint32_t hash = 0;
    XXTea xxtea1, xxtea2;
};

}  // namespace game::gateway
