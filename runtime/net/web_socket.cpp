/*
 * Implements a WebSocket client on a connection that libcurl only establishes. Finished prepares
 * the HTTP upgrade request, and Poll then flushes output, reads input, checks the handshake
 * response and splits the rest into frames. WebSocket's own methods merely exchange texts with
 * Link's queues, so sending and receiving happen when Link is polled. Texts sent before the
 * handshake is complete wait in a separate queue.
 */
#include "runtime/net/web_socket.h"

#include <chrono>
#include <deque>

#include "runtime/crypto/encoding.h"
#include "runtime/crypto/random_bytes.h"
#include "runtime/net/connection.h"
#include "runtime/net/frame.h"
#include "runtime/net/url.h"

namespace rt {
namespace {

using namespace std::chrono;

// Limits how much is collected while the handshake response has no end in sight.
constexpr std::size_t largestHead = 1 << 16;

}  // namespace

struct WebSocket::Link final : network::Connection {
    explicit Link(const std::string& address);
    ~Link() override;
    void Finished(CURLcode result) override;
    void Poll() override;
    void Flush();
    void Read(std::string_view bytes);
    void ReadHandshakeResponse();
    void Close();

    // Connected means libcurl has finished connecting; open means the server has also accepted the
    // upgrade.
    bool connected = false, open = false;
    Url url;
    std::string key, head, sending;
    FrameReader reader{false};
    // Received texts not yet read, and texts to send once open.
    std::deque<std::string> in, waiting;
    // Wall-clock time: the peer runs in real time regardless of the frame clock.
    steady_clock::time_point lastReceived = steady_clock::now();
};

WebSocket::Link::Link(const std::string& address)
    : Connection(address.starts_with("ws") ? "http" + address.substr(2) : ""), url(ParseUrl(address).value_or(Url())) {
    // Libcurl stops after connecting and leaves the stream to curl_easy_send and curl_easy_recv.
    curl_easy_setopt(easy, CURLOPT_CONNECT_ONLY, 1L);
    curl_easy_setopt(easy, CURLOPT_HTTP_VERSION, CURL_HTTP_VERSION_1_1);  // the server must not choose HTTP/2
    curl_easy_setopt(easy, CURLOPT_CONNECTTIMEOUT, 20L);
    Start();
}

WebSocket::Link::~Link() {
    if (!open) return;
    // The two bytes are status 1000, a normal closure. Flush also sends texts still queued, as far
    // as the socket takes them without waiting.
    sending += WriteFrame(Frame::Close, "\x03\xe8", true);
    Flush();
}

void WebSocket::Link::Finished(CURLcode result) {
    if (result) {
        Close();
        return;
    }
    connected = true;
    key = ToBase64(RandomBytes(16));
    // May overwrite sending, because earlier texts are held in waiting until the handshake is
    // done.
    sending = "GET " + url.path + (url.query.empty() ? "" : "?") + url.query + " HTTP/1.1\r\nHost: " + url.authority +
              "\r\nUpgrade: websocket\r\nConnection: Upgrade\r\nSec-WebSocket-Version: 13\r\nSec-WebSocket-Key: " + key +
              "\r\n\r\n";
}

void WebSocket::Link::Poll() {
    if (!connected) return;
    Flush();
    static char block[1 << 16];
    try {
        // Reads until nothing is left. The handle is checked each time because a Close frame
        // handled in Read ends the connection.
        for (std::size_t size = 0; easy;) {
            auto result = curl_easy_recv(easy, block, sizeof block, &size);
            if (result == CURLE_AGAIN) break;
            // Success with zero bytes means that the peer has closed the stream.
            if (result || size == 0) {
                Close();
                return;
            }
            lastReceived = steady_clock::now();
            Read({block, size});
        }
    } catch (const std::exception&) {
        Close();
        return;
    }
    // Sends pongs and newly released texts now instead of at the next poll.
    if (easy) Flush();
}

// A lost connection is detected by the next read.
void WebSocket::Link::Flush() {
    // The socket may take only part of the data; the rest stays in sending for the next call.
    std::size_t done = 0, size = 0;
    while (done < sending.size() && !curl_easy_send(easy, sending.data() + done, sending.size() - done, &size)) done += size;
    sending.erase(0, done);
}

void WebSocket::Link::Read(std::string_view bytes) {
    if (open) {
        reader.Add(bytes);
    } else {
        head += bytes;
        ReadHandshakeResponse();
    }
    // Also runs right after the handshake, as the first frames may arrive together with the
    // response.
    while (open) {
        auto frame = reader.Next();
        if (!frame) break;
        if (frame->kind == Frame::Text) in.push_back(std::move(frame->content));
        else if (frame->kind == Frame::Ping) sending += WriteFrame(Frame::Pong, frame->content, true);
        else if (frame->kind == Frame::Close) Close();
    }
}

void WebSocket::Link::ReadHandshakeResponse() {
    auto end = head.find("\r\n\r\n");
    if (end == head.npos) {
        if (head.size() > largestHead) throw std::runtime_error("no WebSocket server");
        return;
    }
    // Bytes after the blank line already belong to frames and must be passed on before head is
    // cut.
    reader.Add(std::string_view(head).substr(end + 4));
    // Keeps the last header's line end, so the search below finds the accept value even in the
    // last header.
    head.resize(end + 2);
    // The accept value is derived from our key, so a matching one shows that the server answered
    // this very request.
    if (!head.starts_with("HTTP/1.1 101") || head.find(" " + WebSocketAcceptValue(key) + "\r\n") == head.npos)
        throw std::runtime_error("refused: " + head.substr(0, head.find('\r')));
    open = true;
    for (auto& text : std::exchange(waiting, {})) sending += WriteFrame(Frame::Text, text, true);
}

void WebSocket::Link::Close() {
    open = false;
    End();
}

WebSocket::WebSocket(const std::string& url) : link(new Link(url)) {}
// Defined here because Link is an incomplete type in the header.
WebSocket::~WebSocket() = default;
bool WebSocket::Closed() const { return link->Ended(); }

void WebSocket::Send(std::string text) {
    if (link->open) link->sending += WriteFrame(Frame::Text, text, true);
    else link->waiting.push_back(std::move(text));
}

std::optional<std::string> WebSocket::Receive() {
    if (link->in.empty()) return {};
    auto text = std::move(link->in.front());
    link->in.pop_front();
    return text;
}

double WebSocket::Silence() const { return duration<double>(steady_clock::now() - link->lastReceived).count(); }
void WebSocket::Expect(bool expected) { link->expecting = expected; }

}  // namespace rt
