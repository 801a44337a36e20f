/*
 * Finds sprites by atlas and name, and loads the images that are not in an atlas.
 * PreloadDynamicAtlases has to finish first, since its two requests keep the atlases loaded that
 * the getters read at once, without waiting. Most getters only build a sprite name from an enum or
 * ID and pass it to Get, which logs an error and returns null if nothing is found. Single images
 * and skeletons are loaded on request and arrive through a callback. Textures made from sprites
 * are kept in a cache of their own.
 */
#include "game/shell/facade/game_sprites.h"

#include "framework/core/asset_request.h"
#include "framework/core/utils/graphic_utils.h"
#include "framework/core/utils/localization_utils.h"
#include "game/shell/game.h"
#include "game/shell/game_settings.h"
#include "runtime/base/format.h"
#include "runtime/base/log.h"
#include "runtime/base/static_reset.h"

#include <algorithm>
#include "game/ui/common/controls/ui_player_touch_handler.h"
#include "runtime/base/strings.h"
#include "runtime/motion/skeleton.h"

namespace game {
namespace {

using Atlases = AssetListRequest<SpriteAtlas>;

// These requests keep the atlases in memory.
Shared<Atlases> staticAtlasRequest, atlasRequest;
// Keyed by sprite name alone, so two sprites of the same name share one texture, even if they come
// from different atlases.
OrderedMap<std::string, TexturePtr> textureCache;
Ref<UIPlayerTouchHandler> touchHandler;

const StaticReset resetSprites(Lifetime::Run, [] {
    staticAtlasRequest = atlasRequest = nullptr;
    textureCache.clear();
});

// The quiet lookup: a missing atlas and a missing sprite both give null, without a log entry.
// Callers that expect gaps use it directly.
SpritePtr Find(const char* address, const std::string& index) {
    auto atlas = GetContent<SpriteAtlas>(address);
    return atlas ? atlas->Get(index) : nullptr;
}

// After a failed lookup the atlas is requested once more, only to tell a missing sprite from a
// missing atlas in the log.
SpritePtr Get(const char* atlas, const std::string& index) {
    auto sprite = Find(atlas, index);
    if (sprite) return sprite;
    if (GetContent<SpriteAtlas>(atlas)) LogError("找不到sprite, index=" + index);                  // the atlas has no such sprite
    else LogError(Format("Game.UI.GetSprite(),index:{0}, atlas不存在，無法讀取sprite。", index));  // no such atlas
    return nullptr;
}

// Both lookups go through Get, so a missing sprite leaves an error in the log even when the
// substitute is returned. If the substitute is missing too, the result is null.
SpritePtr GetOr(const char* atlas, const std::string& index, const char* otherwise) {
    auto sprite = Get(atlas, index);
    return sprite ? sprite : Get(atlas, otherwise);
}

// For a name such as "ic_star_{0:00}".
template <class... T> SpritePtr Named(const char* atlas, std::string_view name, T... numbers) {
    return Get(atlas, Format(name, int(numbers)...));
}

// The routine keeps a reference to place while it waits, so place must outlive it, as the two
// file-level requests do. An earlier request is released first, which lets a preload run again
// without holding the atlases twice.
Routine LoadInto(Shared<Atlases>& place, std::vector<std::string> keys, Action<float> onProgress) {
    if (place) place->Release();
    place = AssetLoader::AssetListRequest<SpriteAtlas>(std::move(keys), EMergeMode::Union, CacheMethod::Permanent);
    co_await place->OnUpdate(std::move(onProgress))->LoadUntilDone();
}

}  // namespace

// The list has two uses: it names the atlases to preload, and it limits the keys that
// GetDynamicSprite accepts. The atlas "card" is not in it, so its sprites are reached through
// GetStaticCardSprite.
const std::vector<std::string>& GameSprites::AllDynamicKeysName() {
    static const std::vector<std::string> names = {
        "icon_card",        "icon_weapon",   "icon_station", "class",       "head",          "head_worldwar", "banner",
        "banner_station",   "general",       "icon_quest",   "icon_badge",  "icon_dialog",   "icon_rank",     "temple_buff",
        "icon_buff",        "icon_worldwar", "emoji_64",     "icon_talent", "icon_minigame", "album_card",    "icon_battle",
        ICON_WORLD_WAR_BOSS};
    return names;
}

// The two loads run one after the other and report to the same callback, so onProgress receives
// the progress of "card" first and then that of the whole list, not one combined value.
Routine GameSprites::PreloadDynamicAtlases(Action<float> onProgress, Action<> onCompleted) {
    co_await LoadInto(staticAtlasRequest, {"card"}, onProgress);
    co_await LoadInto(atlasRequest, AllDynamicKeysName(), onProgress);
    onCompleted();
}

// A key outside the list is refused with an error, even if an atlas of that name happens to be
// loaded.
SpritePtr GameSprites::GetDynamicSprite(const std::string& key, const std::string& index) {
    if (std::ranges::count(AllDynamicKeysName(), key)) return Get(key.c_str(), index);
    LogError(Format("GetDynamicSprite({0},{1}),!s_AtlasCache.ContainsKey({0})", key, index));
    return nullptr;
}

// The image stays cached until the scene is left, so a repeated request in the same scene can
// complete much sooner than the first.
void GameSprites::LoadUIImage(const std::string& name, Action<SpritePtr> onComplete) {
    auto request = AssetLoader::AssetRequest<Sprite>(name, CacheMethod::CacheUntilSceneExit);
    request->OnCompleted({request.get(), [onComplete](AssetRequest<Sprite>& done) { onComplete(done.Result()); }})->Load();
}

void GameSprites::LoadUIImages(const std::vector<std::string>& names,
                               Action<const OrderedMap<std::string, SpritePtr>&> onComplete) {
    auto request = AssetLoader::AssetListRequest<Sprite>(names, EMergeMode::Union, CacheMethod::CacheUntilSceneExit);
    auto deliver = [names, onComplete](AssetListRequest<Sprite>& done) {
        OrderedMap<std::string, SpritePtr> images;
        // Every requested name gets an entry before the results are sorted in, so the receiver can
        // tell which images failed. If a and b are requested and only a loads, the map holds a
        // with its sprite and b with null. A name requested twice has one entry.
        for (auto& name : names) images[name] = nullptr;
        // Results are matched by the sprite's own name rather than by position, so gaps in the
        // list cannot shift images to the wrong name. A sprite whose name was not requested is
        // left out.
        for (auto& sprite : done.Result())
            if (sprite && images.Contains(sprite->name)) images[sprite->name] = sprite;
        onComplete(images);
    };
    request->OnCompleted({request.get(), deliver})->Load();
}

// The marker $l10n in the name is replaced by an underscore and a language: "title$l10n" becomes
// "title_en" for the language "en". The game's language is tried first, then the default for the
// device's language. That second address is loaded without a check. A name without the marker
// stays the same in both attempts.
void GameSprites::LoadLocalizeTextImage(const std::string& name, Action<SpritePtr> callback) {
    auto in = [&](std::string_view language) {
        auto address = name;
        ReplaceAll(address, "$l10n", "_" + std::string(language));
        return address;
    };
    auto address = in(LocalizationUtils::GetCountryCode(Game::Settings().GameLanguage()));
    if (!ContentExists(address)) address = in(Game::GetDefaultLanguageString(ThisDevice().language));
    LoadUIImage(address, std::move(callback));
}

// Unlike the UI images, skeletons are cached permanently and so remain loaded across scene
// changes.
void GameSprites::GetBattleUnitSpineData(const std::string& spineAssetKey, Action<SkeletonPtr> callback) {
    using Skeleton = Record<SkeletonData>;
    auto request = AssetLoader::AssetRequest<Skeleton>(spineAssetKey, CacheMethod::Permanent);
    request->OnCompleted({request.get(), [callback](AssetRequest<Skeleton>& done) { callback(done.Result()); }})->Load();
}

void GameSprites::SetTouchHandler(UIPlayerTouchHandler* source) { touchHandler = source; }
UIPlayerTouchHandler* GameSprites::TouchHandler() { return touchHandler.get(); }

// Does nothing while no touch handler is set, so callers need not check for one.
void GameSprites::SetClickEffectVisible(bool isActive) {
    if (touchHandler) touchHandler->SetClickEffectVisible(isActive);
}

TexturePtr GameSprites::GetTexture(const SpritePtr& sprite) {
    if (!sprite) return nullptr;
    // Add returns the slot for this name and whether it was just created. The texture is generated
    // only for a new slot; later calls return what the slot holds, even if that is null, until the
    // cache is cleared.
    auto [texture, isNew] = textureCache.Add(sprite->name);
    if (isNew) *texture = GraphicUtils::GenerateTexture2D(sprite);
    return *texture;
}

// After this, the next GetTexture call for a sprite generates its texture again.
void GameSprites::ReleaseTextures() { textureCache.clear(); }

SpritePtr GameSprites::GetStaticCardSprite(const std::string& index) { return Get("card", index); }
SpritePtr GameSprites::GetCardIcon(const std::string& index) { return Get("icon_card", index); }
SpritePtr GameSprites::GetClassIcon(const std::string& index) { return Get("class", index); }
// An unknown station shows ic_p1011 instead of nothing; the quest, badge, dialog and buff icons
// below have substitutes of their own.
SpritePtr GameSprites::GetStationIcon(const std::string& index) { return GetOr("icon_station", index, "ic_p1011"); }
SpritePtr GameSprites::GetWeaponIcon(const std::string& index) { return Get("icon_weapon", index); }
SpritePtr GameSprites::GetHeadIcon(const std::string& index) { return Get("head", index); }
SpritePtr GameSprites::GetWorldwarHeadIcon(const std::string& index) { return Get("head_worldwar", index); }
SpritePtr GameSprites::GetBanner(const std::string& index) { return Get("banner", index); }
SpritePtr GameSprites::GetStationBanner(const std::string& index) { return Get("banner_station", index); }
SpritePtr GameSprites::GetGeneralIcon(const std::string& index) { return Get("general", index); }
SpritePtr GameSprites::GetQuestIcon(const std::string& index) { return GetOr("icon_quest", index, "ic_lord_001"); }
SpritePtr GameSprites::GetBadgeIcon(const std::string& index) { return GetOr("icon_badge", index, "collect_01_1"); }
SpritePtr GameSprites::GetDialogHeadIcon(const std::string& index) { return GetOr("icon_dialog", index, "ic_dialogue_006"); }
SpritePtr GameSprites::GetCommonBuffIcon(const std::string& index) { return GetOr("icon_buff", index, "sign_debuff_00"); }
SpritePtr GameSprites::GetWorldWarSprite(const std::string& index) { return Get("icon_worldwar", index); }
SpritePtr GameSprites::GetEmojiSprite(const std::string& index) { return Get("emoji_64", index); }
SpritePtr GameSprites::GetTalentIcon(const std::string& index) { return Get("icon_talent", index); }
SpritePtr GameSprites::GetMiniGameIcon(const std::string& index) { return Get("icon_minigame", index); }
SpritePtr GameSprites::GetAlbumCard(const std::string& index) { return Get("album_card", index); }
SpritePtr GameSprites::GetBattleIcon(const std::string& index) { return Get("icon_battle", index); }
SpritePtr GameSprites::GetWorldWarBoss(const std::string& index) { return Get(ICON_WORLD_WAR_BOSS, index); }

// The offsets of the two color enums differ by one, because an item color corresponds to the
// quality color with the next higher value, as in GetQualityColor. Item color 1 and quality color
// 2 both give bg_item_a_03. The paired methods below keep this distance, so a change to one enum's
// order affects both.
SpritePtr GameSprites::GetBgItemASprite(EItemColor color) { return Named("class", "bg_item_a_{0:00}", int(color) + 2); }
SpritePtr GameSprites::GetBgItemASprite(EQualityColor color) { return Named("class", "bg_item_a_{0:00}", int(color) + 1); }
SpritePtr GameSprites::GetBgItemBSprite(EItemColor color) { return Named("class", "bg_item_b_{0:00}", int(color) + 2); }
SpritePtr GameSprites::GetBgItemCSprite(EItemColor color) { return Named("class", "bg_item_c_{0:00}", int(color) + 2); }
SpritePtr GameSprites::GetBgItemDSprite(EItemColor color) { return Named("class", "bg_item_d_{0:00}", int(color) + 2); }
SpritePtr GameSprites::GetBgItemDSprite(EQualityColor color) { return Named("class", "bg_item_d_{0:00}", int(color) + 1); }
SpritePtr GameSprites::GetBgCardlvSprite(EItemColor color) { return Named("class", "bg_cardlv_{0:00}", int(color) + 2); }
SpritePtr GameSprites::GetCharacterBgCardlvSprite(EQualityColor color) {
    return Named("class", "bg_cardlv_{0:00}", int(color) + 1);
}
SpritePtr GameSprites::GetBgCardFramelvSprite(EItemColor color) { return Named("class", "bg_card_frame_{0:00}", int(color) + 2); }
SpritePtr GameSprites::GetCharacterBgCardFramelvSprite(EQualityColor color) {
    return Named("class", "bg_card_frame_{0:00}", int(color) + 1);
}
// This series starts one lower than the backgrounds, but the distance between the enums is the
// same: item color 1 and quality color 2 both give title_weapon_02.
SpritePtr GameSprites::GetTitleWeaponSprite(EItemColor color) { return Named("class", "title_weapon_{0:00}", int(color) + 1); }
SpritePtr GameSprites::GetTitleWeaponSprite(EQualityColor color) { return Named("class", "title_weapon_{0:00}", color); }
SpritePtr GameSprites::GetTitleCardSprite(EQualityColor color) { return Named("class", "title_card_{0:00}", int(color) + 1); }
// Rarity is shifted by one, so the value 0 selects ic_level_a_01.
SpritePtr GameSprites::GetIcLevelASprite(ERarity rarity) { return Named("class", "ic_level_a_{0:00}", int(rarity) + 1); }
SpritePtr GameSprites::GetIcLevelBSprite(ERarity rarity) { return Named("class", "ic_level_b_{0:00}", int(rarity) + 1); }
SpritePtr GameSprites::GetIcStarSprite(EQualityColor color) { return Named("class", "ic_star_{0:00}", int(color) + 1); }
SpritePtr GameSprites::GetIcStarBigSprite(EQualityColor color) { return Named("class", "ic_star_big_{0:00}", int(color) + 1); }
SpritePtr GameSprites::GetIcWeaponSprite(EItemColor color) { return Named("class", "ic_weapon_{0:00}", int(color) + 1); }
SpritePtr GameSprites::GetSignItemSprite(EItemColor color) { return Named("class", "sign_item_{0:00}", int(color) + 2); }
// The quality color is used unshifted here, unlike for the stars: color 3 gives
// ic_quality_cardtext_03 but ic_star_04.
SpritePtr GameSprites::GetCardRaritySprite(EQualityColor color) { return Named("class", "ic_quality_cardtext_{0:00}", color); }

Color GameSprites::GetQualityColor(EQualityColor color) {
    switch (color) {
        case EQualityColor::White: return Color::Hex(0xb2b5cb);
        case EQualityColor::Green: return Color::Hex(0x2ec768);
        case EQualityColor::Blue: return Color::Hex(0x28bdff);
        case EQualityColor::Orange: return Color::Hex(0xff6f30);
        case EQualityColor::Purple: return Color::Hex(0xbd5bd3);
        case EQualityColor::Golden: return Color::Hex(0xffcd47);
        // None and values outside the enum end here: they log an error and are drawn in white.
        default: LogError("Input is not a quality!"); return Color::Hex(0xffffff);
    }
}

// Green items map to the first hero color; lower item colors have no counterpart.
Color GameSprites::GetQualityColor(EItemColor color) {
    // An item color of value 2 becomes the quality color of value 3. Colors below Green are passed
    // on as None, which logs the error and gives white.
    return GetQualityColor(color < EItemColor::Green ? EQualityColor::None : EQualityColor(int(color) + 1));
}

// Races and body sizes share the ic_attr series, with races counted from 10 and sizes from 30:
// race 3 gives ic_attr_13 and size 1 gives ic_attr_31. Race values must stay below 20, or they
// would run into the sizes.
SpritePtr GameSprites::GetRaceIcon(ERace race) { return Named("general", "ic_attr_{0:00}", int(race) + 10); }
SpritePtr GameSprites::GetBodySizeIcon(EBodySize size) { return Named("general", "ic_attr_{0:00}", int(size) + 30); }
SpritePtr GameSprites::GetBattleIconType(char style, EWeapon weapon) {
    // The style is put into the pattern before the number is formatted, so it must not be a brace.
    // Style a with weapon 2 gives ic_type_a_02.
    return Named("icon_battle", std::string("ic_type_") + style + "_{0:00}", weapon);
}
// Without a weapon, 00 takes the weapon's place in the name: job 3 gives ic_job_00_03.
SpritePtr GameSprites::GetBattleJob(EJob job) { return Named("icon_battle", "ic_job_00_{0:00}", job); }
SpritePtr GameSprites::GetBattleJob(EJob job, EWeapon weapon) {
    // The weapon comes first in the name although it is the second parameter: job 3 with weapon 2
    // gives ic_job_02_03. GetBattleRace uses the same order.
    return Named("icon_battle", "ic_job_{0:00}_{1:00}", weapon, job);
}
SpritePtr GameSprites::GetBattleRace(ERace race, EWeapon weapon) {
    return Named("icon_battle", "ic_species_{0:00}_{1:00}", weapon, race);
}

// Only Melee, Ranged and Magic have a symbol for a random weapon.
SpritePtr GameSprites::GetRandomWeaponIcon(EWeapon weapon) {
    return GetWeaponIcon(weapon == EWeapon::Melee    ? "ic_store_37"
                         : weapon == EWeapon::Ranged ? "ic_store_38"
                         : weapon == EWeapon::Magic  ? "ic_store_39"
                                                     : "");
}

SpritePtr GameSprites::GetCollabBuildingDecoBar(int buildingGroupId) {
    // Integer division drops the last digit, so the groups 120 to 129 all share bar_paradise_12.
    return Named("general", "bar_paradise_{0}", buildingGroupId / 10);
}
SpritePtr GameSprites::GetPvpBadgeIcon(int id) { return Named("general", "ic_achieve_{0:00}", id); }

SpritePtr GameSprites::GetPvpTierIcon(int rankStar) {
    // Each tier has five stars. A rankStar of 5 is tier 1 with star 5 (ic_rank_1_05), 6 is tier 2
    // with star 1 (ic_rank_2_01), and 12 is tier 3 with star 2 (ic_rank_3_02). The max keeps every
    // value up to 5 in tier 1, including 0 and negative ones.
    int tier = std::max(rankStar - 1, 4) / 5 + 1;
    return Named("icon_rank", "ic_rank_{0}_{1:00}", tier, rankStar - 5 * tier + 5);
}

// The zero is a fixed part of the name, not padding, so this suits indexes of one digit: 3 gives
// ic_camp_03.
SpritePtr GameSprites::GetWorldWarCampSprite(int index) { return Named("icon_worldwar", "ic_camp_0{0}", index); }
SpritePtr GameSprites::GetTempleBuffBg(ETempleBuffColor color) { return Named("temple_buff", "bg_buff_{0:00}", color); }
SpritePtr GameSprites::GetTempleBuffIcon(ETempleBuffType type, ETempleBuffColor color) {
    // Only the color is padded: type 2 with color 1 gives ic_buff_2_01.
    return Named("temple_buff", "ic_buff_{0}_{1:00}", type, color);
}

SpritePtr GameSprites::GetMiniGameSprite(int stageId) {
    // Uses Find because a stage without a button of its own is a normal case and should not log an
    // error; it gets btn_game_00.
    auto sprite = Find("general", Format("btn_game_{0}", stageId));
    return sprite ? sprite : Find("general", "btn_game_00");
}

// The index is padded to three digits and followed by a fixed 01, so 7 gives ic_ch00701.
SpritePtr GameSprites::GetChickenSprite(int index) { return Named("icon_minigame", "ic_ch{0:000}01", index); }
SpritePtr GameSprites::GetChickenBurnSprite(EEggType type) {
    // The type becomes a letter counted from a: value 0 gives ic_labchick_03_a and value 2 gives
    // ic_labchick_03_c. The enum's order must therefore match the letters in the atlas.
    return GetMiniGameIcon(std::string("ic_labchick_03_") + char('a' + int(type)));
}

}  // namespace game
