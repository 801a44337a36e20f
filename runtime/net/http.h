// HTTP requests and downloads. In a coroutine:  auto response = co_await HttpExchange({.url = address});
#pragma once
#include <memory>
#include <string>
#include <utility>
#include <vector>
#include "runtime/frame/routine.h"

namespace rt {

using HttpFields = std::vector<std::pair<std::string, std::string>>;

struct HttpRequest {
    std::string url;  // https; plain http only on loopback
    std::string method = "GET";
    HttpFields headers = {};
    HttpFields form = {};                // sent URL-encoded
    std::string body = {};               // instead of a form; set a Content-Type header
    std::string file = {};               // receives the body of a 200 response once it is complete
    std::int64_t largestFile = 1 << 30;  // bytes
    double connectTimeout = 60;          // seconds
    double timeout = 60;                 // for the whole exchange; for a download, the longest stall
    bool download = false;               // implied by file
    bool plain = false;                  // allow http to any host, for peers without TLS
    int retries = 0;                     // after no response; non-idempotent requests are retried only if never sent
};

struct HttpResponse {
    int status = -1;  // -1: no response
    std::string body;
    std::string error;  // why there was no response
};

// A request in progress; destroying it aborts the transfer. The response arrives in a later frame.
class HttpExchange final : public Wait {
public:
    explicit HttpExchange(HttpRequest request);
    ~HttpExchange();
    bool Done() const;
    float Progress() const;  // 0 to 1 of the response body; 0 while its size is unknown
    const HttpResponse& Response() const;

    HttpResponse await_resume() const { return Response(); }

private:
    bool Ready() override { return Done(); }

    struct Transfer;
    std::unique_ptr<Transfer> transfer;
};

}  // namespace rt
