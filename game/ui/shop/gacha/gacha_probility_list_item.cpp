#include "game/ui/shop/gacha/gacha_probility_list_item.h"
#include "game/ui/common/tips/ui_tip.h"
#include "game/ui/common/widget_utils.h"
#include "game/ui/shop/gacha/gacha_rules.h"

namespace game {

REGISTER(GachaProbilityListItem)

namespace {

constexpr int fragmentRewardType = 3;

void OpenUnitTip(Shared<const BattleUnitData> unit) {
    UITip::OpenCard(std::move(unit), Game::PlayerData()->stats->level, nullptr, 0, true);
}

}  // namespace

void GachaProbilityListItem::Set(const ShowData& showData, float firstGachaProbility) {
    SetShown(itemIcon, false);
    if (showData.rewardType != unitRewardType) {
        LogError(Format("錯誤 showData.rewardType={0}", showData.rewardType));  // wrong reward type
        return;
    }
    ShowUnit(*GameTable::BattleUnitData(showData.rewardId));
    ShowOdds(showData.rewardQty, firstGachaProbility);
}

void GachaProbilityListItem::Set(const ProbData& probData) {
    SetShown(itemIcon, false);
    itemButton->OnClick.Clear();
    if (probData.rewardType == unitRewardType) {
        auto unit = GameTable::BattleUnitData(probData.rewardId);
        ShowUnit(*unit);
        itemButton->OnClick += {this, [unit] { OpenUnitTip(unit); }};
    } else if (probData.rewardType == itemRewardType || probData.rewardType == fragmentRewardType) {
        ShowItem(GameTable::ItemData(probData.rewardId));
    } else {
        LogError(Format("錯誤probData.rewardType={0}", probData.rewardType));  // wrong reward type
        return;
    }
    ShowOdds(probData.rewardQty, probData.prob);
}

void GachaProbilityListItem::ShowUnit(const BattleUnitData& unit) {
    itemTypeText->SetText(Game::GetMessage("1300"));  // hero
    itemTypeText->Label().SetColor(Game::GetQualityColor(unit.Quality));
    classBg->SetSprite(Game::GetBgItemASprite(unit.Quality));
    itemNameText->SetText(unit.NameMsg());
}

void GachaProbilityListItem::ShowItem(const ItemRow& item) {
    bool isSoldier = item->Type == EItemType::SoldierType;
    itemTypeText->SetText(Game::GetMessage(isSoldier ? "204" : item->IsWeapon() ? "1324" : "224"));  // soldier, weapon, item
    itemTypeText->Label().SetColor(Game::GetQualityColor(item->Color));
    classBg->SetSprite(Game::GetBgItemASprite(item->Color));
    itemNameText->SetText(item->NameMsg());
    auto onClicked = [=, this] {
        if (isSoldier) OpenUnitTip(GameTable::BattleUnit->GetGroup(item->Info01).at(0));
        else if (item->IsWeapon()) UITip::OpenEquipment(item, true);
        else UITip::OpenItem(item, {GetObject().GetInParents<UICanvasBase>(), &UICanvasBase::Close});
    };
    itemButton->OnClick += {this, onClicked};
}

void GachaProbilityListItem::ShowOdds(int amount, float probability) {
    itemCountText->SetText(Format("x{0}", amount));
    itemProbText->SetText(GeneralUtilities::ToPercent(probability));
}

}  // namespace game
