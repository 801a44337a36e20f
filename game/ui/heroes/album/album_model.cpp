/*
 * Builds the album's cards from the collection table and the player's records, and turns an unlock
 * request into changed cards and buff totals. The model's constructor takes each row's status and
 * hint once, then adds up the buffs of the unlocked cards. An unlock goes from the view-model to
 * the model and on to the server; a successful response marks the shared card, renews the totals
 * and comes back through the callback into the bound properties. The static checks read the
 * records directly, so a prompt can be decided without a model.
 */
#include "game/ui/heroes/album/album_model.h"

#include "game/ui/common/display_names.h"

namespace game {

using namespace heroes;

PROMPT_CHECKS(AlbumViewModel, CheckUnlockableCard)

namespace {

// Falls back to a static empty record, so the returned reference stays valid when there is no
// player or no records yet; each card then counts as having no progress and no reward taken.
const NoviceQuestData& AlbumRecord() {
    static const NoviceQuestData empty;
    auto& player = Game::PlayerData();
    return player && player->records ? player->records->collectMap : empty;
}

// A row without an entry in the record map has progress 0.
int ProgressOf(const CollectionData& row) {
    auto* progress = AlbumRecord().recordMap.Find(row.Index);
    return progress ? *progress : 0;
}

// The text is made from the progress at the time of the call, and the model calls this once per
// card, so the numbers in it stay as they were when the model was built.
std::string UnlockHint(const CollectionData& row) {
    auto reach = [&](EQualityColor color, int stars) {
        // "Raise {0} to unlock", ": {0} ★{1}"
        return Game::GetMessage("3620", MessageOf(row.HeroNameId) + Game::GetMessage("3625", QualityName(color), stars));
    };
    switch (row.QuestType) {
        case EAlbumUnlockType::Hero: {
            // For this type QuestCount is not an amount but the id of a unit row, whose quality
            // and star are the goal to show.
            auto& unit = *GameTable::BattleUnitData(row.QuestCount);
            return reach(unit.Quality, unit.Star);
        }
        // Here QuestCount is the star to reach, and the color is fixed to red.
        case EAlbumUnlockType::Bond: return reach(EQualityColor::Red, row.QuestCount);
        case EAlbumUnlockType::ItemConsume:
            // "Spend {0} to unlock ({1}/{2})"
            return Game::GetMessage("3621", GameTable::ItemData(row.QuestParam)->NameMsg(), ProgressOf(row), row.QuestCount);
        case EAlbumUnlockType::Weapon: {
            auto color = EItemColor(row.QuestParam);
            // "Obtain {0} weapons to unlock ({1}/{2})"
            return Game::GetMessage("3622", color == EItemColor::Grey ? "" : Game::GetEnumMessage(color), ProgressOf(row),
                                    row.QuestCount);
        }
        // "Recruit soldiers of this race to unlock ({0}/{1})"
        case EAlbumUnlockType::Race: return Game::GetMessage("3623", ProgressOf(row), row.QuestCount);
        // An empty hint; for the Unknown type the view shows a fixed message instead of it.
        default: return "";
    }
}

// Gives one entry per command that maps to an album buff and skips the others. The same type may
// occur twice, since SumBuffs adds the entries up by type.
std::vector<AlbumBuffData> BuffsOf(const CollectionData& row) {
    std::vector<AlbumBuffData> buffs;
    // An id below 1 means that the card grants no buff, so the buff table must not be asked for
    // it.
    if (row.RewardBuffId < 1) return buffs;
    // The critical damage amount is the command's second argument; for the other types it is the
    // first.
    for (auto* command : GameTable::BuffData(row.RewardBuffId)->CommandList())
        if (auto type = AlbumCardData::GetBuffType(command->commandType); type != EAlbumBuffType::Unknown)
            buffs.push_back({type, command->commandArgs[type == EAlbumBuffType::CriticalDamage ? 1 : 0]});
    return buffs;
}

}  // namespace

AlbumCardData::AlbumCardData(const CollectionData& row, EAlbumCardStatus status, std::string unlockMsg)
    : id(row.Index),
      group(row.Group),
      name(MessageOf(row.NameId)),
      content(MessageOf(row.ContentId)),
      heroName(MessageOf(row.HeroNameId)),
      cardPreviewImgId(row.CardPreviewId),
      cardImgId(row.CardId),
      unlockType(row.QuestType),
      unlockParam(row.QuestParam),
      unlockCount(row.QuestCount),
      unlockMsg(std::move(unlockMsg)),
      buffs(BuffsOf(row)),
      status(status) {}

// The enum names differ on the two sides: CombatPower becomes Attack and CriticalHit becomes
// CriticalDamage. Unknown tells BuffsOf to drop the command.
EAlbumBuffType AlbumCardData::GetBuffType(CommandContentType command) {
    switch (command) {
        case CommandContentType::MoveSpeed: return EAlbumBuffType::MoveSpeed;
        case CommandContentType::AttackSpeed: return EAlbumBuffType::AttackSpeed;
        case CommandContentType::CombatPower: return EAlbumBuffType::Attack;
        case CommandContentType::CriticalHit: return EAlbumBuffType::CriticalDamage;
        case CommandContentType::MaxHpAdjust: return EAlbumBuffType::Hp;
        default: return EAlbumBuffType::Unknown;
    }
}

AlbumModel::AlbumModel() {
    for (auto& [id, row] : GameTable::Collection->DataMap)
        cardList->push_back(MakeShared<AlbumCardData>(*row, StatusOf(*row), UnlockHint(*row)));
    // Must follow the loop, because the totals are taken from the statuses of the finished cards.
    SumBuffs();
}

// The order of the tests matters: an Unknown row stays Locked even if its reward is recorded, and
// a recorded reward wins over any progress.
EAlbumCardStatus AlbumModel::StatusOf(const CollectionData& row) {
    using enum EAlbumUnlockType;
    if (row.QuestType == Unknown) return EAlbumCardStatus::Locked;
    if (std::ranges::count(AlbumRecord().rewardList, row.Index)) return EAlbumCardStatus::Unlocked;
    if (row.QuestType < Hero || row.QuestType > Race) return EAlbumCardStatus::Locked;
    // QuestCount is a unit id or a star for Hero and Bond, so it can't be compared with progress;
    // a progress of 1 is enough there. For the others it is the amount: with a QuestCount of 10,
    // progress 9 is Locked and 10 is Unlockable.
    int needed = row.QuestType == Hero || row.QuestType == Bond ? 1 : row.QuestCount;
    return ProgressOf(row) >= needed ? EAlbumCardStatus::Unlockable : EAlbumCardStatus::Locked;
}

// Works out the status anew instead of reading a card's stored one. An unknown id is logged and
// answers false.
bool AlbumModel::IsUnlockable(int cardId) {
    auto row = GameTable::Collection->Find(cardId);
    if (!row) LogError(Format("[AlbumModel] CheckUnlockableCard: 無法找到指定ID {0} 的卡片資料", cardId));  // no such card
    return row && StatusOf(*row) == EAlbumCardStatus::Unlockable;
}

// Adds up by type over the unlocked cards: Attack buffs of 0.02 and 0.03 become one entry of 0.05.
// A type that no unlocked card grants has no entry at all, so readers must treat a missing type as
// 0.
void AlbumModel::SumBuffs() {
    std::map<EAlbumBuffType, float> sums;
    for (auto& card : *cardList)
        if (card->status == EAlbumCardStatus::Unlocked)
            for (auto& buff : card->buffs) sums[buff.type] += buff.value;
    std::vector<AlbumBuffData> totals;
    for (auto& [type, value] : sums) totals.push_back({type, value});
    // A new list is assigned rather than the old one edited, so whoever still holds the previous
    // list sees no change in it.
    buffList = MakeShared<const std::vector<AlbumBuffData>>(std::move(totals));
}

void AlbumModel::UnlockCard(int cardId, Action<AlbumCardPtr, AlbumBuffs> callback) {
    auto found = std::ranges::find(*cardList, cardId, [](auto& card) { return card->id; });
    if (found == cardList->end()) {
        // "No such card: no request is sent"
        LogError(Format("[AlbumModel] UnlockCard: 無法找到指定ID {0} 的卡片資料，停止呼叫API", cardId));
        return;
    }
    UReceiveCollectReward command;
    command.id(cardId);
    // The lambda shares ownership of the card, so the response changes the same object that the
    // list and the view hold.
    auto onResponse = [this, card = *found, callback](DReceiveCollectReward& response) {
        // On failure nothing changes and the callback is not run; the card stays Unlockable.
        if (!response.Succeeded()) return;
        // The status has to change before SumBuffs, which counts only unlocked cards, and before
        // the callback, whose receivers redraw the card from it.
        card->status = EAlbumCardStatus::Unlocked;
        Game::AddOrUpdateAlbumNode(card->id);
        SumBuffs();
        PlayerBuffCaculator::Instance().StartCalculate(EPlayerBuffType::Album);
        Game::EventManager().SendEvent(EUIEvent::UpdateAlbumBuff);
        callback(card, buffList);
    };
    ServerAPI::RequestReceiveCollectReward(command, {this, onResponse});
}

// A sub-id that is not a number gives 0, which answers false here before IsUnlockable could log it
// as a missing card.
bool AlbumViewModel::CheckUnlockableCard(PromptNode& node) {
    int cardId = NumericSubId(node);
    return Game::PlayerData() && cardId && AlbumModel::IsUnlockable(cardId);
}

// Call it after the view is bound, as the values set here are what fills the view. UnlockCardData
// is left alone, because no card has been unlocked yet.
void AlbumViewModel::Init() {
    UnionData.SetValue({});
    EventData.SetValue({{this, &AlbumViewModel::UnlockCard}, {}});
    CardListData.SetValue(model->GetCards());
    BuffListData.SetValue(model->GetBuffs());
}

void AlbumViewModel::UnlockCard(int cardId) {
    // Runs only after a successful response. It publishes the card first, then the new totals,
    // each through its own property.
    auto onUnlocked = [this](AlbumCardPtr card, AlbumBuffs buffs) {
        UnlockCardData.SetValue(std::move(card));
        BuffListData.SetValue(std::move(buffs));
    };
    model->UnlockCard(cardId, {this, onUnlocked});
}

}  // namespace game
