#include "game/maps/home/ui_cg_lobby.h"

#include "framework/core/utils/plinth_utils.h"
#include "game/maps/map_utils.h"
#include "game/shell/daily_marks.h"
#include "game/ui/common/cards/star_layout.h"
#include "game/ui/common/models/hero_cg.h"
#include "game/ui/common/widget_utils.h"

namespace game {

REGISTER(UICGLobby)

namespace {

constexpr const char* costumeTime = PlayerPrefsKey::CG_LOBBY_RANDOM_COSTUME_TIME;

std::string HeroKey() { return Format("{0}_{1}", PlayerPrefsKey::CG_LOBBY_HERO_GROUP_INDEX, Game::PlayerData()->userId); }
Shared<PlayerCardData> CardOfGroup(int groupId) { return Game::PlayerData()->cards->GetCardDataByGroup(groupId); }
bool OwnsCostume(int id) { return std::ranges::count(Game::PlayerData()->records->skinList, id) > 0; }

Shared<const BattleUnitData> DefaultRowOf(int groupId, const GameTable::List<BattleUnitData>& heroes) {
    auto found = std::ranges::find_if(heroes, [=](auto& hero) { return hero->GroupIndex == groupId; });
    return found == heroes.end() ? nullptr : *found;
}

// The group of the player's best hero; 0 without a hero.
int DefaultHeroGroup() {
    auto rank = [](const PlayerCardData& card) {
        HeroData hero(card);
        return std::tuple(hero.Quality(), hero.Star(), hero.Data->CanUseBond() ? BondCount(hero.Bond) : 0, hero.CombatPower,
                          hero.Stats.Combat, hero.Stats.Hp, hero.Stats.SkillMotionMultiplier, hero.Stats.MoveMotionMultiplier,
                          -hero.Data->Index);
    };
    std::optional<std::invoke_result_t<decltype(rank), const PlayerCardData&>> best;
    int group = 0;
    for (auto& card : Game::PlayerData()->cards->cardList) {
        if (!card->UnitData()->IsHero()) continue;
        if (auto own = rank(*card); !best || own > *best) {
            best = own;
            group = card->UnitData()->GroupIndex;
        }
    }
    return group;
}

void FillHeroEntry(const Component& entry, const LegionSymbolData& symbol, const BattleUnitData& hero) {
    entry.GetObject().Child(0)->Get<Image>()->SetSprite(Game::GetHeadIcon(symbol.Img));
    entry.GetObject().GetInChildren<NorvaneText>()->SetText(hero.NameMsg());
}

}  // namespace

void UICGLobby::Awake() {
    cgSetButton->OnClick += {this, &UICGLobby::OpenSettings};
    emptyButton->OnClick += {this, &UICGLobby::CloseSettings};
    cgSetCloseButton->OnClick += {this, &UICGLobby::CloseSettings};
    hideUIButton->OnClick += {this, [this] { SetUIHide(!hideUI); }};
    auto onToggled = [this](NorvaneToggle& toggle) {
        randomCostume = toggle.IsOn();
        Preferences::SetInt(PlayerPrefsKey::CG_LOBBY_RANDOM_COSTUME, randomCostume);
    };
    randomCostumeToggle->OnValueChanged += {this, onToggled};
    BuildZoom();
}

void UICGLobby::BuildZoom() {
    auto rest = [](Transform& figure, float y, float scale) {
        figure.SetLocalPosition({figure.LocalPosition().x, y, 0});
        figure.SetLocalScale({scale, scale, 0});
    };
    auto &spine = cgSpine->GetTransform(), &image = cgImage->GetTransform();
    rest(spine, -785, 0.4f);
    rest(image, -47.5f, 1);
    cgSeq = NewSequence()
                .Append(MoveLocalY(&spine, -900, 0.3))
                .Join(MoveLocalY(&image, -75, 0.3))
                .Join(ScaleTo(&spine, 0.45f, 0.3))
                .Join(ScaleTo(&image, 1.125f, 0.3));
    cgSeq.SetEase(Ease::OutSine).SetOwner(this).Keep().Pause();
}

void UICGLobby::OnEnable() {
    Game::EventManager().AddEventHandler(EPlayerDataEvent::UpdateHeroCostume, {this, &UICGLobby::OnUpdateHeroCostume},
                                         CacheMethod::CacheUntilSceneExit);
}

void UICGLobby::OnDisable() {
    if (auto* events = Engine::GetService<IEventManager>())
        events->RemoveHandler(EPlayerDataEvent::UpdateHeroCostume, {this, &UICGLobby::OnUpdateHeroCostume});
}

void UICGLobby::Init(Action<bool> onSet, Action<bool> onHide) {
    onSetCGLobby = std::move(onSet);
    onSetUIHide = std::move(onHide);
    heroGroupId = Preferences::GetInt(HeroKey());
    if (heroGroupId == 0 || !CardOfGroup(heroGroupId)) {
        heroGroupId = DefaultHeroGroup();
        Preferences::SetInt(HeroKey(), heroGroupId);
    }
    randomCostume = Preferences::GetInt(PlayerPrefsKey::CG_LOBBY_RANDOM_COSTUME) != 0;
    randomCostumeTime = PlinthUtils::TryParse<std::int64_t>(Preferences::GetText(costumeTime, "0"));
    if (randomCostumeTime == 0) SetNextCheckTime();
    randomCostumeId = Preferences::GetInt(PlayerPrefsKey::CG_LOBBY_RANDOM_COSTUME_ID, RANDOM_COSTUME_ID_DEFAULT);
}

void UICGLobby::OnShow() {
    GetObject().SetActive(showCGLobby);
    onSetCGLobby(showCGLobby);
    CloseSettings();
    if (showCGLobby) ShowHero();
    else SetUIHide(false);
}

void UICGLobby::SetShow(bool show, bool) {
    showCGLobby = show;
    OnShow();
}

void UICGLobby::SetUIHide(bool hide) {
    hideUI = hide;
    if (hide) cgSeq.PlayForward();
    else if (showCGLobby) cgSeq.PlayBackward();
    else cgSeq.Rewind();
    onSetUIHide(hide);
}

void UICGLobby::ShowHero() {
    auto card = CardOfGroup(heroGroupId);
    if (!card) {
        ShowFigure("", "");
        return;
    }
    if (IsDailyDue(randomCostumeTime, DateTimeUtils::UtcNowTimestamp())) DrawCostumeOfToday();
    ApplyCostume(randomCostumeId >= 0 ? randomCostumeId : card->skin);
}

void UICGLobby::DrawCostumeOfToday() {
    SetNextCheckTime();
    ClearRandomCostume();
    if (!randomCostume) return;
    std::vector<int> candidates{0};
    for (auto& costume : GameTable::HeroSkin->GetByGroup(heroGroupId))
        if (OwnsCostume(costume->Index)) candidates.push_back(costume->Index);
    randomCostumeId = candidates[std::size_t(Random::visuals.Range(0, int(candidates.size())))];
    Preferences::SetInt(PlayerPrefsKey::CG_LOBBY_RANDOM_COSTUME_ID, randomCostumeId);
}

void UICGLobby::SetNextCheckTime() {
    randomCostumeTime = NextDailyReset();
    SetNextDaily(costumeTime, randomCostumeTime);
}

void UICGLobby::ClearRandomCostume() {
    randomCostumeId = RANDOM_COSTUME_ID_DEFAULT;
    Preferences::Delete(PlayerPrefsKey::CG_LOBBY_RANDOM_COSTUME_ID);
}

void UICGLobby::ApplyCostume(int id) {
    auto hero = DefaultRowOf(heroGroupId, GameTable::GetDefaultHeroBattleUnitData());
    if (!hero) hero = CardOfGroup(heroGroupId)->UnitData();
    auto costume = id > 0 ? GameTable::HeroSkinData(id) : nullptr;
    if (costume && OwnsCostume(id) && costume->UnitGroupIndex == heroGroupId) {
        costumeId = id;
        ShowFigure(costume->CgName, costume->SpineName);
        ShowBackground(costume->BgName.empty() ? hero->HeroBg : costume->BgName,
                       costume->BgVfxName.empty() ? hero->HeroBgEffect : costume->BgVfxName);
        return;
    }
    if (id > 0) ClearRandomCostume();
    costumeId = 0;
    ShowFigure(hero->CgName, hero->SpineName);
    ShowBackground(hero->HeroBg, hero->HeroBgEffect);
}

template <class F> void UICGLobby::LoadSprite(const std::string& name, F use) {
    auto onLoaded = [this, use, requested = choice](SpritePtr sprite) {
        if (requested == choice) use(sprite);
    };
    Game::LoadUIImage(name, {this, onLoaded});
}

void UICGLobby::ShowFigure(const std::string& cgName, const std::string& spineName) {
    ++choice;
    bool animated = cgSpine->SetByBattleUnit(spineName, {cgSpine.get(), &UISpineModel::SetDefault});
    SetShown(cgSpine, animated);
    cgImage->SetEnabled(false);
    if (animated || cgName.empty()) return;
    LoadSprite(cgName, [this](const SpritePtr& sprite) {
        if (!sprite) return;
        cgImage->SetEnabled(true);
        cgImage->SetSprite(sprite);
        cgImage->SetNativeSize();
    });
}

void UICGLobby::ShowBackground(const std::string& bgName, const std::string& vfxName) {
    if (heroBgVfx) heroBgVfx->Destroy();
    if (int eventBg = GameTable::ParameterDataInt("CG_COLLAB_BG_ID"); eventBg >= 1) {
        LoadSprite(Format("bg_mainfestival_{0:00}", eventBg), [this](const SpritePtr& sprite) {
            SetBackground(sprite);
            alterBgVfx->SetActive(sprite && GameTable::ParameterDataInt("CG_COLLAB_BG_CG") > 0);
        });
    } else if (bgName.empty()) {
        SetBackground(nullptr);
    } else {
        LoadSprite(bgName, [this, vfxName](const SpritePtr& sprite) {
            SetBackground(sprite);
            if (!sprite || vfxName.empty()) return;
            auto spawn = [this, requested = choice](const Object& effect) {
                if (requested == choice) heroBgVfx = &Instantiate(effect, &alterBgImage->GetObject());
            };
            StartRoutine(this, "effect", IfRunning::Replace, StopWhen::Destroyed, WithTemplate(vfxName, {this, spawn}));
        });
    }
}

void UICGLobby::SetBackground(const SpritePtr& sprite) {
    normalBg->SetActive(!sprite);
    SetShown(alterBgImage, bool(sprite));
    if (sprite) alterBgImage->SetSprite(sprite);
}

void UICGLobby::OpenSettings() {
    constexpr int iconSymbol = 2, unlockedByHero = 2;
    ClearEntries(*scroll->content);
    heroToggleGroup->RemoveAllToggle();

    auto heroes = GameTable::GetDefaultHeroBattleUnitData();
    for (bool owned : {true, false})
        for (auto& [id, symbol] : GameTable::LegionSymbol->DataMap) {
            if (symbol->Type != iconSymbol || symbol->UnLockCond != unlockedByHero) continue;
            auto hero = DefaultRowOf(symbol->UnlockParam, heroes);
            auto card = CardOfGroup(symbol->UnlockParam);
            if (!hero || owned != (card && card->amount > 0)) continue;
            if (owned) AddHeroToggle(*symbol, *hero);
            else AddMissingHero(*symbol, *hero);
        }

    cgSetContain->SetActive(true);
    RebuildLayoutNow(*scroll->content);
    scroll->SetNormalizedPosition(Axis::Horizontal, 0);
    SetShown(cgSetButton, false);
    randomCostumeToggle->SetIsOnSilently(randomCostume);
}

void UICGLobby::AddHeroToggle(const LegionSymbolData& symbol, const BattleUnitData& hero) {
    auto& toggle = AddEntry(heroToggleModule, *scroll->content);
    FillHeroEntry(toggle, symbol, hero);
    heroToggleGroup->AddAndBind(toggle, hero.GroupIndex);
    toggle.SetIsOnSilently(hero.GroupIndex == heroGroupId);
    auto onToggled = [this](NorvaneToggle& changed) {
        if (changed.IsOn()) ChooseHero(changed.handlerId);
    };
    toggle.OnValueChanged += {this, onToggled};
}

void UICGLobby::AddMissingHero(const LegionSymbolData& symbol, const BattleUnitData& hero) {
    auto& button = AddEntry(heroBtnDisableModule, *scroll->content);
    FillHeroEntry(button, symbol, hero);
    button.OnClick += {this, [name = hero.NameMsg()] { Game::ShowMessageBox("2725", {}, name); }};  // recruit the hero first
}

void UICGLobby::CloseSettings() {
    cgSetContain->SetActive(false);
    SetShown(cgSetButton, showCGLobby);
}

bool UICGLobby::GoBack() {
    bool areSettingsOpen = cgSetContain->ActiveSelf();
    if (areSettingsOpen) CloseSettings();
    else if (hideUI) SetUIHide(false);
    else return false;
    return true;
}

void UICGLobby::ChooseHero(int groupId) {
    if (!CardOfGroup(groupId)) return;
    heroGroupId = groupId;
    Preferences::SetInt(HeroKey(), groupId);
    ClearRandomCostume();
    ShowHero();
}

void UICGLobby::OnUpdateHeroCostume(const EventArguments& arguments) {
    auto *groupId = arguments.Get<int>(0), *costume = arguments.Get<int>(1);
    if (!groupId || !costume || *groupId != heroGroupId) return;
    ClearRandomCostume();
    ApplyCostume(*costume);
}

}  // namespace game
