// Records that use every FIELDS feature, for the serializers' tests and fuzz targets.
#pragma once
#include "runtime/base/json.h"
#include "runtime/base/math.h"
#include "runtime/base/shared.h"
#include "runtime/base/type.h"

namespace rt {

ENUM(EBadge, None, Hero = 1 << 0, Weapon = 1 << 3, Both = Hero | Weapon, Next, Minus = -1)

struct TestReply {
    int ReturnCode = 0;
    FIELDS(ReturnCode)
};
struct TestCard {
    std::string uid;
    std::vector<std::string> equipments;
    int power = 7;
    FIELDS(uid, (equipments, InPlace), (power, Local))
    bool operator==(const TestCard&) const = default;
};
struct TestOffer {
    int item = 0;
    float price = 0;
    FIELDS((item, "item_id"), price)
};
struct TestCommand {
    int trigger = 0;
    std::array<float, 3> arguments{};
    FIELDS(trigger, (arguments, "#"))
};

// Polymorphic values.
class TestShape : public Reflected {
    CLASS(TestShape, Reflected)
    FIELDS(color)

public:
    Color color;
};
class TestCircle : public TestShape {
    CLASS(TestCircle, TestShape)
    FIELDS(radius)

public:
    float radius = 1;
};
class TestGroup : public TestShape {
    CLASS(TestGroup, TestShape)
    FIELDS(parts)

public:
    std::vector<Polymorphic<TestShape>> parts;
};

struct Everything : TestReply {
    INNER_ENUM(State, Idle, Busy = 4)
    std::int64_t created = 0;
    std::uint64_t large = 0;
    float single = 0;
    double twice = 0;
    std::int8_t small = 0;
    bool flag = false;
    State state = State::Idle;
    std::string text = "unset";
    int id = 0, diffItems = 0, DiffItems = 9;
    Maybe<std::vector<int>> ptList;
    Maybe<std::string> clan;
    Shared<TestCard> card;
    List<TestCard> cards;
    std::array<bool, 3> stars{};
    std::array<TestOffer, 2> offers{};
    TestOffer first;
    std::array<TestCommand, 2> commands{};
    std::array<int, 2> dialogs{};
    OrderedMap<std::string, int> byText;
    OrderedMap<int, std::vector<int>> byNumber;
    OrderedMap<EBadge, int> byBadge;
    std::map<int, int> sorted;
    std::set<int> claimed;
    std::vector<std::uint8_t> bytes;
    Vector3 place;
    RawJson raw;
    Polymorphic<TestShape> shape;
    List<Everything> inner;
    int derived = 0;
    FIELDS(BASE(TestReply), (created, "create_at"), large, single, twice, small, flag, state, text, (text, "words", Unwritten),
           (id, WriteAs("battleUnit")), diffItems, (DiffItems, Unread), ptList, clan, card, cards, stars, (offers, "*_##"),
           (first, "first_*"), (commands, "cmd_#_*"), (dialogs, "dialog_id_#", From(0)), byText, byNumber, byBadge, sorted,
           claimed, bytes, place, raw, shape, inner, (derived, Local))

    void AfterRead() {
        std::vector<int> two;
        FromJson("[2]", two);  // a nested parse
        derived = int(unsigned(id) * unsigned(two[0]));
    }
};

REGISTER(TestReply)
REGISTER(TestCard)
REGISTER(TestOffer)
REGISTER(TestCommand)
REGISTER(TestShape)
REGISTER(TestCircle)
REGISTER(TestGroup)
REGISTER(Everything)

}  // namespace rt
