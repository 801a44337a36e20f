// Requests and downloads. In a routine:  auto reply = co_await HttpExchange({.url = address});
#pragma once
#include <memory>
#include <string>
#include <utility>
#include <vector>
#include "runtime/frame/routine.h"

namespace rt {

using HttpFields = std::vector<std::pair<std::string, std::string>>;

struct HttpRequest {
    std::string url;  // https; plain http on the loopback address alone
    std::string method = "GET";
    HttpFields headers = {};
    HttpFields form = {};        // goes out URL-encoded
    std::string body = {};       // in place of a form; say what it is with a Content-Type header
    std::string file = {};       // receives the body of a 200 reply once it is complete
    double connectTimeout = 60;  // seconds
    double timeout = 60;         // for the whole exchange; of a download, for the longest standstill
    bool download = false;       // a file always is one
    bool plain = false;          // http to any host, for a peer that offers nothing better
    int retries = 0;             // after no reply. What may change something is sent again only if it has never gone out
};

struct HttpReply {
    int status = -1;  // -1: none came
    std::string body;
    std::string error;  // why none came
};

// One request under way; destroying it ends the transfer. The reply comes in a later frame.
class HttpExchange final : public Wait {
public:
    explicit HttpExchange(HttpRequest request);
    ~HttpExchange();
    bool Done() const;
    float Progress() const;  // 0 to 1, of the reply's body; 0 as long as its size is unknown
    const HttpReply& Reply() const;

    HttpReply await_resume() const { return Reply(); }

private:
    bool Ready() override { return Done(); }

    struct Transfer;
    std::unique_ptr<Transfer> transfer;
};

}  // namespace rt
