// A game server command: its request type, how its response is merged, and how each return code is handled.
//
//   const Command<ULinkEnable, DLinkEnable> ServerAPI::RequestLinkEnable{
//       [](auto&, auto& response) { MergeGrowth(response); }, {{NOT_ENOUGH_ITEM_ERROR, action::MessageBox("326")}}};
//
//   ServerAPI::RequestLinkEnable(command, {this, &BondUnlock::ShowBond});    // from a screen
//   auto response = co_await ServerAPI::RequestLinkEnable.SendAsync(command);      // in a coroutine
//
// Without a row, a refusal shows an error box and then calls back. commands/refusals.h has the rows that commands share.
//
// The response is merged into the player's data even if the caller no longer exists. Mission progress and collections, which
// any response may carry, are merged after the command's own steps. Session-level error codes show a message box that restarts
// the game. If no response arrives the callback is not called, and the shell's message box restarts the game.
#pragma once
#include "framework/core/engine.h"
#include "framework/net/network_manager.h"
#include "game/server/pending_response.h"
#include "game/server/requests/u_base.h"
#include "game/server/responses/d_base.h"
#include "runtime/base/format.h"

namespace game {

// How a response is handled. By default a success is merged; any other code shows the error box, then calls back.
struct ResponseAction {
    enum CallbackTime { Immediately, OnConfirm, Never, Restart };  // when to call back; Restart restarts the game on confirmation
    CallbackTime callbackTime = OnConfirm;
    const char* messageId = nullptr;  // id of a message to show first
    std::vector<FormatArg> values{};  // its format arguments
    bool merges = false;              // merge the response as if it were a success
    ResponseAction (*choose)(const UBase&, const DBase&) = nullptr;
};
namespace action {
inline const ResponseAction CallBack{ResponseAction::Immediately},
    Success{.callbackTime = ResponseAction::Immediately, .merges = true};
inline ResponseAction MessageBox(const char* messageId, ResponseAction::CallbackTime callbackTime = ResponseAction::OnConfirm,
                                 std::vector<FormatArg> values = {}) {
    return {callbackTime, messageId, std::move(values)};
}

template <class F, class U, class D> ResponseAction Choose(const UBase& request, const DBase& response) {
    return F()(static_cast<const U&>(request), static_cast<const D&>(response));
}
template <class F, class U, class D> auto ChooserOf(ResponseAction (F::*)(const U&, const D&) const) { return &Choose<F, U, D>; }
// When the code alone is not enough:  Depends([](const UJoinClan& request, const DJoinClan& response) -> ResponseAction { ... })
template <class F> ResponseAction Depends(F) { return {.choose = ChooserOf(&F::operator())}; }
}  // namespace action

struct CodeRow {
    Norvane::ReturnCode code;  // an empty code matches all codes without a row
    ResponseAction action;
};

// The connecting indicator shown while the request is pending.
enum class Indicator { Plain, Purchase, None };

// The type-erased base of Command.
class AnyCommand {
public:
    using Codes = std::vector<CodeRow>;
    using Callback = Action<DBase&>;

    AnyCommand(const AnyCommand&) = delete;
    static const AnyCommand* Find(int mode);
    static std::vector<const AnyCommand*> All();
    int Mode() const { return mode; }
    // The parameters are JSON values, keyed by position.
    virtual void Send(const CommandParams& parameters, Callback callback) const = 0;

protected:
    AnyCommand(int mode, Codes codes, Indicator indicator, std::string_view successLog);
    ~AnyCommand() = default;

    static Entity* Owner();  // owns callbacks that must outlive their caller
    // Not inline, so that a caller does not instantiate the network code for its command.
    void SendRecord(const UBase& request, Callback callback) const;
    virtual void Transmit(const UBase& request, Callback callback) const = 0;
    // Entry point for every response. `response` is null if it could not be parsed.
    void ProcessResponse(int code, const Shared<DBase>& response, const UBase& request, const Callback& callback) const;
    virtual void Merge(const UBase& request, DBase& response) const = 0;

private:
    void Handle(const Shared<DBase>& response, const UBase& request, const Callback& callback) const;
    ResponseAction ActionFor(const UBase& request, const DBase& response) const;

    const int mode;
    const Codes codes;
    const Indicator indicator;
    const std::string_view successLog;  // may be empty
    const AnyCommand* const next;
    static inline constinit const AnyCommand* first = nullptr;
};

template <class U, class D> class Command final : public AnyCommand {
public:
    using Steps = void (*)(const U& request, D& response);

    explicit Command(Steps steps = nullptr, Codes codes = {}, Indicator indicator = Indicator::Plain)
        : Command("", steps, std::move(codes), indicator) {}
    // Logs the text before a success is merged.
    template <std::size_t n>
    Command(const char (&successLog)[n], Steps steps, Codes codes = {}, Indicator indicator = Indicator::Plain)
        : AnyCommand(U().Mode(), std::move(codes), indicator, successLog), steps(steps) {}

    void operator()(const U& request, Action<D&> callback = {}) const {
        SendRecord(request, callback ? Callback(Owner(), [callback](DBase& response) { callback(static_cast<D&>(response)); })
                                     : Callback());
    }

    PendingResponse<D> SendAsync(const U& request) const {
        return PendingResponse<D>([&](Action<D&> callback) { (*this)(request, std::move(callback)); });
    }
    void Send(const CommandParams& parameters, Callback callback) const override {
        U request;
        request.SetAll(parameters);
        SendRecord(request, std::move(callback));
    }

private:
    void Transmit(const UBase& record, Callback callback) const override {
        auto& request = static_cast<const U&>(record);
        auto receive = [this, request, callback](Response<D>& envelope) {
            int code = envelope.GetCode();
            auto* output = envelope.Output();
            ProcessResponse(code, output ? output->Params : nullptr, request, callback);
        };
        Engine::NetworkManager()->Send<D>(Request(request), Action<Response<D>&>(Owner(), receive), 0);
    }
    void Merge(const UBase& request, DBase& response) const override {
        if (steps) steps(static_cast<const U&>(request), static_cast<D&>(response));
    }

    const Steps steps;
};

}  // namespace game
