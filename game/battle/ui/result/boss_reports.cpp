#include "game/battle/ui/result/boss_reports.h"

#include "game/battle/records/battle_result_data.h"
#include "game/battle/ui/battle_ui_utils.h"

namespace game {

REGISTER(BattleResultBossInfo)
REGISTER(BattleResultBossBanner)
REGISTER(BattleResultBossReport)
REGISTER(BattleResultWorldWarBossBanner)
REGISTER(BattleResultWorldWarInfo)
REGISTER(BattleResultWorldWarReport)

namespace {

constexpr double reportFade = 0.25;

// The message ids of the result line and the description line; either may be empty.
std::pair<const char*, const char*> BossResultMessages(const QuestData& quest, bool won) {
    auto* outcome = won ? "2603" : "2604";  // "Boss defeated!", "The boss survived"
    if (quest.QuestType == EQuestType::VipBoss)
        // "The area is safer now", "The boss still threatens the area"
        return {outcome, Game::IsCollabQuest(quest.QuestGroup) ? "" : won ? "2406" : "2407"};
    if (quest.QuestType == EQuestType::Relic) return {outcome, ""};
    if (quest.QuestType == EQuestType::ClanBoss) return {"2908", "2907"};  // "Clan boss", "Your damage counts for the whole clan"
    // "World boss", "You brought the boss down!", "Your damage has been recorded"
    if (EQuestTypeExtension::IsWorldBoss(quest.QuestType)) return {"2777", won ? "2378" : "2377"};
    return {"", ""};
}

}  // namespace

void BattleResultBossInfo::Set(const QuestData& quest, const BattleResultData& result) {
    auto [outcome, description] = BossResultMessages(quest, result.PlayerWin);
    resultText->SetText(MessageOf(outcome));
    resultDesTest->SetText(MessageOf(description));
    bg->SetActive(quest.QuestType != EQuestType::Relic);
}

void BattleResultBossBanner::Set(const QuestData& quest) {
    auto name = Format("bg_worldboss_{0:00}", quest.QuestGroup % 100);
    if (isLoading || !Game::CheckAssetExist(name)) return;
    SetShown(bossBanner, false);
    isLoading = true;
    auto onLoaded = [this](SpritePtr sprite) {
        if (sprite) bossBanner->SetSprite(std::move(sprite));
        SetShown(bossBanner, true);
        isLoading = false;
    };
    Game::LoadUIImage(name, {this, onLoaded});
}

void BattleResultBossReport::Set(const BattleResultData& result) {
    thisTurnDamage = result.BossThisTurnDamage;
    totalDamage = result.BossTotalDamage;
    FetchReward(result.QuestId, result.DropRewardList);
    CaculateAnchor(int(std::min(rewardMilestone.size(), milestoneIcons.size())));
    canvasGroup->SetAlpha(0);
    for (auto& icon : milestoneIcons) icon->GetRectTransform().SetAnchoredPosition({-3000, 0});
    for (auto& text : {milestoneDamageText, thisTurnDamageValueText, milestoneCountValueText, totalDamageValueText})
        text->SetText("");
    GetObject().SetActive(true);
}

void BattleResultBossReport::FetchReward(int questId, const std::vector<int>& idList) {
    bool isClanBoss = GameTable::QuestData(questId)->QuestType == EQuestType::ClanBoss;
    for (int id : idList)
        rewardMilestone.push_back(isClanBoss ? GameTable::ClanReward->Get(id)->Count
                                             : GameTable::WorldBossReward->Get(id)->Count);
}

void BattleResultBossReport::CaculateAnchor(int count) {
    for (int i = 0; i < count; ++i) anchors.push_back({(float(i) - float(count - 1) / 2) * (ICONWIDTH + SPACING), 0});
}

Routine BattleResultBossReport::ShowPerform() {
    FadeTo(canvasGroup, 1, reportFade);
    co_await Seconds(reportFade);
    if (anchors.empty()) milestoneCountValueText->SetText(" X 0");
    else co_await ShowMilestones();
    co_await RollNumber(thisTurnDamageValueText, thisTurnDamage);
    co_await RollNumber(totalDamageValueText, totalDamage);
}

Routine BattleResultBossReport::ShowMilestones() {
    double interval = 1.0 / double(anchors.size());
    for (std::size_t reached = 0; reached < anchors.size(); ++reached) {
        auto slot = anchors.size() - 1 - reached;
        MoveAnchored(&milestoneIcons[slot]->GetRectTransform(), anchors[slot], interval);
        co_await Seconds(interval);
        milestoneDamageText->SetText(Game::GetMessage("2774", rewardMilestone[reached]));
        milestoneCountValueText->SetText(Format(" X {0}", int(reached) + 1));
    }
    effect->SetActive(true);
}

Routine BattleResultBossReport::RollNumber(Ref<NorvaneText> text, float damage) {
    auto exact = GeneralUtilities::ToAmountString(damage);
    float bound = std::pow(10.f, float(exact.size()));
    for (double elapsed = 0; damage > 0 && elapsed < 0.75; elapsed += Clock::Delta()) {
        text->SetText(GeneralUtilities::ToAmountString(std::ceil(Random::visuals.Range(bound, damage))));
        co_await NextFrame();
    }
    text->SetText(exact);
}

void BattleResultWorldWarBossBanner::SetWorldWarBoss(const QuestData& quest) {
    GetObject().SetActive(true);
    if (auto unit = DataExtensions::GetBattleUnitData(quest)) SetSpriteOrDisable(*bossBanner, unit->WorldWarBossIcon());
    else
        LogError("BattleResultWorldWarBossBanner.SetWorldWarBoss unit == null,questData:" +
                 GameTable::RowToString("Quest", ToText(quest.Index)));
}

void BattleResultWorldWarInfo::Set(const BattleResultData& result) {
    int campId = Game::PlayerData()->worldwar->campId;
    worldWarSymbol->SetSprite(Game::GetWorldwarHeadIcon(Format("head_camp_0{0}", campId)));
    worldWarBoard->SetSprite(Game::GetHeadIcon("head_frame_03"));
    worldWarInfoText->SetText(Game::GetMessage("2537", Game::GetCampName(EWorldWar_Camp(campId))));  // "Fighting for {0}"
    feverEffect->SetActive(result.WorldWarFever);
    GetObject().SetActive(true);
}

void BattleResultWorldWarReport::Set(const BattleResultData& result) {
    GetObject().SetActive(true);
    damagePerPoint = result.ScoreConverRate;
    thisTurnDamage = ToInteger<std::int64_t>(RoundHalfEven(result.BossThisTurnDamage));
    totalScore = result.BossScore;
    scoreConvertText->SetText(Game::GetMessage("3720", damagePerPoint));
    LogInfo("scoreConvertStr:" + scoreConvertText->Text());
    scoreText->SetText("0");
    totalDamageText->SetText(ToText(thisTurnDamage, "N0"));
    canvasGroup->SetAlpha(0);
}

Routine BattleResultWorldWarReport::ShowPerform() {
    FadeTo(canvasGroup, 1, reportFade);
    co_await Seconds(2 * reportFade);
    if (thisTurnDamage < 1) co_return;
    double damage = double(thisTurnDamage);
    double duration = damagePerPoint > 0 ? std::min(3.0, 0.5 * std::sqrt(damage / damagePerPoint) + 0.3) : 0;
    for (double elapsed = 0; elapsed < duration; elapsed += Clock::Delta()) {
        double converted = damage * elapsed / duration;
        totalDamageText->SetText(ToText(damage - converted, "N0"));
        scoreText->SetText(ToText(RoundDown(converted / damagePerPoint), "N0"));
        co_await NextFrame();
    }
    totalDamageText->SetText("0");
    scoreText->SetText(ToText(totalScore, "N0"));
}

}  // namespace game
