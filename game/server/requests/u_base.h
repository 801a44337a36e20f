// The base of all game server requests. A request declares only its command number and its parameters:
//   struct UResetHero : UBase {
//       UResetHero() : UBase(MessageMode::U_RESET_HERO) {}
//       PARAM(0, CardUid, std::string)  // command.CardUid("a7") sets it, command.CardUid() reads it
//   };
#pragma once
#include "framework/net/request.h"
#include "game/server/records/message_mode.h"
#include "runtime/base/json.h"
#include "runtime/base/type.h"

namespace game {

class UBase : public IRequest {
public:
    explicit UBase(MessageMode mode) : mode(mode) {}
    int Mode() const override { return int(mode); }
    const CommandParams& Params() const override { return parameters; }
    void SetAll(CommandParams all) { parameters = std::move(all); }

    template <class T> void SetParams(std::string_view key, const T& value) { parameters[key].text = ToJson(value); }
    // Throws if the parameter is unset or is not a T.
    template <class T> T GetParams(std::string_view key) const {
        T value{};
        FromJson(parameters.At(key).text, value);
        return value;
    }

private:
    MessageMode mode;
    CommandParams parameters;
};

}  // namespace game

#define PARAM(position, Name, ...)                                         \
    __VA_ARGS__ Name() const { return GetParams<__VA_ARGS__>(#position); } \
    void Name(const __VA_ARGS__& value) { SetParams(#position, value); }
