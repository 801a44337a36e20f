/*
 * Sends login, command and lookup requests over HTTP, hands the parsed replies to callbacks, and
 * owns the chat socket. Foreground commands wait in requestQueue until OnLateUpdate starts them,
 * which it does only while isAuthLock is clear; logins and lookups start at once. Background
 * requests run in routines of their own and report failure to their caller instead of raising an
 * event. A login sets the lock, and ReadLogin clears it once the new session is stored and the
 * callback has returned. SetupConnectSettings must have filled the addresses before requests are
 * made, which Awake takes care of.
 */
#include "framework/net/network_manager.h"

#include "framework/core/engine.h"
#include "framework/core/event_manager.h"
#include "framework/core/time/date_time_utils.h"
#include "framework/net/background_requests.h"
#include "framework/net/connect_settings.h"
#include "framework/net/log_text.h"
#include "framework/net/network_manager_helper.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/frame/clock.h"

namespace Norvane {

REGISTER(EngineNetworkManager)

namespace {

constexpr double ESTABLISH_TIMEOUT = 60, REQUEST_TIMEOUT = 60;  // seconds
constexpr const char *AUTH_CHECK = "check", *AUTH_LOGIN_PERFIX = "login", *AUTH_REFRESH_PERFIX = "refresh";
constexpr const char* REQUEST_FORM_KEY = "params";

// All eight entries are sent, even when empty, so check and login share one form.
HttpFields FormOf(const AuthUserBindInfo& info) {
    return {{"device_id", info.device_id},   {"email", info.email},
            {"password", info.password},     {"fb_id", info.fb_id},
            {"google_id", info.google_id},   {"apple_id", info.apple_id},
            {"twitter_id", info.twitter_id}, {"thirdparty_id", info.thirdparty_id}};
}

void LogRaw(const std::string& body) { LogInfo("raw: " + Shortened(body)); }
void ReportUnreadable() { Engine::EventManager()->SendEvent(ENetworkEvent::DataParseError); }

// Both limits are set here, so values that a caller puts into the request are overwritten.
HttpExchange Exchange(HttpRequest request) {
    request.connectTimeout = ESTABLISH_TIMEOUT;
    request.timeout = REQUEST_TIMEOUT;
    return HttpExchange(std::move(request));
}

using Condition = std::function<bool()>;

// Waits for canSend, then makes one exchange. A status other than 200 logs a warning and calls
// fail, without an event. There is no session number, because Restart stops these routines by
// name.
Routine ExchangeInBackground(HttpRequest request, Action<const std::string&> read, Action<> fail, Condition canSend) {
    co_await Until(std::move(canSend));
    auto response = co_await Exchange(std::move(request));
    if (response.status == 200) {
        InBackground([&] { read(response.body); });
        co_return;
    }
    LogWarning(Format("A background request failed: {0} {1}", response.status, response.error));
    InBackground(fail);
}

// Tries again until it succeeds, or fails while a command of the player waits for the new token.
Routine RefreshInBackground(HttpRequest request, Action<const HttpResponse&> callback, Condition isAwaited) {
    constexpr double interval = 10;  // seconds
    for (;;) {
        auto response = co_await Exchange(request);
        // With no command waiting, a 500 is logged and tried again. With one waiting, the same 500
        // goes to the callback, which raises HttpError so that the player is not left waiting.
        if (response.status == 200 || isAwaited()) {
            callback(response);
            co_return;
        }
        LogWarning(Format("The token could not be refreshed: {0} {1}", response.status, response.error));
        // The deadline is fixed when the lambda is created, once per round: a failure at second
        // 100 is retried at 110, or sooner if a command gets queued.
        co_await Until([&, next = Clock::Real() + interval] { return isAwaited() || Clock::Real() >= next; });
    }
}

// Restart stops routines by these names, so starting and stopping must use the same constants.
// Routines named "exchange" are left running, and their results are dropped by session number.
constexpr auto refreshRoutine = "refresh", backgroundRoutine = "background exchange";

}  // namespace

void EngineNetworkManager::Awake() {
    // Restart also runs at first start, where it registers the late update handler and moves the
    // session number from 0 to 1.
    PermanentService::Awake();
    Restart();
    SetupConnectSettings("1");
}

void EngineNetworkManager::OnDestroy() {
    socketManager.reset();
    PermanentService::OnDestroy();
}

// The current session is kept. Queued commands are dropped, because the player has seen them fail.
void EngineNetworkManager::Restart() {
    // Exchanges under way carry the old number. One started in session 1 that ends in session 2 is
    // ignored by ProcessConnect.
    ++restarts;
    requestQueue.clear();
    for (auto* routine : {refreshRoutine, backgroundRoutine}) StopRoutines(this, routine);
    Engine::UpdateManager()->AddLateUpdateHandler(this, CacheMethod::Permanent);
}

Shared<const AuthUserInfo> EngineNetworkManager::GetAuthInfo() { return NetworkManagerHelper::AuthInfo; }

void EngineNetworkManager::SetupConnectSettings(const std::string& serverId) {
    // The addresses are copies, so a later change in the settings has no effect here until this
    // runs again. An existing socket also keeps the address it was built with.
    LOGIN_SERVER_URL = NetworkConnectLogin::Server();
    LOGIN_CDN_SERVER_URL = NetworkConnectLogin::CdnServer();
    LogInfo("EngineNetworkManager: SetupConnectLogin -->\nServer:" + LOGIN_SERVER_URL + ", CDN:" + LOGIN_CDN_SERVER_URL);
    GAME_SERVER_URL = NetworkConnectSettings::Server();
    GAME_CDN_SERVER_URL = NetworkConnectSettings::CdnServer();
    GAME_SOCKET_SERVER_URL = NetworkConnectSettings::SocketServer();
    GAME_LOG_SERVER_URL = NetworkConnectSettings::LogServer();
    GAME_BILLING_SERVER_URL = NetworkConnectSettings::BillingServer();
    LogInfo("EngineNetworkManager: SetupConnectGame -->\n Server:" + GAME_SERVER_URL + ", CDN:" + GAME_CDN_SERVER_URL +
            ", Socket:" + GAME_SOCKET_SERVER_URL + ", Log:" + GAME_LOG_SERVER_URL);
    GAME_SERVER_ID = serverId;
}

// All other requests go through here. The callback runs only for status 200 and receives the body.
Routine EngineNetworkManager::ProcessConnect(HttpRequest request, BodyHandler callback, int session) {
    auto response = co_await Exchange(std::move(request));
    // A reply from before a restart ends here, without callback or event.
    if (session == restarts) OnResponded(response, callback);
}

void EngineNetworkManager::OnResponded(const HttpResponse& response, const BodyHandler& callback) {
    if (response.status == 200) {
        callback(response.body);
        return;
    }
    // A positive status means that the server answered; otherwise error holds the reason. Both
    // cases raise the event, and the callback does not run.
    if (response.status > 0) LogError("Http Finished StatusCode:" + std::to_string(response.status));
    else LogError("Server Response Null: " + response.error);
    Engine::EventManager()->SendEvent(ENetworkEvent::HttpError, response.status);
}

void EngineNetworkManager::StartExchange(HttpRequest request, BodyHandler callback) {
    // The session number is taken now, not when the reply arrives, or the comparison in
    // ProcessConnect would always match.
    auto exchange = ProcessConnect(std::move(request), std::move(callback), restarts);
    StartRoutine(this, "exchange", IfRunning::Parallel, StopWhen::Destroyed, std::move(exchange));
}

void EngineNetworkManager::OnLateUpdate() {
    // Starts the queued commands in the order they were sent, but in parallel, so replies may
    // arrive in a different order. The lock is tested before each start.
    while (!requestQueue.empty() && !isAuthLock) {
        auto exchange = std::move(requestQueue.front());
        requestQueue.pop_front();
        StartRoutine(this, "exchange", IfRunning::Parallel, StopWhen::Destroyed, std::move(exchange));
    }
}

void EngineNetworkManager::CheckAccount(const AuthUserBindInfo& info, Action<const AuthUserCheck*> callback, int retryCount) {
    HttpRequest request{.url = LOGIN_SERVER_URL + AUTH_CHECK, .method = "POST", .form = FormOf(info), .retries = retryCount};
    auto onResponse = [=](const std::string& body) {
        LogRaw(body);
        AuthUserCheck check;
        try {
            FromJson(body, check, "account check");
        } catch (const DataError& e) {
            LogError(e.what());
            ReportUnreadable();
            // An unreadable body raises the event and also passes null. A transport error raises
            // the event alone, and the callback is not called.
            callback(nullptr);
            return;
        }
        LogInfo("EngineNetworkManager: [Auth] ");
        // The result lives on the stack, so the pointer is valid only during the callback.
        callback(&check);
    };
    StartExchange(std::move(request), {this, onResponse});
}

void EngineNetworkManager::Authorize(const AuthUserBindInfo& info, Action<const AuthUserInfo&> callback, int retryCount) {
    Login({.url = LOGIN_SERVER_URL + AUTH_LOGIN_PERFIX, .method = "POST", .form = FormOf(info), .retries = retryCount},
          std::move(callback));
}

void EngineNetworkManager::RefreshAuth(Action<const AuthUserInfo&> callback, int retryCount) {
    HttpRequest request{.url = LOGIN_SERVER_URL + AUTH_REFRESH_PERFIX,
                        .method = "POST",
                        .headers = NetworkManagerHelper::GetHeader(true),
                        .retries = retryCount};
    // In the foreground a single attempt at this level is enough, since a failure raises an event.
    // In the background the refresh is repeated quietly by RefreshInBackground.
    if (!BackgroundRequests::AreSent()) {
        Login(std::move(request), std::move(callback));
        return;
    }
    // Set before the routine starts, so that background commands wait in canSend and foreground
    // ones stay queued.
    isAuthLock = true;
    BodyHandler read(this, [=, this](const std::string& body) { ReadLogin(body, callback); });
    // No session check is needed, because Restart stops the refresh routine itself.
    Action<const HttpResponse&> finish(this, [=, this](const HttpResponse& response) { OnResponded(response, read); });
    // A newer refresh replaces a running one. A queued foreground command is what makes the
    // refresh count as awaited.
    StartRoutine(this, refreshRoutine, IfRunning::Replace, StopWhen::Destroyed,
                 RefreshInBackground(std::move(request), std::move(finish), [this] { return !requestQueue.empty(); }));
}

void EngineNetworkManager::Login(HttpRequest request, Action<const AuthUserInfo&> callback) {
    // Locked before the request leaves, so commands sent meanwhile are held until ReadLogin is
    // done.
    isAuthLock = true;
    StartExchange(std::move(request), {this, [=, this](const std::string& body) { ReadLogin(body, callback); }});
}

// If the response cannot be parsed, commands stay blocked: the shell restarts the game, which logs in again.
void EngineNetworkManager::ReadLogin(const std::string& body, const Action<const AuthUserInfo&>& callback) {
    auto login = MakeShared<AuthUserInfo>();
    try {
        FromJson(body, *login, "login");
        // Any other status in the body is still a readable answer: it is stored without deriving a
        // key, and the callback gets to judge it.
        if (login->status == 200) {
            // A different length is only a warning; the key is still derived, and a missing result
            // is treated like an unreadable reply.
            if (login->keylen != 128) LogWarning("keylen錯誤");  // wrong key length
            login->key = ProcKey(login->y, login->x, login->p, login->keylen);
            if (!login->key) throw DataError("no key");
        }
    } catch (const DataError&) {  // the message may contain secrets, so it is not logged
        LogError("the login server's response cannot be parsed");
        NetworkManagerHelper::AuthInfo.reset();
        ReportUnreadable();
        return;
    }
    // Stored before the callback, so code there already finds the new login through GetAuthInfo.
    NetworkManagerHelper::AuthInfo = login;
    // A socket created later takes its token in InitializeSocket.
    if (socketManager) socketManager->SetQuery("token", login->access_token);
    // Zero or a negative time leaves the clock correction as it was.
    if (login->server_time > 0) DateTimeUtils::SetServerTimeCorrection(login->server_time);
    LogInfo("EngineNetworkManager: [Auth] ");
    // The destructor clears the lock even if the callback throws. Commands sent inside the
    // callback therefore wait until it has returned.
    struct Unlock {
        bool& lock;
        ~Unlock() { lock = false; }
    } unlock{isAuthLock};
    callback(*login);
}

void EngineNetworkManager::SendCommand(const Request& request, Shared<AnyResponse> response, Action<> callback, int retryCount) {
    HttpRequest http{.url = GAME_SERVER_URL, .method = "POST", .headers = NetworkManagerHelper::GetHeader(false)};
    http.retries = retryCount;
    try {
        http.form = {{REQUEST_FORM_KEY, NetworkManagerHelper::Encrypt(request.ToString())}};
    } catch (const std::exception& e) {
        LogError(std::string("EngineNetworkManager: [API] Encrypt failed with the following error -->\n") + e.what());
        // Nothing was sent, so the caller gets its response object unfilled, and no event is
        // raised.
        callback();
        return;
    }
    // Remembers the key this command was encrypted with, since a login may replace the current one
    // before the reply arrives.
    response->sentWith = NetworkManagerHelper::EncryptionKey();
    if (!http.headers.empty()) http.headers.emplace_back("ServerId", GAME_SERVER_ID);
    // The lambda shares ownership of the response, which keeps it alive until the reply is parsed.
    BodyHandler read(this, [=](const std::string& body) { ParseResponseData(body, *response, callback); });
    if (!BackgroundRequests::AreSent()) {
        // The session number is fixed on queuing. OnLateUpdate starts the routine once the lock is
        // clear.
        requestQueue.push_back(ProcessConnect(std::move(http), std::move(read), restarts));
        return;
    }
    // Background commands bypass the queue but wait for the same lock, so they do not count as a
    // waiting player command.
    auto exchange = ExchangeInBackground(std::move(http), std::move(read), std::move(callback), [this] { return !isAuthLock; });
    StartRoutine(this, backgroundRoutine, IfRunning::Parallel, StopWhen::Destroyed, std::move(exchange));
}

void EngineNetworkManager::ParseResponseData(const std::string& body, AnyResponse& response, const Action<>& callback) {
    LogRaw(body);
    try {
        FromJson(body, response, "response");
    } catch (const DataError& e) {
        Log(BackgroundRequests::FailureLevel(), e.what());
        // In the background the callback runs even after a parse failure, as no event tells the
        // caller. In the foreground the event replaces the callback.
        if (BackgroundRequests::AreSent()) callback();
        else ReportUnreadable();
        return;
    }
    LogInfo("EngineNetworkManager: [API] Connect successfully -->\n" + response.ToString());
    callback();
}

const std::string& EngineNetworkManager::ServerOf(NetStatus status) const {
    switch (status) {
        case NetStatus::LOGIN_BASE: return LOGIN_SERVER_URL;
        case NetStatus::LOGIN: return LOGIN_CDN_SERVER_URL;
        case NetStatus::LOG: return GAME_LOG_SERVER_URL;
        case NetStatus::BILLING: return GAME_BILLING_SERVER_URL;
        case NetStatus::GAME_BASE: return GAME_SERVER_URL;
        // GAME ends here, as does a value without a case of its own.
        default: return GAME_CDN_SERVER_URL;
    }
}

void EngineNetworkManager::SendLookup(NetStatus status, const std::string& path, Shared<AnyRestResponse> response,
                                      Action<bool> callback, int retryCount, HttpMethod method, bool hasHeader, HttpFields msg) {
    auto url = ServerOf(status) + path;
    HttpRequest request{.url = url, .method = std::string(NameOf(method)), .headers = NetworkManagerHelper::GetHeader(hasHeader)};
    request.form = std::move(msg);
    request.retries = retryCount;
    // Set before sending, because onResponse checks it to decide whether the raw body may be
    // logged.
    response->secret = hasHeader;
    auto onResponse = [=](const std::string& body) {
        if (!response->secret) LogRaw(body);
        bool readable = false;
        try {
            FromJson(body, *response, "response");
            // Set right after parsing, so a later exception from ToString or ParseData is logged,
            // yet the callback still receives the response and no event is raised.
            readable = true;
            LogInfo("EngineNetworkManager: [RestAPI] Connect successfully -->\n" + response->ToString());
            response->ParseData();
        } catch (const std::exception& e) {
            if (!readable && !BackgroundRequests::AreSent()) ReportUnreadable();
            Log(BackgroundRequests::FailureLevel(),
                "RestSendApi real_url:" + url + ",DataType:" + response->DataType() + ",Exception:" + e.what());
        }
        callback(readable);
    };
    if (!BackgroundRequests::AreSent()) {
        StartExchange(std::move(request), {this, onResponse});
        return;
    }
    // A background transport failure reaches the caller as null. In the foreground it raises
    // HttpError and the callback is not run.
    Action<> fail(this, [=] { callback(false); });
    // Lookups do not wait for the login lock, in the background or in the foreground.
    auto exchange = ExchangeInBackground(std::move(request), {this, onResponse}, std::move(fail), [] { return true; });
    StartRoutine(this, backgroundRoutine, IfRunning::Parallel, StopWhen::Destroyed, std::move(exchange));
}

void EngineNetworkManager::InitializeSocket() {
    // Calling this again destroys the previous socket, so events must be subscribed anew.
    socketManager = std::make_unique<SocketIo>(GAME_SOCKET_SERVER_URL + "/socket.io/");
    socketManager->SetQuery("token", NetworkManagerHelper::GetToken(false));
}

void EngineNetworkManager::StartSocketConnection() {
    // Opening or closing without a socket does nothing, whereas Subscribe and Emit throw through
    // Socket().
    if (socketManager) socketManager->Open();
}

void EngineNetworkManager::EndSocketConnection() {
    if (socketManager) socketManager->Close();
}

SocketIo& EngineNetworkManager::Socket() {
    if (!socketManager) throw std::logic_error("InitializeSocket comes first");
    return *socketManager;
}

void EngineNetworkManager::Subscribe(std::string_view eventName, SocketIo::Handler handler) {
    Socket().On(eventName, std::move(handler));
}

void EngineNetworkManager::Emit(std::string_view eventName, std::vector<std::string> args, SocketIo::Handler acknowledged) {
    // The arguments are already JSON texts, one per value. The handler is empty when no
    // acknowledgement is wanted.
    Socket().Emit(eventName, args, std::move(acknowledged));
}

}  // namespace Norvane
