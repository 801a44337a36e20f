// A command to the game server: what it asks, and all that its answer does, in one place.
//
//   const Command<ULinkEnable, DLinkEnable> ServerAPI::RequestLinkEnable{
//       [](auto&, auto& answer) {
//           merge::Items(answer.Minus);
//           merge::Card(answer.CardData);
//       },
//       {{EReturnCodeCustom::CARD_NOT_FOUND, ending::Silent}, {EReturnCodeCustom::NOT_ENOUGH_ITEM_ERROR, ending::Box("326")}}};
//
//   ServerAPI::RequestLinkEnable(command, {this, &BondUnlock::ShowBond});    // from a screen
//   auto answer = co_await ServerAPI::RequestLinkEnable.Ask(command);        // in a routine
//
// What the answer brings is merged into the player's data whether or not the one who asked is still there. Codes that concern
// the whole login end in a box that restarts the game, for all commands alike. Of an answer that never comes nobody is told:
// the shell's box then restarts the game.
#pragma once
#include "framework/core/engine.h"
#include "framework/net/network_manager.h"
#include "game/server/asked.h"
#include "game/server/responses/d_base.h"
#include "game/server/requests/u_base.h"
#include "runtime/base/format.h"

namespace game {

// What becomes of an answer. Without a word a success is taken in; any other code is the error box, then the callback.
struct Ending {
    enum Back { AtOnce, OnConfirm, Never, Restart };  // or the game begins anew once the player has confirmed
    Back back = OnConfirm;
    const char* box = nullptr;       // a message that is shown first
    std::vector<Writable> values{};  // and what it tells
    bool merges = false;             // the answer is taken in, as if it were a success
    Ending (*choose)(const UBase&, const DBase&) = nullptr;
};
namespace ending {
inline const Ending CallBack{Ending::AtOnce}, Silent{Ending::Never}, Success{.back = Ending::AtOnce, .merges = true};
inline Ending Box(const char* messageId, Ending::Back back = Ending::OnConfirm, std::vector<Writable> values = {}) {
    return {back, messageId, std::move(values)};
}

template <class F, class U, class D> Ending Choose(const UBase& request, const DBase& answer) {
    return F()(static_cast<const U&>(request), static_cast<const D&>(answer));
}
template <class F, class U, class D> auto ChooserOf(Ending (F::*)(const U&, const D&) const) { return &Choose<F, U, D>; }
// Where the code alone does not tell:  Depends([](const UJoinClan& request, const DJoinClan& answer) -> Ending { ... })
template <class F> Ending Depends(F) { return {.choose = ChooserOf(&F::operator())}; }
}  // namespace ending

struct CodeRow {
    Norvane::ReturnCode code;  // none stands for all that have no row
    Ending ending;
};

// What the player sees meanwhile.
enum class Indicator { Plain, Purchase, None };

// A command of which only the number is known.
class AnyCommand {
public:
    using Codes = std::vector<CodeRow>;
    using Callback = Action<DBase&>;

    AnyCommand(const AnyCommand&) = delete;
    static const AnyCommand* Find(int mode);
    static std::vector<const AnyCommand*> All();
    int Mode() const { return mode; }
    // The parameters in JSON, by position.
    virtual void Send(const CommandParams& parameters, Callback callback) const = 0;

protected:
    AnyCommand(int mode, Codes codes, Indicator indicator);
    ~AnyCommand() = default;

    static Entity* Owner();  // of callbacks that nobody else would keep alive
    void ShowIndicator() const;
    // The gate that every answer passes. "Reply" is none if it could not be read.
    void Receive(int code, const Shared<DBase>& reply, const UBase& request, const Callback& callback) const;
    virtual void Merge(const UBase& request, DBase& reply) const = 0;

private:
    void Handle(const Shared<DBase>& reply, const UBase& request, const Callback& callback) const;
    Ending EndingOf(const UBase& request, const DBase& reply) const;

    const int mode;
    const Codes codes;
    const Indicator indicator;
    const AnyCommand* const next;
    static inline constinit const AnyCommand* first = nullptr;
};

template <class U, class D> class Command final : public AnyCommand {
public:
    using Steps = void (*)(const U& request, D& answer);

    explicit Command(Steps steps = nullptr, Codes codes = {}, Indicator indicator = Indicator::Plain)
        : AnyCommand(U().Mode(), std::move(codes), indicator), steps(steps) {}

    void operator()(const U& request, Action<D&> callback = {}) const {
        Send(request, callback ? Callback(Owner(), [callback](DBase& reply) { callback(static_cast<D&>(reply)); }) : Callback());
    }

    Asked<D> Ask(const U& request) const {
        return Asked<D>([&](Action<D&> callback) { (*this)(request, std::move(callback)); });
    }
    void Send(const CommandParams& parameters, Callback callback) const override {
        U request;
        request.SetAll(parameters);
        Send(request, std::move(callback));
    }

private:
    void Send(const U& request, Callback callback) const {
        ShowIndicator();
        auto receive = [this, request, callback](Response<D>& response) {
            int code = response.GetCode();
            auto* output = response.Output();
            Receive(code, output ? output->Params : nullptr, request, callback);
        };
        Engine::NetworkManager()->Send<D>(Request(request), Action<Response<D>&>(Owner(), receive), 0);
    }
    void Merge(const UBase& request, DBase& reply) const override {
        if (steps) steps(static_cast<const U&>(request), static_cast<D&>(reply));
    }

    const Steps steps;
};

}  // namespace game
