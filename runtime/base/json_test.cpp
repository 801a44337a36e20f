#include "runtime/base/json.h"

#include "runtime/base/test_records.h"

#include <gtest/gtest.h>
#include <bit>

namespace rt {
namespace {

// Each case has the input and a fragment of the expected output.
TEST(JsonTest, ReadsAndWritesEveryKindOfField) {
    struct {
        const char *json, *part;
    } cases[] = {
        {R"({"create_at":9007199254740993,"large":18446744073709551615})",
         R"("create_at":9007199254740993,"large":18446744073709551615)"},
        {R"({"single":0.1,"twice":0.1,"small":-128.0})", R"("single":0.1,"twice":0.1,"small":-128)"},
        {R"({"returncode":5,"RETURNCODE":6})", R"({"ReturnCode":6)"},
        {R"({"ReturnCode":5,"returncode":6})", R"({"ReturnCode":5)"},
        {R"({"DiffItems":1,"diffItems":2,"DIFFITEMS":3})", R"("diffItems":2,"DiffItems":9)"},
        {R"({"DiffItems":1})", R"("diffItems":0,"DiffItems":9)"},
        {R"({"id":5})", R"("battleUnit":5)"},
        {R"({"text":"a\"\\\n\u0001\ud55c"})", "\"text\":\"a\\\"\\\\\\n\\u0001\xED\x95\x9C\""},
        {R"({"text":"\ud83d\ude00 \ud83d \n"})", "\"text\":\"\xF0\x9F\x98\x80 \xEF\xBF\xBD \\n\""},
        {R"({"words":"second key"})", R"("text":"second key","battleUnit")"},
        {R"({"ptList":null,"clan":""})", R"("ptList":null,"clan":"","card":null)"},
        {R"({"ptList":[]})", R"("ptList":[],"card":null)"},
        {R"({"card":{"uid":"a","equipments":["x"],"power":1},"cards":[{"uid":"b"}]})",
         R"("card":{"uid":"a","equipments":["x"]},"cards":[{"uid":"b","equipments":[]}])"},
        {R"({"stars":[true,false]})", R"("stars":[true,false,false])"},
        {R"({"item_id_02":4,"price_01":0.5})", R"("item_id_01":0,"price_01":0.5,"item_id_02":4,"price_02":0)"},
        {R"({"cmd_2_3":1.5,"cmd_1_trigger":2,"dialog_id_0":7})",
         R"("cmd_1_trigger":2,"cmd_1_1":0,"cmd_1_2":0,"cmd_1_3":0,"cmd_2_trigger":0,"cmd_2_1":0,"cmd_2_2":0,"cmd_2_3":1.5,"dialog_id_0":7,"dialog_id_1":0)"},
        {R"({"byText":{"b":1,"a":2,"b":3},"byNumber":{"7":[1],"-3":[]}})",
         R"("byText":{"b":3,"a":2},"byNumber":{"7":[1],"-3":[]})"},
        {R"({"byBadge":{"Weapon":1,"9":2,"77":3}})", R"("byBadge":{"Weapon":1,"Both":2,"77":3})"},
        {R"({"sorted":{"7":1,"3":2},"claimed":[5,1,5]})", R"("sorted":{"3":2,"7":1},"claimed":[1,5])"},
        {R"({"state":"Busy","flag":null,"unknown":[{}]})", R"("flag":false,"state":4)"},
        {R"({"bytes":[0,255],"place":[1,2.5]})", R"("bytes":[0,255],"place":[1,2.5,0])"},
        {R"({"raw": {"any" : [1, "}"]} })", R"("raw":{"any" : [1, "}"]})"},
        {R"({"shape":{"radius":2,"class":"TestCircle","color":"#FF0000"}})",
         R"("shape":{"class":"TestCircle","color":[1,0,0,1],"radius":2})"},
        {R"({"shape":{"class":"TestGroup","parts":[{"class":"TestShape","color":[0,0.5,0]},null]}})",
         R"("parts":[{"class":"TestShape","color":[0,0.5,0,1]},null])"},
    };
    for (auto& c : cases) {
        Everything read, again;
        ASSERT_NO_THROW(FromJson(c.json, read)) << c.json;
        auto written = ToJson(read);
        EXPECT_NE(written.find(c.part), written.npos) << c.part << "\n" << written;
        EXPECT_EQ(read.derived, read.id * 2);
        FromJson(ToJson(read, true), again);
        again.id = read.id;  // serialized under a write-only key
        EXPECT_EQ(ToJson(again), written);
        Everything copy = read;
        EXPECT_EQ(ToJson(copy), written);
    }
}

