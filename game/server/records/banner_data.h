// Announcements.
#pragma once
#include "game/server/responses/d_base.h"

namespace game {

struct BodyData {
    std::string type;     // "string" or "img"
    std::string content;  // the text, or the image URL
    FIELDS(type, content)
};

struct BannerData {
    int id = 0;
    int type = 0;  // title style, 1 to 3
    std::string title, subTitle, mainImg;
    int gotoPosition = 0;  // the screen that its button opens, or 0
    int order = 0;
    std::int64_t onTime = 0, offTime = 0;
    std::int64_t modifyTime = 0;
    std::vector<BodyData> body;
    FIELDS(id, type, title, subTitle, mainImg, gotoPosition, order, onTime, offTime, (modifyTime, "modify_time"), body)

    bool CheckExpireTime() const;  // true once expired
    bool CheckIsNew() const;       // the player has not read this version
    void SetRead() const;          // in the player's announcement records
};

struct DBannerList : DBase {
    DBannerList() : DBase(MessageMode::D_GET_SERVER_INFO) {}
    std::vector<Shared<BannerData>> Banners;
    FIELDS(BASE(DBase), (Banners, "banner"))
};

}  // namespace game
