/*
 * Shows one level's output and needed plots, with buttons to step through the neighboring levels.
 * An init method stores what is being explained and then calls Reset, which remembers the camp's
 * own level and the range before showing that level. ShowLevel does the drawing for the first view
 * and for both buttons, and searchLevel tells them where to step from.
 */
#include "game/competitive/war_windows/ui_resource_point_tip.h"

namespace game {

REGISTER(UIResourcePointTip)

void UIResourcePointTip::InitRes(EWorldWar_BlockResourceType type, int campLevel, int range) {
    // Must be set before Reset, because ShowLevel picks the output text by it.
    isResType = true;
    resType = type;
    resSprite->SetSprite(Game::GetWeaponIcon(Format("ic_item_5{0}", int(type))));
    resBlockSprite->SetSprite(WarUtils::Sprite("ic_sourcepoint_0{0}", int(type)));
    SetShown(resSpriteBoard, false);
    title->SetText(Game::GetMessage("2580") + WarUtils::ResourceName(type));  // resource point
    Reset(campLevel, range);
}

void UIResourcePointTip::InitCampLevel(EWorldWar_Camp type, int campLevel, int range) {
    isResType = false;
    campType = type;
    resBlockSprite->SetSprite(WarUtils::CampHead(int(campType)));
    resSpriteBoard->SetSprite(Game::GetHeadIcon("head_frame_03"));
    SetShown(resSpriteBoard, true);
    Reset(campLevel, range);
}

void UIResourcePointTip::Reset(int campLevel, int range) {
    myCampLevel = campLevel;
    tableRange = range;
    ShowLevel(campLevel);
}

void UIResourcePointTip::SetNext() {
    // ShowLevel comes first because it enables both buttons again, which would undo the disabling
    // below. With a range of 5, stepping from 3 to 4 disables the button, as 4 + 1 reaches 5.
    ShowLevel(searchLevel + 1);
    if (searchLevel + 1 >= tableRange) nextButton->SetInteractable(false);
}

void UIResourcePointTip::SetLast() {
    ShowLevel(searchLevel - 1);
    // The lower end is found by a missing row in the table, not by a fixed first level.
    if (!GameTable::Character->Find(searchLevel - 1)) lastButton->SetInteractable(false);
}

// Both buttons start enabled, even at the first or last level, so the level may have no row.
void UIResourcePointTip::ShowLevel(int level) {
    constexpr int minutesPerCycle = 10;
    constexpr auto output = "2430", perMinutes = "2520", campOutput = "2585";
    auto row = GameTable::Character->Find(level);
    // Without a row, the shown level, the texts and the buttons stay as they were.
    if (!row) return;
    searchLevel = level;
    if (level < tableRange)
        for (auto& button : {nextButton, lastButton}) button->SetInteractable(true);

    float ratio = row->WorldWarResourceRatio;
    campLevelText->SetText(Game::GetMessage("2155", row->Id));
    needCampblocksText->SetText(ToText(row->WorldWarLvPlot));
    resOutputText->SetText(isResType ? WarUtils::ResourceName(resType) + Game::GetMessage(output) +
                                           Game::GetMessage(perMinutes, ratio, minutesPerCycle)
                                     : Game::GetMessage(campOutput, ratio, minutesPerCycle));
    previewContain->SetActive(searchLevel != myCampLevel);
}

}  // namespace game
