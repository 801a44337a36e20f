#include "runtime/net/connection.h"

#include "runtime/frame/clock.h"
#include "runtime/net/network.h"
#include "runtime/net/socket_io.h"
#include "runtime/net/url.h"

namespace rt {
namespace network {
namespace {

struct Pool {
    CURLM* multi = nullptr;
    std::vector<Connection*> live;
    std::string certificates;
    std::chrono::steady_clock::time_point lastStart;
    std::chrono::milliseconds steppedTimeout{0};
};

// Leaked on purpose: static objects may still hold a connection at exit.
Pool& ThePool() {
    static Pool& pool = *[] {
        curl_global_init(CURL_GLOBAL_DEFAULT);
        return new Pool{.multi = curl_multi_init()};
    }();
    return pool;
}

// Frames on a stepped clock take no real time, but timeouts are measured by that clock. While a response is awaited,
// a frame therefore blocks for up to its nominal duration.
void WaitOnSteppedClock(Pool& pool) {
    if (!Clock::Stepped()) return;
    std::vector<curl_waitfd> sockets;
    bool expecting = false;
    for (auto* connection : pool.live) {
        expecting |= connection->expecting;
        if (auto socket = connection->Socket(); connection->expecting && socket != CURL_SOCKET_BAD)
            sockets.push_back({socket, CURL_WAIT_POLLIN, 0});
    }
    auto milliseconds = int(std::min(Clock::RealDelta(), 1.0) * 1000);
    if (expecting) curl_multi_poll(pool.multi, sockets.data(), unsigned(sockets.size()), milliseconds, nullptr);
}

}  // namespace

Connection::Connection(const std::string& address, bool plain) : easy(curl_easy_init()) {
    auto url = ParseUrl(address);
    bool loopback = url && url->Loopback();
    curl_easy_setopt(easy, CURLOPT_URL, address.c_str());
    curl_easy_setopt(easy, CURLOPT_PROTOCOLS_STR, loopback || plain ? "http,https" : "https");
    if (loopback) curl_easy_setopt(easy, CURLOPT_PROXY, "");
    if (auto& own = ThePool().certificates; !own.empty()) curl_easy_setopt(easy, CURLOPT_CAINFO, own.c_str());
    curl_easy_setopt(easy, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(easy, CURLOPT_QUICK_EXIT, 1L);  // otherwise cleanup blocks on DNS resolution
    curl_easy_setopt(easy, CURLOPT_PRIVATE, this);
    ThePool().live.push_back(this);
}

Connection::~Connection() { End(); }

curl_socket_t Connection::Socket() const {
    curl_socket_t socket = CURL_SOCKET_BAD;
    curl_easy_getinfo(easy, CURLINFO_ACTIVESOCKET, &socket);
    return socket;
}

void Connection::Start() {
    expecting = true;
    ThePool().lastStart = std::chrono::steady_clock::now();
    curl_multi_add_handle(ThePool().multi, easy);
    int count = 0;
    curl_multi_perform(ThePool().multi, &count);  // send now instead of one frame later
}

void Connection::Rest() {
    expecting = false;
    curl_multi_remove_handle(ThePool().multi, easy);
}

void Connection::End() {
    if (!easy) return;
    std::erase(ThePool().live, this);
    Rest();
    curl_easy_cleanup(std::exchange(easy, nullptr));
}

}  // namespace network

void PollNetwork() {
    auto& pool = network::ThePool();
    for (bool again = !pool.live.empty(); again; again = Clock::Stepped() && HasRequestYoungerThan(pool.steppedTimeout)) {
        WaitOnSteppedClock(pool);
        int count = 0;
        curl_multi_perform(pool.multi, &count);
        while (auto* message = curl_multi_info_read(pool.multi, &count)) {
            auto result = message->data.result;  // the message is freed when the handle is removed
            network::Connection* connection = nullptr;
            curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &connection);
            connection->Finished(result);
        }
        for (auto i = pool.live.size(); i-- > 0;) pool.live[i]->Poll();
    }
    SocketIo::PollAll();
}

bool HasRequestYoungerThan(std::chrono::milliseconds age) {
    auto& pool = network::ThePool();
    return std::chrono::steady_clock::now() - pool.lastStart < age &&
           std::ranges::any_of(pool.live, &network::Connection::expecting);
}

void SetSteppedTimeout(std::chrono::milliseconds steppedTimeout) { network::ThePool().steppedTimeout = steppedTimeout; }

void ClearNetwork() {
    auto& pool = network::ThePool();
    for (auto i = pool.live.size(); i-- > 0;) pool.live[i]->Finished(CURLE_ABORTED_BY_CALLBACK);
    curl_multi_cleanup(std::exchange(pool.multi, curl_multi_init()));  // also closes the keep-alive connections
    pool.certificates.clear();
}

void TrustCertificates(const std::string& file) { network::ThePool().certificates = file; }

}  // namespace rt
