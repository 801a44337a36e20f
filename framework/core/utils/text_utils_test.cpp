/*
 * Checks the helpers for text, parsing, files, identifiers and languages against exact results, so
 * the literals pin down formats as well as values. Pet and House are sample records whose
 * registered fields drive the dump test. LogWatch lets a test tell a quiet conversion from one
 * that falls back with an error. The file test hands its read to a routine, so the text arrives
 * only after a frame has been stepped.
 */
#include "framework/core/utils/common_func.h"
#include "framework/core/utils/localization_utils.h"
#include "framework/core/utils/plinth_utils.h"
#include "framework/core/utils/string_extension.h"
#include "runtime/base/json.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/files/files.h"
#include "runtime/loop/main_loop.h"

#include <gtest/gtest.h>

namespace Norvane {
namespace {

ENUM(EMood, Calm, Wild)
struct Pet {
    std::string name = "Toto";
    EMood mood = EMood::Wild;
    Vector2 place{1, 2.5f};
    FIELDS(name, mood, place)
};
// Combines a scalar, a list of records, a map and a link to its own type, so that one dump covers
// nesting, empty containers, null links and cycles.
struct House {
    int rooms = 3;
    std::vector<Pet> pets{{}};
    OrderedMap<std::string, int> doors;
    Shared<House> next;
    FIELDS(rooms, pets, doors, next)
};
REGISTER(Pet)
REGISTER(House)

TEST(StringExtensionTest, NumbersAndLists) {
    EXPECT_EQ(StringExtension::ToStringInKiloNotation(9999), "9999");
    // Thousands are cut off, not rounded: 10999 gives 10K rather than 11K. The line above shows
    // that 9999 is still written in full.
    EXPECT_EQ(StringExtension::ToStringInKiloNotation(10999), "10K");
    EXPECT_EQ(StringExtension::ConcatToString(std::vector{1, 2, 3}), "1,2,3");
    EXPECT_EQ(StringExtension::ConcatToString(std::vector<int>()), "");
    EXPECT_EQ(StringExtension::ConcatToString(std::vector<Pet>(2), &Pet::name, "; "), "Toto; Toto");
}

TEST(StringExtensionTest, DumpsRecordFields) {
    House house;
    house.next = MakeShared<House>();
    house.next->pets.clear();
    house.next->doors["front"] = 1;
    // Each nesting level adds one tab. The inner house has no pets and no next, which shows that
    // an empty list prints [] while a null link leaves nothing after the colon.
    EXPECT_EQ(StringExtension::AllFieldToString(house),
              "House\n"
              "(int)rooms : 3\n"
              "(List)pets : \n"
              "\t(List) : [\n"
              "\t\t(string)name : Toto\n"
              "\t\t(EMood)mood : Wild\n"
              "\t\t(Vector2)place : (1, 2.5)]\n"
              "(Map)doors : \n"
              "\t(Map) : []\n"
              "(House)next : \n"
              "\t(int)rooms : 3\n"
              "\t(List)pets : \n"
              "\t\t(List) : []\n"
              "\t(Map)doors : \n"
              "\t\t(Map) : [(front , 1)]\n"
              "\t(House)next : ");
    EXPECT_EQ(StringExtension::AllFieldToString(OrderedMap<std::string, int>()), "(Map) : []");
    house.next->next = house.next;  // a cycle must terminate
    EXPECT_LT(StringExtension::AllFieldToString(house).size(), 2000u);
    // Undoes the self-reference, so that the inner house no longer holds a Shared to itself when
    // the test ends.
    house.next->next = nullptr;
}

TEST(PlinthUtilsTest, TryParseConvertsLeniently) {
    LogWatch log;
    EXPECT_EQ(PlinthUtils::TryParse<int>(" 12 "), 12);
    EXPECT_EQ(PlinthUtils::TryParse<int>(2.5), 2);
    // The number is 2^53 + 1, which a double cannot hold: a conversion by way of double would
    // return 9007199254740992.
    EXPECT_EQ(PlinthUtils::TryParse<std::int64_t>(9007199254740993), 9007199254740993);
    EXPECT_EQ(PlinthUtils::TryParse<double>("0.5"), 0.5);
    EXPECT_EQ(PlinthUtils::TryParse<std::string>(7), "7");
    EXPECT_EQ(log.Count(LogLevel::Error), 0);
    EXPECT_EQ(PlinthUtils::TryParse<int>("abc"), 0);
    // 3000000000 exceeds the largest int, 2147483647, so the given fallback 5 comes back instead
    // of a wrapped number. Together with "abc" this makes the two logged errors.
    EXPECT_EQ(PlinthUtils::TryParse<int>(3000000000, 5), 5);
    EXPECT_EQ(log.Count(LogLevel::Error), 2);
    std::string digest(31, 'a');
    EXPECT_FALSE(PlinthUtils::IsMD5(digest));
    EXPECT_TRUE(PlinthUtils::IsMD5(digest + "F"));
    EXPECT_FALSE(PlinthUtils::IsMD5(digest + "g"));
}

TEST(PlinthUtilsTest, FilesWithOneText) {
    auto bytes = PlinthUtils::ObjectToByteArray(std::string(300, 'x'));
    // The last two bytes hold the length 300 in groups of seven bits, low group first: 44 + 2 *
    // 128. The count 7 keeps the zero bytes, at which a bare literal would end.
    EXPECT_EQ(bytes.substr(17, 7), std::string("\6\1\0\0\0\xAC\2", 7));
    for (std::size_t size : {0, 10, 22, 23, 100, 324})
        EXPECT_THROW(PlinthUtils::ByteArrayToObject(bytes.substr(0, size)), DataError);
    auto path = DataFolder() + "/one";
    std::string read;
    Entity owner;
    PlinthUtils::IOSaveFileDest("텍스트", path);
    StartRoutine(&owner, "", IfRunning::Parallel, StopWhen::Destroyed,
                 PlinthUtils::ReadFile(path, {&owner, [&](const std::string& text) { read = text; }}));
    // The callback sets read during this step; without it the comparison below would still see an
    // empty string.
    StepFrame();
    EXPECT_EQ(read, "텍스트");
    EXPECT_FALSE(PlinthUtils::IOReadFileDest(path + "2"));
}

TEST(CommonFuncTest, IdentifiersStayOnceTheyAreSaved) {
    LogWatch log;
    // The first call does not save its identifier, so the second creates another one. The second
    // passes true and saves, which is why the third call returns the second's.
    auto first = CommonFunc::GetIntGuidString("id"), second = CommonFunc::GetIntGuidString("id", true);
    EXPECT_TRUE(first.created && second.created);
    EXPECT_NE(first.guid, second.guid);
    auto third = CommonFunc::GetIntGuidString("id");
    EXPECT_FALSE(third.created);
    EXPECT_EQ(third.guid, second.guid);
    EXPECT_FALSE(log.Has(second.guid));
}

TEST(LocalizationUtilsTest, LanguagesHaveCodes) {
    EXPECT_EQ(LocalizationUtils::GetCountryCode(SystemLanguage::Korean), "kr");
    EXPECT_EQ(LocalizationUtils::GetCountryCode(SystemLanguage::Chinese), "cht");
    EXPECT_EQ(LocalizationUtils::GetCountryCode(SystemLanguage::Unknown), "en");
}

}  // namespace
}  // namespace Norvane
