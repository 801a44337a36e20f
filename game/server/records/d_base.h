// What the game server answers. A reply's record gives its number and adds its own fields:
//   struct DBuyPt : DBase {
//       DBuyPt() : DBase(MessageMode::D_BUY_PT) {}
//       int BuyPt = 0;
//       FIELDS(BASE(DBase), (BuyPt, "buyPt"))
//   };
#pragma once
#include "framework/net/response.h"
#include "game/server/records/message_mode.h"
#include "runtime/base/ordered_map.h"

namespace game {

class DBase : public IResponse {
public:
    FIELDS(diffItemCollection, diffCardCollection, Bubble)

    explicit DBase(MessageMode mode = {}) : mode(mode) {}
    int Mode() const override { return int(mode); }
    Norvane::ReturnCode ReturnCode() const override { return returnCode; }
    std::string ReturnMsg() const override { return returnMsg; }
    void SetReturnInfo(int code, const std::string& msg) override;
    std::string ErrorMsg() const;

    OrderedMap<int, int> diffItemCollection, diffCardCollection;  // seen for the first time
    OrderedMap<std::string, int> Bubble;                          // amounts to show floating, by icon

private:
    MessageMode mode;
    Norvane::ReturnCode returnCode;
    std::string returnMsg;
};

}  // namespace game
