// Announcements.
#pragma once
#include "game/server/responses/d_base.h"

namespace game {

struct BodyData {
    std::string type;     // "string", or "img" for a picture
    std::string content;  // the text, or the picture's address
    FIELDS(type, content)
};

struct BannerData {
    int id = 0;
    int type = 0;  // 1 to 3: the look of the title
    std::string title, subTitle, mainImg;
    int gotoPosition = 0;  // the screen to which its button leads, 0: none
    int order = 0;
    std::int64_t onTime = 0, offTime = 0;
    std::int64_t modifyTime = 0;
    std::vector<BodyData> body;
    FIELDS(id, type, title, subTitle, mainImg, gotoPosition, order, onTime, offTime, (modifyTime, "modify_time"), body)

    bool CheckExpireTime() const;  // its time is over
    bool CheckIsNew() const;       // the player has not read this version
    void SetRead() const;
};

struct DBannerList : DBase {
    DBannerList() : DBase(MessageMode::D_GET_SERVER_INFO) {}
    std::vector<Shared<BannerData>> Banners;
    FIELDS(BASE(DBase), (Banners, "banner"))
};

}  // namespace game
