// Tips: small read-only windows that explain a card, an item, a skill or a term. Use the static openers:
//
//   UITip::OpenItem(GameTable::ItemData(id));
//
// Each kind has one window per scene. A request is dropped while that window's template is still loading.
#pragma once
#include "game/competitive/forward.h"
#include "game/social/forward.h"
#include "game/ui/common/cards/star_layout.h"
#include "game/ui/common/forward.h"
#include "game/ui/common/popups/ui_popup_base.h"

namespace game {

class UITip : public UIPopupBase {
    COMPONENT(UITip, UIPopupBase)
    FIELDS(card, equipment, item, message, skill, heroStoryReward, threeStarDrop, messageReward, pvpReward, clanBuff)

public:
    static constexpr const char* AssetName_Card = "ui_tip_card";
    static constexpr const char* AssetName_Equipment = "ui_tip_equipment";
    static constexpr const char* AssetName_Item = "ui_tip_item";
    static constexpr const char* AssetName_Message = "ui_tip_message";
    static constexpr const char* AssetName_Skill = "ui_tip_skill";
    static constexpr const char* AssetName_HeroStoryReward = "ui_tip_hero_story_reward";
    static constexpr const char* AssetName_ThreeStarDrop = "ui_tip_three_star_drop";
    static constexpr const char* AssetName_MessageReward = "ui_tip_message_reward";
    static constexpr const char* AssetName_PvpReward = "ui_tip_pvp_reward";
    static constexpr const char* AssetName_ClanBuff = "ui_tip_clan_buff";

    using ItemRow = Shared<const ItemData>;
    using OwnedItem = Shared<PlayerItemData>;

    // With canSwitchMax a toggle previews the last upgrade stage.
    static void OpenCard(Shared<const BattleUnitData> data, int level, OwnedItem weapon = nullptr, int plus = 0,
                         bool canSwitchMax = false);
    static void OpenCard(const PlayerCardData& data, int level, OwnedItem weapon = nullptr, int plus = 0,
                         bool canSwitchMax = false);
    static void OpenOwnedCard(const PlayerCardData& card);  // with all bonuses, like the hero's or troop's own screen
    static void OpenEquipment(ItemRow data, bool canSwitchMax = false);
    static void OpenEquipment(OwnedItem data, bool canSwitchMax = false);
    static void OpenEquipment(const std::string& uid, bool canSwitchMax = false);

    // onGuide runs after a "go" button has opened another screen.
    static void OpenItem(ItemRow data, Action<> onGuide = {}) {
        OpenItem(std::move(data), /*showGuideBtn=*/true, /*showNotEnoughTip=*/false, std::move(onGuide));
    }
    static void OpenItem(ItemRow data, bool showGuideBtn, Action<> onGuide = {}) {
        OpenItem(std::move(data), showGuideBtn, false, std::move(onGuide));
    }
    static void OpenItem(ItemRow data, bool showGuideBtn, bool showNotEnoughTip, Action<> onGuide = {});

    static void OpenMessage(ETipMessage type);
    template <class... T>
    static void OpenMessage(std::string_view titleIdx, std::string_view contentIdx, const T&... contentArgs) {
        OpenMessageDirect(Game::GetMessage(titleIdx), Game::GetMessage(contentIdx, contentArgs...));
    }
    static void OpenMessageDirect(std::string title, std::string content);
    static void OpenMessageReward(std::string title, std::string content, OrderedMap<int, int> rewards);

    static void OpenSkill(const FinalStats& stats, int skillIdx, bool unlockBond);
    static void OpenWingmanSkill(const FinalStats& stats, int skillIdx);
    static void OpenHeroStoryReward(int heroId);
    static void OpenThreeStarDrop(Shared<const QuestData> data);

    static void OpenPvpReward();
    static void OpenWorldBossReward(int groupId);
    static void OpenClanBuff(std::vector<ClanLevelBonusData> bonuses);

    // Takes input at once, and leaves the music and the scene's camera alone.
    void Open(Action<> closed = {}) override;

    // A template binds exactly one of these.
    Ref<TipCard> card;
    Ref<TipEquipment> equipment;
    Ref<TipItem> item;
    Ref<TipMessage> message;
    Ref<TipSkill> skill;
    Ref<TipHeroStoryReward> heroStoryReward;
    Ref<TipThreeStarDrop> threeStarDrop;
    Ref<TipMessageReward> messageReward;
    Ref<TipPvpReward> pvpReward;
    Ref<TipClanBuff> clanBuff;
};

// Makes a button open the fixed tip of a type.
class TipMessageButton : public Component {
    COMPONENT(TipMessageButton, Component)
    FIELDS(btn, Type)

public:
    ETipMessage Type{};

protected:
    void Awake() override;

private:
    Ref<NorvaneButton> btn;
};

}  // namespace game
