#include "game/ui/shop/gacha/ui_first_gacha.h"

#include "game/ui/common/popups/ui_material_list.h"
#include "game/ui/common/tutorial_manager.h"

namespace game {

REGISTER_SCREEN(UIFirstGacha, UIFirstGacha::AssetName)

namespace {

void SortByOrder(std::vector<ShowData>& entries) { std::ranges::stable_sort(entries, std::greater(), &ShowData::order); }

}  // namespace

void UIFirstGacha::Awake() {
    UIGacha::Awake();
    if (Preferences::GetInt("FirstGachaTutorial") != 0) return;
    TutorialManager::instance().Init();
    tutorialId = ToInt(Game::GetParameterTableValue("FIRST_GACHA_TUTORIAL"));
}

void UIFirstGacha::Open(Action<> closed) {
    UIGacha::Open(std::move(closed));
    SetShown(uiGachaBannerItem, true);
    ServerAPI::RequestGetNewbie({this, &UIFirstGacha::SetupFirstGachaContent});
}

void UIFirstGacha::OpenToChoose(Action<const UnitIds&> callback) {
    onChosen = std::move(callback);
    Open();
}

void UIFirstGacha::Close() {
    std::exchange(onChosen, {})({});
    UIGacha::Close();
}

void UIFirstGacha::SetupFirstGachaContent(DNewbieList& lists) {
    std::vector<ShowData> listShowDataHero;
    for (auto* list : {&lists.newbieGacha, &lists.extraGacha}) {
        std::erase_if(*list, [](auto& entry) { return !GameTable::BattleUnit->Get(entry.rewardId, IfMissing::LogError); });
        SortByOrder(*list);
        std::ranges::copy_if(*list, std::back_inserter(listShowDataHero), &ShowData::show);
    }
    SortByOrder(listShowDataHero);
    ListGachaHero.clear();
    listShowDataOther.clear();
    for (auto& entry : lists.newbieGacha)
        (GameTable::BattleUnitData(entry.rewardId)->IsHero() ? ListGachaHero : listShowDataOther).push_back(entry);
    listSpecialGacha = std::move(lists.extraGacha);
    SetGuide();
    textSummonNameTen->SetText(Game::GetMessage("1535", 10));
    SetShowcase(std::move(listShowDataHero));

    if (auto tutorial = tutorialId == -1 ? nullptr : GameTable::Tutorial->GetAfterBattleData(std::exchange(tutorialId, -1))) {
        Game::EventLogProcessor().SendEvent(EventLogPoint::TutorialFirstGacha);
        TutorialManager::instance().StartTutorial(tutorial, {});
    }
}

bool UIFirstGacha::CheckHasLists() const {
    if (ListGachaHero.empty()) LogError("要有首抽資料才能按");  // there is no first summon
    return !ListGachaHero.empty();
}

UIFirstGacha::UnitIds UIFirstGacha::Draw(const std::vector<ShowData>& special, const std::vector<ShowData>& heroes,
                                         Random& random) {
    UnitIds drawn;
    std::int64_t totalWeight = 0;
    for (auto& entry : special) totalWeight += std::max(entry.prob, 0);
    auto point = random.Range(std::int64_t(0), totalWeight);
    auto picked = std::ranges::find_if(special, [&](auto& entry) { return (point -= std::max(entry.prob, 0)) < 0; });
    if (picked != special.end()) drawn.push_back(picked->rewardId);
    int excludedGroup = drawn.empty() ? 0 : GameTable::BattleUnitData(drawn[0])->GroupIndex;

    for (int order : {1, 2, 3}) {
        UnitIds candidates;
        for (auto& entry : heroes)
            if (entry.order == order && GameTable::BattleUnitData(entry.rewardId)->GroupIndex != excludedGroup)
                candidates.push_back(entry.rewardId);
        if (!candidates.empty()) drawn.push_back(candidates[std::size_t(random.Range(0, int(candidates.size())))]);
    }
    return drawn;
}

void UIFirstGacha::OnClickBtnSummon(int) {
    if (!CheckHasLists() || (IsPerforming() && !IsResultShown())) return;
    gachaCount = 10;
    ++summonCount;
    currentGachaListBattleUnitId = Draw(listSpecialGacha, ListGachaHero, Random::visuals);

    auto summon = MakeShared<DBuyGacha>();
    summon->effect = 1;
    auto add = [&](int unitId) { summon->RewardUi.push_back({RewardType::Hero, 0, unitId, "", 1}); };
    std::ranges::for_each(currentGachaListBattleUnitId, add);
    for (auto& entry : listShowDataOther) add(entry.rewardId);
    BeginSummon(summon, EPartical::Blue);
}

EGachaItemQuality UIFirstGacha::QualityOf(const GachaRewardUIData& result) const {
    return EnumConvert::ToGachaItemQuality(GameTable::BattleUnitData(result.card_id)->Quality);
}

void UIFirstGacha::OnClickBtnResultOk() {
    std::exchange(onChosen, {})(currentGachaListBattleUnitId);
    UIGacha::OnClickBtnResultOk();
    Close();
}

void UIFirstGacha::OnClickBtnInfo() {
    if (auto* entry = CurrentShowcase()) UITip::OpenCard(GameTable::BattleUnitData(entry->rewardId), 1, nullptr, 0, true);
}

void UIFirstGacha::OnClickBtnProbility() {
    if (!CheckHasLists()) return;
    WithScreen<UIMaterialList>([shown = listShowRewardData](UIMaterialList& list) {
        list.Set("1502", "1515", shown);  // "Summon odds"
        list.Open();
    });
}

}  // namespace game
