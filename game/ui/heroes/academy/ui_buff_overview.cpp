/*
 * Fills a screen with buff totals, one group of entries for each source. Opening it hands each
 * group to ShowTotals, which reads that source's totals from PlayerBuffCaculator and gives every
 * entry a type and a value. The entry remembers the type so that its button can open the matching
 * tip. Nothing is recalculated here.
 */
#include "game/ui/heroes/academy/ui_buff_overview.h"

namespace game {

using namespace heroes;

REGISTER(BuffOverviewEntry)
REGISTER_SCREEN(UIBuffOverview, UIBuffOverview::AssetName)

namespace {

// The entries are in the order of EBuffOverviewType, from Hp.
void ShowTotals(EPlayerBuffType source, std::initializer_list<Ref<BuffOverviewEntry>> entries) {
    using enum CommandContentType;
    constexpr std::array commands{MaxHpAdjust, CombatPower, CriticalHit, AttackSpeed, MoveSpeed};
    auto& totals = PlayerBuffCaculator::Instance().BuffValueDict.At(source);
    for (std::size_t i = 0; auto& entry : entries) {
        // The increment must come before the cast below: the first entry reads commands[0],
        // MaxHpAdjust, and then becomes type 1, Hp. A total that is missing is shown as 0.
        auto* total = totals.Find(commands.at(i++));
        entry->Set(EBuffOverviewType(i), total ? *total : 0);
    }
}

}  // namespace

void BuffOverviewEntry::ShowTip(EBuffOverviewType type) {
    using enum ETipMessage;
    // Indexed by the type's value, so the first element stands for Unknown, the type before Set.
    constexpr std::array tips{Stats_Hp, Stats_Hp, Stats_Atk, Stats_Cri, Stats_AS, Stats_MS};
    UITip::OpenMessage(tips.at(std::size_t(type)));
}

void BuffOverviewEntry::Awake() {
    tipButton->OnClick += {this, [this] { ShowTip(type); }};
}

void BuffOverviewEntry::Set(EBuffOverviewType to, float value) {
    type = to;
    buffValue->SetText(DataExtensions::BuffValueToString(value));
}

void UIBuffOverview::Awake() {
    UICanvasBase::Awake();
    closeButton->OnClick += {this, &UIBuffOverview::Close};
}

void UIBuffOverview::Open(Action<> closed) {
    UICanvasBase::Open(std::move(closed));
    SetAchievement();
    SetAcademy();
    SetAlbum();
}

void UIBuffOverview::SetAchievement() { ShowTotals(EPlayerBuffType::Achievement, {achievementHp, achievementCombat}); }

void UIBuffOverview::SetAcademy() {
    ShowTotals(EPlayerBuffType::Academy, {academyHp, academyCombat, academyCritical, academyAttackSpeed, academyMoveSpeed});
}

void UIBuffOverview::SetAlbum() {
    ShowTotals(EPlayerBuffType::Album, {albumHp, albumCombat, albumCritical, albumAttackSpeed, albumMoveSpeed});
}

}  // namespace game
