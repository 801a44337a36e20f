/*
 * Round-trips JSON pairs and a PNG through the persistent folder, then checks how absent and
 * unsuitable files are reported.
 */
#include "framework/net/io_utils.h"

#include <gtest/gtest.h>

#include "framework/net/key_value_pair_json.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/draw/texture.h"

namespace Norvane {
namespace {

TEST(IOUtils, SavesAndLoadsJsonAndImages) {
    using Pair = KeyValuePairJson<int, int>;
    std::vector<Pair> pairs{{1, 2}, {3, 4}};
    // The folder does not have to exist beforehand, since saving creates it.
    IOUtils::SaveJsonToPersistance(pairs, "folder/pairs.sav");
    EXPECT_EQ(IOUtils::LoadFile("folder/pairs.sav"), R"([{"key":1,"value":2},{"key":3,"value":4}])");
    EXPECT_EQ(IOUtils::LoadJsonFromPersistance<std::vector<Pair>>("folder/pairs.sav"), pairs);
    EXPECT_EQ(pairs[0].ToString(), "[1, 2]");

    IOUtils::SaveTexture2D(rt::Texture(2, 3), "picture.png");
    EXPECT_EQ(IOUtils::LoadTexture2D("picture.png")->height, 3);

    // Watches from here on, so the count below covers the failed load alone: one warning and no
    // second message from LoadJson.
    rt::LogWatch log;
    EXPECT_FALSE(IOUtils::LoadJsonFromPersistance<std::vector<Pair>>("none.sav"));
    EXPECT_TRUE(log.Has("檔案不存在: " + IOUtils::GetFullPath("none.sav")));
    EXPECT_EQ(log.lines.size(), 1u);
    // The file exists but holds an array, which is neither an int nor an image, so both loads
    // throw instead of returning empty.
    EXPECT_THROW(IOUtils::LoadJson<int>("folder/pairs.sav"), rt::DataError);
    EXPECT_THROW(IOUtils::LoadTexture2D("folder/pairs.sav"), rt::DataError);
}

}  // namespace
}  // namespace Norvane
