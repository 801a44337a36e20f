// Common base of HTTP requests and sockets. Internal to this directory.
#pragma once
#include <curl/curl.h>
#include <string>

namespace rt::network {

// libcurl resolves, connects and verifies certificates, using one shared pool. Unencrypted traffic is restricted to loopback
// unless explicitly allowed.
class Connection {
public:
    Connection(const Connection&) = delete;
    virtual ~Connection();
    bool Ended() const { return !easy; }
    virtual void Finished(CURLcode result) = 0;
    virtual void Poll() {}  // once per frame, after the Finished calls; may end only this connection
    curl_socket_t Socket() const;

    bool expecting = true;  // whether a response is awaited

protected:
    explicit Connection(const std::string& address, bool plain = false);  // plain: allow http to any host
    void Start();
    void Rest();  // suspends until the next Start
    void End();

    CURL* easy;  // null once ended
};

}  // namespace rt::network