TEST(JsonTest, ErrorsNameTheLocationAndReason) {
    struct {
        const char *json, *error;
    } cases[] = {
        {R"([{},{"item_id":"x"}])", "Shop.json: row 2, item_id: a whole number was expected, not text"},
        {R"([{"item_id":2147483648}])", "Shop.json: row 1, item_id: 2147483648 is out of range"},
        {R"([{"item_id":1.5}])", "Shop.json: row 1, item_id: a whole number was expected, not a fraction"},
        {R"([{"price":1e39}])", "Shop.json: row 1, price: the number is out of range"},
        {R"([{"price":[1]}])", "Shop.json: row 1, price: a number was expected, not a list"},
        {R"([5])", "Shop.json: row 1: an object was expected, not a number"},
        {R"({})", "Shop.json: a list was expected, not an object"},
        {R"([{"price":1}] 5)", "Shop.json: text after the end"},
        {R"([{"price":1})", "Shop.json"},
        {R"([{"price":1,}])", "Shop.json"},
        {"", "Shop.json"},
        {"5", "Shop.json"},
    };
    for (auto& c : cases) {
        std::vector<TestOffer> rows;
        try {
            FromJson(c.json, rows, "Shop.json");
            ADD_FAILURE() << c.json << " was read";
        } catch (const DataError& e) { EXPECT_TRUE(std::string_view(e.what()).starts_with(c.error)) << e.what(); }
    }
    for (auto* json : {R"({"shape":{"radius":1}})", R"({"shape":{"class":"TestCard"}})",
                       R"({"shape":{"class":"TestCircle","color":"reddish"}})", R"({"bytes":[256]})", R"({"place":[1,2,3,4]})"}) {
        Everything e;
        EXPECT_THROW(FromJson(json, e), DataError) << json;
    }
    bool flag;
    EXPECT_THROW(FromJson("{}", flag), DataError);
    EXPECT_THROW(FromJson("[true]", flag), DataError);
}

TEST(JsonTest, AppendsToInPlaceFields) {
    TestCard card{"a", {"old"}, 1};
    FromJson(R"({"equipments":["new"]})", card);
    EXPECT_EQ(card, (TestCard{"a", {"old", "new"}, 1}));
}

struct Shelf {
    std::vector<Shared<TestCard>> cards, places;
    std::vector<int> numbers;
    OrderedMap<std::string, TestCard> byName;
    FIELDS(cards, (places, InPlace), numbers, byName)
};
REGISTER(Shelf)

TEST(JsonTest, DropsNullsUnlessPositionsMatter) {
    Shelf kept, dropped;
    auto json = R"({"cards":[null],"places":[null],"numbers":[null],"byName":{"a":null}})";
    FromJson(json, kept);
    ReadJson(json, "JSON", Shelf::rtType, &dropped, nullptr, Nulls::Dropped);
    EXPECT_EQ(ToJson(kept), R"({"cards":[null],"places":[null],"numbers":[0],"byName":{"a":{"uid":"","equipments":[]}}})");
    EXPECT_EQ(ToJson(dropped), R"({"cards":[],"places":[null],"numbers":[0],"byName":{}})");
}

struct Late : TestReply {  // its base is at a non-zero offset
    int own = 0;
    virtual ~Late() = default;
    FIELDS(BASE(TestReply), own)
};
REGISTER(Late)

TEST(JsonTest, FindsABaseBehindVirtualFunctions) {
    Late late;
    FromJson(R"({"ReturnCode":200,"own":1})", late);
    EXPECT_EQ(late.ReturnCode, 200);
    EXPECT_EQ(late.own, 1);
}

TEST(JsonTest, FloatsRoundTrip) {
    for (float f : {0.1f, 1e-45f, 3.4028235e38f, -0.0f, 16777216.f, 0.3f}) {
        std::vector<float> back;
        FromJson(ToJson(std::vector<float>{f}), back);
        EXPECT_EQ(std::bit_cast<int>(back.at(0)), std::bit_cast<int>(f)) << f;
    }
}

}  // namespace
}  // namespace rt
