// Sprite lookup for icons, card faces and banners. Each family has its own atlas, and a sprite is found by name or by the value
// it represents. A missing sprite is logged and returned as null.
#pragma once
#include "game/common.h"
#include "game/tables/enums/qualities.h"
#include "game/tables/enums/talents.h"
#include "game/tables/enums/units.h"
#include "runtime/base/action.h"
#include "runtime/base/ordered_map.h"
#include "runtime/content/record.h"
#include "runtime/draw/sprite.h"
#include "runtime/frame/routine.h"

namespace game {

ENUM(EEggType, White, Pink, Blue)

struct GameSprites {
    static constexpr const char* ICON_WORLD_WAR_BOSS = "icon_worldwar_boss";

    // Loads all atlases permanently. An atlas that is needed earlier is loaded synchronously.
    static Routine PreloadDynamicAtlases(Action<float> onProgress, Action<> onCompleted);
    static const std::vector<std::string>& AllDynamicKeysName();  // all except the card atlas
    static SpritePtr GetDynamicSprite(const std::string& key, const std::string& index);

    static bool CheckAssetExist(const std::string& assetKey) { return ContentExists(assetKey); }
    // Single images, cached until the scene exits. "$l10n" in a name is replaced by the language.
    static void LoadUIImage(const std::string& name, Action<SpritePtr> onComplete);
    static void LoadUIImages(const std::vector<std::string>& names, Action<const OrderedMap<std::string, SpritePtr>&> onComplete);
    static void LoadLocalizeTextImage(const std::string& name, Action<SpritePtr> callback);
    // An animated portrait, cached permanently. The callback gets null if it cannot be loaded.
    static void GetBattleUnitSpineData(const std::string& spineAssetKey, Action<Shared<Record<SkeletonData>>> callback);

    // The effect that every tap leaves on the screen.
    static void SetTouchHandler(class UIPlayerTouchHandler* source);
    static UIPlayerTouchHandler* TouchHandler();  // may be null
    static void SetClickEffectVisible(bool isActive);

    static void ReleaseTextures();  // those that GetTexture has cached

    static SpritePtr GetStaticCardSprite(const std::string& index);
    static SpritePtr GetCardIcon(const std::string& index);
    static SpritePtr GetClassIcon(const std::string& index);
    static SpritePtr GetStationIcon(const std::string& index);
    static SpritePtr GetWeaponIcon(const std::string& index);
    static SpritePtr GetHeadIcon(const std::string& index);
    static SpritePtr GetWorldwarHeadIcon(const std::string& index);
    static SpritePtr GetBanner(const std::string& index);
    static SpritePtr GetGeneralIcon(const std::string& index);
    static SpritePtr GetQuestIcon(const std::string& index);
    static SpritePtr GetBadgeIcon(const std::string& index);
    static SpritePtr GetDialogHeadIcon(const std::string& index);
    static SpritePtr GetCommonBuffIcon(const std::string& index);
    static SpritePtr GetWorldWarSprite(const std::string& index);
    static SpritePtr GetEmojiSprite(const std::string& index);
    static SpritePtr GetTalentIcon(const std::string& index);
    static SpritePtr GetMiniGameIcon(const std::string& index);
    static SpritePtr GetAlbumCard(const std::string& index);
    static SpritePtr GetBattleIcon(const std::string& index);
    static SpritePtr GetWorldWarBoss(const std::string& index);

    // By quality. Items and heroes number their colors differently.
    static SpritePtr GetBgItemASprite(EItemColor color);
    static SpritePtr GetBgItemASprite(EQualityColor color);
    static SpritePtr GetBgItemBSprite(EItemColor color);
    static SpritePtr GetBgItemCSprite(EItemColor color);
    static SpritePtr GetBgItemDSprite(EItemColor color);
    static SpritePtr GetBgItemDSprite(EQualityColor color);
    static SpritePtr GetBgCardlvSprite(EItemColor color);
    static SpritePtr GetCharacterBgCardlvSprite(EQualityColor color);
    static SpritePtr GetBgCardFramelvSprite(EItemColor color);
    static SpritePtr GetCharacterBgCardFramelvSprite(EQualityColor color);
    static SpritePtr GetTitleWeaponSprite(EItemColor color);
    static SpritePtr GetTitleWeaponSprite(EQualityColor color);
    static SpritePtr GetTitleCardSprite(EQualityColor color);
    static SpritePtr GetIcLevelASprite(ERarity rarity);
    static SpritePtr GetIcLevelBSprite(ERarity rarity);
    static SpritePtr GetIcStarSprite(EQualityColor color);
    static SpritePtr GetIcStarBigSprite(EQualityColor color);
    static SpritePtr GetIcWeaponSprite(EItemColor color);
    static SpritePtr GetSignItemSprite(EItemColor color);
    static SpritePtr GetCardRaritySprite(EQualityColor color);
    static Color GetQualityColor(EQualityColor color);
    static Color GetQualityColor(EItemColor color);

    static SpritePtr GetRaceIcon(ERace race);
    static SpritePtr GetBodySizeIcon(EBodySize size);
    // The weapon type's icon, in nine styles.
    static SpritePtr GetBattleIconTypeA(EWeapon weapon) { return GetBattleIconType('a', weapon); }
    static SpritePtr GetBattleIconTypeB(EWeapon weapon) { return GetBattleIconType('b', weapon); }
    static SpritePtr GetBattleIconTypeC(EWeapon weapon) { return GetBattleIconType('c', weapon); }
    static SpritePtr GetBattleIconTypeD(EWeapon weapon) { return GetBattleIconType('d', weapon); }
    static SpritePtr GetBattleIconTypeE(EWeapon weapon) { return GetBattleIconType('e', weapon); }
    static SpritePtr GetBattleIconTypeF(EWeapon weapon) { return GetBattleIconType('f', weapon); }
    static SpritePtr GetBattleIconTypeG(EWeapon weapon) { return GetBattleIconType('g', weapon); }
    static SpritePtr GetBattleIconTypeH(EWeapon weapon) { return GetBattleIconType('h', weapon); }
    static SpritePtr GetBattleIconTypeI(EWeapon weapon) { return GetBattleIconType('i', weapon); }
    static SpritePtr GetBattleJob(EJob job);
    static SpritePtr GetBattleJob(EJob job, EWeapon weapon);
    static SpritePtr GetBattleRace(ERace race, EWeapon weapon);

    static SpritePtr GetCollabBuildingDecoBar(int buildingGroupId);
    static SpritePtr GetPvpBadgeIcon(int id);
    static SpritePtr GetPvpTierIcon(int rankStar);  // five stars a tier
    static SpritePtr GetWorldWarCampSprite(int index);
    static SpritePtr GetTempleBuffBg(ETempleBuffColor color);
    static SpritePtr GetTempleBuffIcon(ETempleBuffType type, ETempleBuffColor color);
    static SpritePtr GetMiniGameSprite(int stageId);
    static SpritePtr GetChickenSprite(int index);
    static SpritePtr GetChickenBurnSprite(EEggType type);

private:
    static SpritePtr GetBattleIconType(char style, EWeapon weapon);

public:
    // Unused interface (docs/architecture.md)
    static Shared<Texture> GetTexture(const SpritePtr& sprite);  // its pixels, cached until the main scene exits
    static SpritePtr GetStationBanner(const std::string& index);
    static SpritePtr GetRandomWeaponIcon(EWeapon weapon);
};

}  // namespace game
