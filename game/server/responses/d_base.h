// What the game server answers. A reply's record gives its number and adds its own fields:
//   struct DExpelMember : DBase {
//       DExpelMember() : DBase(MessageMode::D_EXPEL_MEMBER) {}
//       int Headcount = 0;
//       FIELDS(BASE(DBase), (Headcount, "headcount"))
//   };
#pragma once
#include "framework/net/response.h"
#include "game/server/records/message_mode.h"
#include "runtime/base/ordered_map.h"

namespace game {

struct CareerRecordData;
struct MailData;
struct PlayerCardData;
struct PlayerDeckData;
struct PlayerItemData;

// Records of the player that a command has changed: the whole record, with its new amount.
using ChangedItems = std::vector<Shared<PlayerItemData>>;
using ChangedCards = std::vector<Shared<PlayerCardData>>;
using ChangedDecks = OrderedMap<std::string, Shared<PlayerDeckData>>;
using ChangedMails = OrderedMap<std::string, Shared<MailData>>;
// What was gained of each item or card, only to be shown.
using Amounts = OrderedMap<int, int>;

class DBase : public IResponse {
public:
    FIELDS(careerRecordMap, diffItemCollection, diffCardCollection, Bubble)

    explicit DBase(MessageMode mode = {}) : mode(mode) {}
    int Mode() const override { return int(mode); }
    Norvane::ReturnCode ReturnCode() const override { return returnCode; }
    std::string ReturnMsg() const override { return returnMsg; }
    void SetReturnInfo(int code, const std::string& msg) override;
    std::string ErrorMsg() const;

    Shared<CareerRecordData> careerRecordMap;
    OrderedMap<int, int> diffItemCollection, diffCardCollection;  // seen for the first time
    OrderedMap<std::string, int> Bubble;                          // amounts to show floating, by icon

private:
    MessageMode mode;
    Norvane::ReturnCode returnCode;
    std::string returnMsg;
};

}  // namespace game
