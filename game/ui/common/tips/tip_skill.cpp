#include "game/ui/common/tips/tip_skill.h"
#include "game/ui/common/tips/tip_card.h"
#include "game/ui/common/widget_utils.h"

namespace game {

REGISTER(TipSkillEntry)
REGISTER(TipSkill)

namespace {

constexpr int bondSlot = 3;
constexpr float dimmed = 0.3f;

int SkillIn(const BattleUnitData& unit, int slot) { return unit.SkillIndices().at(std::size_t(slot)); }

}  // namespace

void TipSkillEntry::SetText(std::string_view text, ETextColor color) {
    content->SetText(text);
    content->SetTextColor(color);
}

void TipSkillEntry::SetInactive() {
    UIUtils::SetAlpha(*icon, dimmed);
    UIUtils::SetAlpha(content->Label(), dimmed);
}

void TipSkillEntry::SetIcon(SpritePtr sprite) {
    icon->SetOverrideSprite(std::move(sprite));
    icon->SetNativeSize();
}

std::vector<TipSkill::Page> TipSkill::PagesOf(const BattleUnitData& unit, int skillIdx, bool withBondSkill) {
    std::vector<Page> pages;
    auto add = [&](int id, EQualityColor quality, int star) {
        if (id >= 1 && std::ranges::none_of(pages, [=](auto& page) { return page.skill->Index == id; }))
            pages.push_back({GameTable::SkillData(id), quality, star});
    };
    auto& group = GameTable::BattleUnit->GetGroup(unit.GroupIndex);
    for (auto& row : group) add(SkillIn(*row, skillIdx), row->Quality, row->Star);
    if (withBondSkill && skillIdx == bondSlot) add(group.back()->LinkSkill, EQualityColor::Red, StarLayout::MAX_STAR);
    return pages;
}

void TipSkill::Awake() {
    switchRightBtn->OnClick += {this, [this] { OnSwitch(1); }};
    switchLeftBtn->OnClick += {this, [this] { OnSwitch(-1); }};
}

void TipSkill::Set(const FinalStats& stats, int skillIdx, bool unlockBond) {
    auto& unit = *stats.UnitData();
    isHero = true;
    combat = stats.Combat;
    skills = PagesOf(unit, skillIdx, true);
    if (SelectOwned(unit, unlockBond && skillIdx == bondSlot ? unit.LinkSkill : SkillIn(unit, skillIdx))) SetAcquire(viewPage);
    else SetNotAcquire();
}

void TipSkill::SetWingman(const FinalStats& stats, int skillIdx) {
    auto& unit = *stats.UnitData();
    isHero = false;
    combat = stats.Combat;
    skills = PagesOf(unit, skillIdx, false);
    SelectOwned(unit, SkillIn(unit, skillIdx));
    SetAcquire(viewPage);
}

bool TipSkill::SelectOwned(const BattleUnitData& unit, int skillId) {
    currentPage = viewPage = 0;
    if (skillId == 0 || !Game::PlayerData()->cards->GetCardData(unit.Index)) return false;
    currentPage = viewPage =
        int(std::ranges::find(skills, skillId, [](auto& page) { return page.skill->Index; }) - skills.begin());
    if (currentPage == std::ssize(skills)) skills.push_back({GameTable::SkillData(skillId), unit.Quality, unit.Star});
    return true;
}

void TipSkill::OnSwitch(int value) {
    viewPage = std::clamp(viewPage + value, 0, int(skills.size()) - 1);
    SetAcquire(viewPage);
}

void TipSkill::SetAcquire(int page) {
    auto& shown = skills.at(std::size_t(page));
    ShowSkill(*shown.skill, page == currentPage ? Version::Owned : Version::Preview);
    for (bool isExtraBuff : {false, true})
        if (auto tip = BuffTipOf(*shown.skill, isExtraBuff); !tip.empty()) GetEntry().SetText(tip);
    if (isHero && page > currentPage) AddRequirement(shown);
    switchRightBtn->SetInteractable(viewPage < int(skills.size()) - 1);
    switchLeftBtn->SetInteractable(viewPage > 0);
    FinishPage(true);
}

void TipSkill::SetNotAcquire() {
    auto& first = skills.at(0);
    ShowSkill(*first.skill, Version::Locked);
    if (auto tip = BuffTipOf(*first.skill, false); !tip.empty()) {
        auto& entry = GetEntry();
        entry.SetText(tip);
        entry.SetInactive();
    }
    AddRequirement(first);
    FinishPage(false);
}

void TipSkill::ShowSkill(const SkillData& skill, Version version) {
    bool acquired = version != Version::Locked, isPreview = version == Version::Preview;
    head->SetActive(acquired);
    bg->SetOverrideSprite(isPreview ? previewBgSprite : nullptr);
    previewTextBg->SetActive(isPreview);
    ClearEntries(*buffListRt);
    skillName->SetMessageIndex(skill.Name);
    for (int i = 0; i < std::ssize(stars); ++i)
        SetSpriteOrDisable(*stars[std::size_t(i)], !acquired || i >= skill.Level ? nullptr
                                                   : i > currentPage             ? starPreview
                                                                                 : starFill);
    descriptionText->SetText(Game::GetParsedSkillTip(skill.Description, skill));

    scopeIcon->SetSprite(Game::GetGeneralIcon("ic_skill_05_b"));
    scopeText->SetText(AreaTextOf(skill));
    rangeIcon->SetSprite(Game::GetGeneralIcon("ic_skill_06_b"));
    rangeText->SetText(RangeTextOf(skill));
    frequencyIcon->SetSprite(Game::GetGeneralIcon("ic_skill_07_b"));
    auto frequency =
        // "Always", "... attacks"
        skill.SkillCounter < 1 ? Game::GetMessage("1656") : Format("{0}{1}", skill.SkillCounter, Game::GetMessage("1657"));
    frequencyText->SetText(Game::GetMessage("2382") + " " + frequency);  // "Trigger"
    ShowMultiplier(skill, acquired);
}

void TipSkill::ShowMultiplier(const SkillData& skill, bool acquired) {
    bool damages = skill.DamageMultiplier > 0;
    float multiplier = damages ? skill.DamageMultiplier : skill.HealMultiplier;
    if (multiplier <= 0) {
        for (auto* label : {&multiplierName, &multiplierText, &valueName, &valueText}) (*label)->SetText("");
        return;
    }
    multiplierName->SetText(Game::GetMessage(damages ? "229" : "230"));  // "Damage rate", "Healing rate"
    valueName->SetText(Game::GetMessage(damages ? "2380" : "2381"));     // "Skill attack", "Healing power"
    multiplierText->SetText(acquired ? ToText(multiplier, "#.##%") : "???");
    valueText->SetText(acquired ? ToText(ToInt(RoundHalfEven(combat * multiplier))) : "???");
    multiplierText->SetTextColor(acquired ? ETextColor::GradientGold : ETextColor::White);
    valueText->SetTextColor(!acquired ? ETextColor::White : damages ? ETextColor::GradientGold : ETextColor::Green);
}

void TipSkill::AddRequirement(const Page& page) {
    GetEntry().SetText(Game::GetMessage("227", StarMarkup(page.quality, page.star)), ETextColor::Green);  // "Unlocks at {0}"
}

void TipSkill::FinishPage(bool acquired) {
    SetShown(switchRightBtn, acquired);
    SetShown(switchLeftBtn, acquired);
    SetGrey(!acquired);
    SetPreferredHeight(Measure(*contentRt) + 240);
}

void TipSkill::SetGrey(bool value) {
    float alpha = value ? dimmed : 1;
    for (auto* text :
         {&descriptionText, &scopeText, &rangeText, &frequencyText, &multiplierName, &multiplierText, &valueName, &valueText})
        UIUtils::SetAlpha((*text)->Label(), alpha);
    for (auto* image : {&infoBg, &scopeIcon, &rangeIcon, &frequencyIcon, &line}) UIUtils::SetAlpha(**image, alpha);
}

TipSkillEntry& TipSkill::GetEntry() { return AddEntry(entryModel, *buffListRt); }

}  // namespace game
