// The framework's single gateway to the servers: login, game commands, REST lookups and chat.
//
// Transport errors never reach the caller: they raise an ENetworkEvent, which the shell handles with a message box.
// Responses to requests made before a game restart are dropped.
#pragma once
#include <deque>
#include "framework/core/service.h"
#include "framework/core/update_manager.h"
#include "framework/forward.h"
#include "framework/net/auth_user.h"
#include "framework/net/json_utils.h"
#include "framework/net/request.h"
#include "framework/net/response.h"
#include "runtime/net/http.h"
#include "runtime/net/socket_io.h"

namespace Norvane {

ENUM(HttpMethod, GET, HEAD, POST, PUT, DELETE, PATCH, MERGE)
// HttpError carries the HTTP status, or -1 without a response. DataParseError has no arguments.
ENUM(ENetworkEvent, HttpError, DataParseError)
// Which server a lookup goes to.
ENUM(NetStatus, LOGIN_BASE, LOGIN, GAME, LOG, BILLING, GAME_BASE)

class INetworkManager : public IService {
public:
    static constexpr std::string_view Name = "INetworkManager";

    // Copies the addresses from the connect settings.
    virtual void SetupConnectSettings(const std::string& serverId) = 0;

    virtual void CheckAccount(const AuthUserBindInfo& info, Action<const AuthUserCheck*> callback, int retryCount) = 0;
    // Commands are held back until the callback has returned.
    virtual void Authorize(const AuthUserBindInfo& info, Action<const AuthUserInfo&> callback, int retryCount) = 0;
    virtual void RefreshAuth(Action<const AuthUserInfo&> callback, int retryCount) = 0;

    // The command is serialized immediately and sent in LateUpdate.
    template <class T> void Send(const Request& request, Action<Response<T>&> callback, int retryCount) {
        auto response = MakeShared<Response<T>>();
        SendCommand(request, response, {AsEntity(), [=] { callback(*response); }}, retryCount);
    }
    // Sent immediately and unencrypted; the path is appended to the server address as is. With hasHeader the refresh token
    // authenticates the request and the response is not logged. The callback gets null if the response cannot be parsed.
    template <class T> void RestSendApi(NetStatus status, const std::string& url, Action<RestResponse<T>*> callback,
                                        int retryCount, HttpMethod method = HttpMethod::GET, bool hasHeader = false,
                                        HttpFields msg = {}) {
        auto response = MakeShared<RestResponse<T>>();
        auto deliver = [=](bool readable) { callback(readable ? response.get() : nullptr); };
        SendLookup(status, url, response, {AsEntity(), deliver}, retryCount, method, hasHeader, std::move(msg));
    }

    // Chat: initialize, subscribe, then connect.
    virtual void InitializeSocket() = 0;
    virtual void StartSocketConnection() = 0;
    virtual void EndSocketConnection() = 0;
    void SubscribeSocketEvent(std::string_view eventName, Action<> callback) {
        Subscribe(eventName, {AsEntity(), [=](std::string_view) { callback(); }});
    }
    template <class T> void SubscribeSocketEvent(std::string_view eventName, Action<const T&> callback) {
        Subscribe(eventName, Decoded(std::move(callback)));
    }
    template <class... Args> void SendSocketEvent(std::string_view eventName, const Args&... args) {
        Emit(eventName, {JsonUtils::Serialize(args)...}, {});
    }
    // The callback runs when the server acknowledges the event.
    template <class... Args>
    void SendSocketEventWithCallback(std::string_view eventName, Action<> callback, const Args&... args) {
        Emit(eventName, {JsonUtils::Serialize(args)...}, {AsEntity(), [=](std::string_view) { callback(); }});
    }
    template <class T, class... Args>
    void SendSocketEventWithCallback(std::string_view eventName, Action<const T&> callback, const Args&... args) {
        Emit(eventName, {JsonUtils::Serialize(args)...}, Decoded(std::move(callback)));
    }

protected:
    virtual void SendCommand(const Request& request, Shared<AnyResponse> response, Action<> callback, int retryCount) = 0;
    virtual void SendLookup(NetStatus status, const std::string& url, Shared<AnyRestResponse> response, Action<bool> callback,
                            int retryCount, HttpMethod method, bool hasHeader, HttpFields msg) = 0;
    virtual void Subscribe(std::string_view eventName, SocketIo::Handler handler) = 0;
    virtual void Emit(std::string_view eventName, std::vector<std::string> args, SocketIo::Handler acknowledged) = 0;

private:
    template <class T> SocketIo::Handler Decoded(Action<const T&> callback) {
        return {AsEntity(), [=](std::string_view json) { callback(JsonUtils::Deserialize<T>(json, "chat")); }};
    }
};

class EngineNetworkManager : public PermanentService<INetworkManager>, public ILateUpdateHandler {
    COMPONENT(EngineNetworkManager, PermanentService<INetworkManager>)
    FIELDS()

public:
    void SetupConnectSettings(const std::string& serverId) override;
    void CheckAccount(const AuthUserBindInfo& info, Action<const AuthUserCheck*> callback, int retryCount) override;
    void Authorize(const AuthUserBindInfo& info, Action<const AuthUserInfo&> callback, int retryCount) override;
    void RefreshAuth(Action<const AuthUserInfo&> callback, int retryCount) override;
    void InitializeSocket() override;
    void StartSocketConnection() override;
    void EndSocketConnection() override;
    void OnLateUpdate() override;
    void Restart();

protected:
    void Awake() override;
    void OnDestroy() override;
    void SendCommand(const Request& request, Shared<AnyResponse> response, Action<> callback, int retryCount) override;
    void SendLookup(NetStatus status, const std::string& url, Shared<AnyRestResponse> response, Action<bool> callback,
                    int retryCount, HttpMethod method, bool hasHeader, HttpFields msg) override;
    void Subscribe(std::string_view eventName, SocketIo::Handler handler) override;
    void Emit(std::string_view eventName, std::vector<std::string> args, SocketIo::Handler acknowledged) override;

private:
    using BodyHandler = Action<const std::string&>;
    Routine ProcessConnect(HttpRequest request, BodyHandler callback, int session);
    void OnResponded(const HttpResponse& response, const BodyHandler& callback);
    void StartExchange(HttpRequest request, BodyHandler callback);
    void Login(HttpRequest request, Action<const AuthUserInfo&> callback);
    void ReadLogin(const std::string& body, const Action<const AuthUserInfo&>& callback);
    static void ParseResponseData(const std::string& body, AnyResponse& response, const Action<>& callback);
    const std::string& ServerOf(NetStatus status) const;
    SocketIo& Socket();

    std::string LOGIN_SERVER_URL, LOGIN_CDN_SERVER_URL, GAME_SERVER_ID, GAME_SERVER_URL, GAME_CDN_SERVER_URL,
        GAME_SOCKET_SERVER_URL, GAME_LOG_SERVER_URL, GAME_BILLING_SERVER_URL;
    std::unique_ptr<SocketIo> socketManager;
    bool isAuthLock = false;
    std::deque<Routine> requestQueue;
    int restarts = 0;

public:
    // Unused interface (docs/architecture.md)
    static Shared<const AuthUserInfo> GetAuthInfo();
};

}  // namespace Norvane
