#include "game/ui/quest/entry/quest_info_modules.h"

#include "game/competitive/widgets/pvp_icons.h"
#include "game/ui/common/cards/ui_legion_symbol.h"
#include "game/ui/common/widgets.h"
#include "runtime/draw/markup.h"

namespace game {

REGISTER(QuestInfoModule)
REGISTER(QuestInfoBgModule)
REGISTER(QuestInfoTitleModule)
REGISTER(QuestInfoPowerModule)
REGISTER(QuestInfoDescriptionModule)
REGISTER(QuestInfoSpDescriptionModule)
REGISTER(QuestInfoMatchModule)
REGISTER(QuestInfoPVPModule)
REGISTER(QuestInfoTempleMatchModule)
REGISTER(QuestInfoWorldWarModule)
REGISTER(QuestInfoWorldBossModule)
REGISTER(QuestInfoRewardModule)
REGISTER(QuestEnterModule)
REGISTER(QuestQuataModule)

ETextColor DeckPowerColor(int referencePower, int deckPower) {
    if (deckPower > ToInt(std::ceil(float(referencePower) * 1.2f))) return ETextColor::Green;
    return deckPower < ToInt(std::ceil(float(referencePower) * 0.8f)) ? ETextColor::Red : ETextColor::White;
}

void QuestInfoBgModule::SetModule(EQuestInfoBgModule module) {
    for (auto& image : {backgroundL, backgroundLDeco, divideDecoTop, divideDecoBottom}) image->SetSpriteState(int(module));
}

void QuestInfoTitleModule::Set(const QuestData& questData, const SceneData& sceneData, int floor) {
    constexpr int bossState = 2;
    questModeBgSprites->SetSpriteState(questData.IsBossQuest() ? bossState : int(questData.BattleMode));
    questNameText->SetText(floor < 1 ? questData.NameMsg() : Game::GetMessage(questData.Name, floor));
    if (questData.BattleMode == EBattleMode::Defense) questNameText->SetTextColor(ETextColor::Blue);
    if (questData.BattleMode == EBattleMode::Offense) questNameText->SetTextColor(ETextColor::Yellow);
    timeLimitText->SetText(questData.GetTimeLimitText());
    questLevelText->SetText(Format("Lv.{0}", sceneData.Level));
}

void QuestInfoPowerModule::Set(int lowest, int deckPower) {
    powerLowest = lowest;
    SetDeckPower(deckPower);
}

void QuestInfoPowerModule::SetDeckPower(int deckPower) {
    powerLowestText->SetText(GeneralUtilities::ToAmountString(powerLowest));
    deckPowerText->SetText(GeneralUtilities::ToAmountString(deckPower));
    deckPowerText->SetTextColor(DeckPowerColor(powerLowest, deckPower));
}

void QuestInfoMatchModule::Set(const PVPRankData& rankData) {
    opponentNameText->SetText(EscapeMarkup(rankData.name));
    opponentLegionSymbol->UpdateSymbolData(rankData.symbol);
    tierIcon->Set(rankData.rankStar);
    rankMessageText->SetText(TableUtils::GetPvPRankMessage(rankData.rankStar));
}

void QuestInfoPVPModule::Set(const PVPMatchData& matchData) {
    constexpr auto unranked = "2320";
    auto& rank = *matchData.rankData;
    defencePower = matchData.defenseData->cardDeckScore;
    rankNumberText->SetText(rank.rankNumber < 1 ? Game::GetMessage(unranked) : ToText(rank.rankNumber));
    rankScoreText->SetText(GeneralUtilities::ToAmountString(rank.rankScore));
    combatPowerText->SetText(GeneralUtilities::ToAmountString(defencePower));
    offendWinCountText->SetText(ToText(rank.attackWin));
    defendWinCountText->SetText(ToText(rank.defenseWin));
    SetDeckPower(0);  // an empty deck's power of 0 is never published as a change
}

void QuestInfoPVPModule::SetDeckPower(int deckPower) {
    deckPowerText->SetText(GeneralUtilities::ToAmountString(deckPower));
    deckPowerText->SetTextColor(DeckPowerColor(defencePower, deckPower));
}

void QuestInfoTempleMatchModule::Set(const PVPMatchData& matchData) {
    templeLegionSymbol->UpdateSymbolData(matchData.rankData->symbol);
    templeDeckScoreText->SetText(GeneralUtilities::ToAmountString(matchData.defenseData->cardDeckScore));
    templeOpponentNameText->SetText(EscapeMarkup(matchData.rankData->name));
}

void QuestInfoWorldWarModule::Set(const QuestData& questData) {
    worldwarLegionSymbol->SetSprite(Game::GetWorldwarHeadIcon("head_camp_00"));
    worldwarLegionBoard->SetSprite(Game::GetHeadIcon("head_frame_03"));
    worldwarDeckScoreText->SetText(GeneralUtilities::ToAmountString(questData.PowerLowest));
    worldwarOpponentNameText->SetText(questData.NameMsg());
}

void QuestInfoWorldBossModule::SetLayout(const QuestData& questData) {
    questNameText->SetText(questData.NameMsg());
    questDescriptionText->SetText(questData.DescriptionMsg());
    timeLimitText->SetText(questData.GetTimeLimitText());
    questLevelText->SetText(Format("Lv.{0}", questData.Level));
}

void QuestInfoRewardModule::Set(const QuestStars& stars, std::span<const std::string> conditionMsg) {
    for (std::size_t i = 0; i < questStars.size(); ++i) questStars[i]->SetActive(i < stars.size() && stars.begin()[i]);
    for (std::size_t i = 0; i < conditionTexts.size(); ++i)
        conditionTexts[i]->SetText(i < conditionMsg.size() ? conditionMsg[i] : "");
}

void QuestEnterModule::Set(const QuestEnterData& data) {
    enterBtn->SetInteractable(true);
    enterImage->SetSpriteState(int(data.mode));
    SetShown(sweepBtn, data.canSweep && (!data.canSkip || data.isQuestCleared));
    sweepImage->SetSpriteState(data.isSweepUnlock ? 0 : 1);
    SetShown(skipBtn, data.canSkip && !data.isQuestCleared);
    enterEvent = data.enterEvent;
    sweepEvent = data.sweepEvent;
    skipEvent = data.skipEvent;
}

void QuestEnterModule::OnEnterBtnClick() {
    enterBtn->SetInteractable(false);
    enterEvent({this, [this] { enterBtn->SetInteractable(true); }});
}

void QuestQuataModule::RefreshQuestCount(const QuestQuota&, const QuestQuota& newCount) {
    constexpr auto entriesLeft = "2766", leftOfTotal = "1605";
    bool isLimited = newCount.total >= 1;
    quotaText->SetText(isLimited ? Game::GetMessage(entriesLeft, Game::GetMessage(leftOfTotal, newCount.left, newCount.total))
                                 : "");
    GetObject().SetActive(isLimited);
}

}  // namespace game
