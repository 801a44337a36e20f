// What requests and sockets have in common. For the .cpp files of this folder only.
#pragma once
#include <curl/curl.h>
#include <string>

namespace rt::network {

// libcurl finds the host, connects and checks certificates, for all of them in one pool. Nothing unencrypted leaves this
// machine, unless it must.
class Connection {
public:
    Connection(const Connection&) = delete;
    virtual ~Connection();
    bool Ended() const { return !easy; }
    virtual void Finished(CURLcode result) = 0;
    virtual void Poll() {}  // once a frame, after all that finished; may end this one alone
    curl_socket_t Socket() const;

    bool expecting = true;  // whether somebody waits for the other side to speak

protected:
    explicit Connection(const std::string& address, bool plain = false);  // "plain": http to any host
    void Start();
    void Rest();  // until the next start
    void End();

    CURL* easy;  // none once ended
};

}  // namespace rt::network
