#include "game/ui/progression/achievements/lord_achievement.h"

#include "framework/core/prompt/prompt_check.h"
#include "game/ui/progression/claims/claim_utils.h"
#include "game/ui/progression/lord/ui_lord.h"

namespace game {

REGISTER(LordAchievementCategory)
REGISTER(LordAchievement)
PROMPT_CHECKS(LordAchievement, CheckLordAchievementPromp)

namespace {

OrderedMap<int, int> ScoresOf(EBadgeType type) {
    auto* data = Game::PlayerData()->records->badgeMap.Find(type);
    return data ? data->score : OrderedMap<int, int>();
}

// The titles by category key.
OrderedMap<int, std::string> CategoriesOf(EBadgeType type) {
    OrderedMap<int, std::string> titles;
    if (type == EBadgeType::quest) {
        titles[0] = Game::GetMessage("1599");
    } else if (type == EBadgeType::mainstory) {
        for (auto& story : Game::GetOpenedMainStoryData(EMainStoryDifficulty::Level1)) titles[story->Index] = story->NameMsg();
    } else {
        for (auto weapon : {EWeapon::Melee, EWeapon::Ranged, EWeapon::Magic})
            titles[type == EBadgeType::hero ? int(weapon) : int(EnumConvert::ToItemType(weapon))] = Game::GetEnumMessage(weapon);
    }
    return titles;
}

int CategoryOf(int badgeKey, const BadgeRecord& first) {
    switch (first.Type) {
        case EBadgeType::hero: return int(GameTable::BattleUnitData(first.Id)->Weapon);
        case EBadgeType::weapon: return int(GameTable::ItemData(first.Id)->Type);
        case EBadgeType::mainstory: return badgeKey / 100;
        default: return 0;
    }
}

}  // namespace

void LordAchievementCategory::Init(std::string_view categoryName, EBadgeType badgeType, int categoryKey) {
    titleText->SetText(categoryName);
    score = ScoresOf(badgeType)[categoryKey];
    SetScoreText();
    AchievementBonus bonus(badgeType, categoryKey);
    bonus.ShowKind(*buffTypeTipButton);
    buffAmountText->SetText(DataExtensions::BuffValueToString(bonus.TotalAt(score)));
    SetClickHandler(infoButton, {this, [=, this] { buffInfoWindow->Set(badgeType, categoryKey, score); }});
}

void LordAchievementCategory::AddBadge(int group, BadgeLevels records, Action<UIBadgeAchievement&> callback) {
    auto& badge = AddEntry(badgeTemplate, *contentRt);
    badge.Setup(group, std::move(records), std::move(callback));
    maxScore += badge.ScoreMax();
    SetScoreText();
}

bool LordAchievement::CheckLordAchievementPromp(PromptNode& node) {
    constexpr std::pair<const char*, EBadgeType> prefixes[] = {{"lordHero", EBadgeType::hero},
                                                               {"lordEquipment", EBadgeType::weapon},
                                                               {"lordMainstory", EBadgeType::mainstory},
                                                               {"lordCareerQuest", EBadgeType::quest}};
    for (auto [prefix, type] : prefixes)
        if (node.Id().starts_with(prefix)) return HasClaimableBadge(type, std::atoi(PromptNodeExtension::GetSubID(node).c_str()));
    return false;
}

void LordAchievement::Awake() {
    getAllRewardBtn->OnClick += {this, [this] { Collect({}, {}); }};
    submenuToggleGroup->OnToggleValueChanged += {this, [this](int index, bool) {
                                                     shownType = EBadgeType((*submenuToggleGroup)[index].handlerId);
                                                     Refresh();
                                                     ScrollToTop(*scroll);
                                                 }};
}

void LordAchievement::Init() {
    shownType = EBadgeType::hero;
    submenuToggleGroup->NotifyToggles(0);
    (*submenuToggleGroup)[2].GetObject().SetActive(Game::GetParameterTableValue("LORD_MAINSTORY_ENABLE") > 0);
    ScrollToTop(*scroll);
}

void LordAchievement::Dispose() {
    tipWindow->CloseWindow();
    buffInfoWindow->CloseWindow();
    ClearEntries(*scroll->content);
}

bool LordAchievement::TryCloseOpenedPanel() {
    bool isOpen = tipWindow->IsOpen();
    tipWindow->CloseWindow();
    return isOpen;
}

void LordAchievement::Refresh() {
    if (!GetObject().IsActive()) return;
    for (int i = 0; auto& caption : achievementScores) {
        int total = 0;
        for (auto [category, score] : ScoresOf(EBadgeType((*submenuToggleGroup)[i++].handlerId))) total += score;
        caption->SetText(Game::GetMessage("1619", total));
    }
    getAllRewardBtn->SetInteractable(HasClaimableBadge(shownType));
    BuildCategories();
}

void LordAchievement::BuildCategories() {
    ClearEntries(*scroll->content);
    OrderedMap<int, LordAchievementCategory*> categories;
    for (auto& [key, title] : CategoriesOf(shownType)) {
        auto& category = AddEntry(categoryTemplate, *scroll->content);
        category.Init(title, shownType, key);
        categories[key] = &category;
    }
    for (auto& [key, levels] : GetBadgeRecords(shownType)) {
        auto* category = categories.Find(CategoryOf(key, levels.front()));
        if (category) (*category)->AddBadge(key, levels, {this, &LordAchievement::OnClickBadge});
        else LogError("No category for " + levels.front().ToString());
    }
}

void LordAchievement::OnClickBadge(UIBadgeAchievement& badge) {
    if (badge.Current().IsClaimable()) Collect(badge.Current().Id, badge.GetTransform().Position());
    else tipWindow->Set(badge);
}

void LordAchievement::Collect(std::optional<int> id, Vector3 position) {
    UReceiveBadgeReward request;
    request.type(int(shownType));
    if (id) request.id(*id);
    auto onResponse = [=, this, type = shownType](DReceiveBadgeReward& response) {
        if (!IsAccepted(response)) return;
        UpdateLordBadgeNodes(type);
        PlayerBuffCaculator::Instance().StartCalculate(EPlayerBuffType::Achievement);
        Game::EventManager().SendEvent(EUIEvent::UpdateAchievementBuff);
        if (!GetObject().IsActive()) return;
        Refresh();
        GetObject().GetInParents<UILord>()->PlayGetRewardEffect(response.diffItems, position, !id);
    };
    ServerAPI::RequestReceiveBadgeReward(request, {this, onResponse});
}

}  // namespace game
