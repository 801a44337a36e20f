// One address of the publisher's gateway. Requests go out one at a time, each as a small binary frame; one that is not answered
// is sent again, and if that does not help, it is given up with all that waits behind it.
#pragma once
#include <deque>
#include <optional>
#include "game/platform/gateway/frame_cipher.h"
#include "game/platform/gateway/gateway_messages.h"
#include "runtime/base/action.h"
#include "runtime/base/msgpack.h"
#include "runtime/net/http.h"

namespace game::gateway {

// An answer, and the kind of request that it belongs to.
struct Answer {
    ProtocolId asked{}, id{};
    gateway::Result result{};
    std::string message;

    template <class T> T As() const {  // throws if it is another message
        if (id != T::Id) throw DataError("the gateway's answer is of another kind: " + std::to_string(int(id)));
        T value;
        Unpack(message, value);
        return value;
    }
    std::string ToString() const;
};

class ProtoWebClient : public Entity {
public:
    static constexpr double TimeOut = 20;  // real seconds

    explicit ProtoWebClient(std::string url, int retryMax = 5);

    template <class T> void Request(const T& message) { Queue(T::Id, PackChoice(int(T::Id), Pack(message))); }
    void Process();  // once a frame
    Action<const Answer&> Processing;

    // What the answers agree on: the first key from the handshake on, the second one after the sign-in.
    void SetHandshakeKey(const XxteaKey& key) { handshakeKey = key; }
    void OnAuthenticated(std::int64_t suid, std::uint32_t hash);

private:
    struct Exchange {
        ProtocolId id;
        ProtocolReq envelope;
    };
    void Queue(ProtocolId id, std::string message);
    std::string Frame(const Exchange& exchange) const;
    std::optional<Answer> Read(std::string_view body) const;
    const XxteaKey& KeyOf(int level) const { return level == 1 ? handshakeKey : sessionKey; }
    void Send();
    void Receive();
    void Retry();

    const std::string url;
    const int retryMax;
    std::deque<Exchange> readyQueue;  // the first one is under way while there is an attempt
    std::optional<HttpExchange> attempt;
    bool answered = false;  // the attempt has brought nothing that can be used: only the time-out is left
    double startTime = 0;
    std::int64_t suid = 0;
    std::uint32_t hash = 0;
    XxteaKey handshakeKey, sessionKey;  // nobody's, until the gateway gives them
};

}  // namespace game::gateway
