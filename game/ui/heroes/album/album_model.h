// The album's model and view-model: illustrated cards that unlock with the player's progress and grant player-wide buffs.
#pragma once

#include "game/ui/heroes/common/hero_utils.h"

namespace game {

ENUM(EAlbumCardStatus, Locked, Unlockable, Unlocked)
ENUM(EAlbumBuffType, Unknown = -1, Hp, Attack, CriticalDamage, AttackSpeed, MoveSpeed)

struct AlbumBuffData {
    EAlbumBuffType type = EAlbumBuffType::Unknown;
    float value = 0;  // a fraction
};

struct AlbumCardData {
    AlbumCardData(const CollectionData& row, EAlbumCardStatus status, std::string unlockMsg);
    static EAlbumBuffType GetBuffType(CommandContentType command);

    const int id, group;
    const std::string name, content, heroName, cardPreviewImgId, cardImgId;
    const EAlbumUnlockType unlockType;
    const int unlockParam, unlockCount;
    const std::string unlockMsg;
    const std::vector<AlbumBuffData> buffs;
    EAlbumCardStatus status;
};

using AlbumCardPtr = Shared<AlbumCardData>;
using AlbumCards = Shared<std::vector<AlbumCardPtr>>;
using AlbumBuffs = Shared<const std::vector<AlbumBuffData>>;  // replaced on a change, so that its property notifies

class IAlbumModel : public UIModelBase {
public:
    virtual AlbumCards GetCards() const = 0;
    virtual AlbumBuffs GetBuffs() const = 0;
    virtual void UnlockCard(int cardId, Action<AlbumCardPtr, AlbumBuffs> callback) = 0;  // calls back only on success
    virtual bool CheckUnlockableCard(int cardId) const = 0;
};

// A snapshot of the player's records.
class AlbumModel final : public IAlbumModel {
public:
    AlbumModel();
    static EAlbumCardStatus StatusOf(const CollectionData& row);
    static bool IsUnlockable(int cardId);  // by the current records

    AlbumCards GetCards() const override { return cardList; }
    AlbumBuffs GetBuffs() const override { return buffList; }
    void UnlockCard(int cardId, Action<AlbumCardPtr, AlbumBuffs> callback) override;
    bool CheckUnlockableCard(int cardId) const override { return IsUnlockable(cardId); }

private:
    void SumBuffs();

    AlbumCards cardList = MakeShared<std::vector<AlbumCardPtr>>();
    AlbumBuffs buffList;
};

struct AlbumUnionData {
    bool operator==(const AlbumUnionData&) const = default;
};

struct AlbumEventData {
    Action<int> UnlockCard, GetTipMsg;  // both take a card id
    bool operator==(const AlbumEventData&) const = default;
};

class AlbumViewModel : public UIViewModelBase {
public:
    static bool CheckUnlockableCard(PromptNode& node);

    void Init();
    void UnlockCard(int cardId);

    BindableProperty<AlbumUnionData> UnionData;
    BindableProperty<AlbumEventData> EventData;
    BindableProperty<AlbumCards> CardListData;
    BindableProperty<AlbumCardPtr> UnlockCardData;  // the card unlocked last
    BindableProperty<AlbumBuffs> BuffListData;

private:
    Shared<IAlbumModel> model = MakeShared<AlbumModel>();
};

}  // namespace game
