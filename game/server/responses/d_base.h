// The base of all game server responses. A response declares its number and its own fields:
//   struct DExpelMember : DBase {
//       DExpelMember() : DBase(MessageMode::D_EXPEL_MEMBER) {}
//       int Headcount = 0;
//       FIELDS(BASE(DBase), (Headcount, "headcount"))
//   };
#pragma once
#include "framework/net/response.h"
#include "game/common.h"
#include "game/server/records/message_mode.h"
#include "runtime/base/ordered_map.h"

namespace game {

// Player records changed by a command: each is complete and holds the new total.
using ChangedItems = std::vector<Shared<PlayerItemData>>;
using ChangedCards = std::vector<Shared<PlayerCardData>>;
using ChangedDecks = OrderedMap<std::string, Shared<PlayerDeckData>>;
using ChangedMails = OrderedMap<std::string, Shared<MailData>>;
// Amounts gained by item or card id, for display only.
using Amounts = OrderedMap<int, int>;

class DBase : public IResponse {
public:
    FIELDS(careerRecordMap, diffItemCollection, diffCardCollection, Bubble)

    explicit DBase(MessageMode mode = {}) : mode(mode) {}
    int Mode() const override { return int(mode); }
    Norvane::ReturnCode ReturnCode() const override { return returnCode; }
    std::string ReturnMsg() const override { return returnMsg; }
    void SetReturnInfo(int code, const std::string& msg) override;
    virtual void GenerateFakeResponse();  // makes it a success, for commands that no server handles
    bool Succeeded() const { return returnCode == EReturnCodeCommon::RETURN_SUCCESS; }
    std::string ErrorMsg() const;

    Shared<CareerRecordData> careerRecordMap;
    OrderedMap<int, int> diffItemCollection, diffCardCollection;  // obtained for the first time
    OrderedMap<std::string, int> Bubble;                          // floating reward amounts, by icon

private:
    MessageMode mode;
    Norvane::ReturnCode returnCode;
    std::string returnMsg;
};

}  // namespace game
