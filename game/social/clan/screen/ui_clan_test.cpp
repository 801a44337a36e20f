#include "game/social/clan/screen/ui_clan.h"

#include "game/social/clan/model/clan_samples.h"
#include "game/social/clan/panels/clan_forms.h"
#include "game/social/clan/panels/clan_member.h"
#include "game/social/clan/panels/clan_symbol.h"
#include "game/social/clan/screen/clan_list.h"
#include "game/ui/common/color_utils.h"
#include "game/ui/test_screens.h"

namespace game {
namespace {

TEST(ClanListTest, FiltersThenOrdersByApplicationKeyAndIdText) {
    std::vector<SuggestClanData> clans;
    auto add = [&](const char* uid, int level, int members, EReviewType type, bool hasApplied) {
        auto& clan = clans.emplace_back();
        clan.Uid = uid;
        clan.Level = level;
        clan.MemberNumber.count = members;
        clan.ReviewType = type;
        clan.IsReviewing = hasApplied;
    };
    add("9", 5, 1, EReviewType::Approval, false);
    add("2", 1, 9, EReviewType::Free, false);
    add("10", 3, 1, EReviewType::Approval, false);
    add("7", 1, 1, EReviewType::Approval, true);
    struct {
        EClanFilter filter;
        EClanSorting sort;
        const char* order;
    } cases[] = {{EClanFilter::All, EClanSorting::Id, "7 10 2 9 "},
                 {EClanFilter::All, EClanSorting::MemberCount, "7 2 10 9 "},
                 {EClanFilter::Review, EClanSorting::Level, "7 9 10 "},
                 {EClanFilter::Free, EClanSorting::Id, "2 "}};
    for (auto& c : cases) {
        std::string order;
        for (auto& clan : ArrangeClans(clans, c.filter, c.sort)) order += clan.Uid + " ";
        EXPECT_EQ(order, c.order);
    }
}

TEST(ClanMemberTest, TiesGoByUserIdInBothDirections) {
    using enum EClanPosition;
    std::vector<ClanMemberInfo> members;
    for (auto [id, position] : {std::pair{"d", Member}, {"c", SubLeader}, {"b", Leader}, {"a", Member}}) {
        members.emplace_back().UserInfo.userid = id;
        members.back().ClanPosition = position;
    }
    for (auto [isAscending, expected] : {std::pair{false, "bcad"}, {true, "adcb"}}) {
        std::string order;
        for (auto& member : SortClanMembers(members, EClanMemberSorting::Position, isAscending)) order += member.Userid();
        EXPECT_EQ(order, expected);
    }
}

class ClanScreenTest : public ScreensTest {
protected:
    void OpenAs(EClanPosition position) {
        model = MakeShared<ClanTestModel>(position);
        auto viewModel = MakeShared<ClanViewModel>();
        viewModel->SetTest(model, MakeShared<ClanTestServer>(model));
        screen.SetBindingViewModel(viewModel);
        viewModel->Init();
        if (!Top<UIClan>()) screen.Open();
    }

    UIClan& screen = Fetch<UIClan>();
    Shared<ClanTestModel> model;
};

TEST_F(ClanScreenTest, CutsANameAtWholeCharacters) {
    std::pair<const char*, const char*> cases[] = {{"abcdefghijklmno", "abcdefghijkl"},
                                                   {"가나다라마바사아자", "가나다라마바사아"},
                                                   {"abcdefghij가", "abcdefghij"},
                                                   {"가나다라마바사😀", "가나다라마바사"}};
    for (auto [typed, kept] : cases) EXPECT_EQ(ClanCreate::CutToLength(typed), kept);
}

TEST_F(ClanScreenTest, ShowsTheActionsOfEachPosition) {
    using enum EClanPosition;
    struct {
        EClanPosition viewer, member;
        const char* buttons;
    } cases[] = {{Leader, Member, "editSymbolBtn announcementBtn assignVicePresidentBtn transferPresidentBtn removeBtn "},
                 {Leader, SubLeader, "editSymbolBtn announcementBtn removeVicePresidentBtn transferPresidentBtn "},
                 {SubLeader, Member, "announcementBtn removeBtn "},
                 {SubLeader, Leader, "announcementBtn "},
                 {Member, Member, ""}};
    for (auto& c : cases) {
        OpenAs(c.viewer);
        if (c.member == SubLeader) model->AssignSubLeader("member2");
        screen.SelectMember(c.member == Leader ? "member1" : "member2");
        std::string shown;
        for (auto* name : {"editSymbolBtn", "announcementBtn", "assignVicePresidentBtn", "removeVicePresidentBtn",
                           "transferPresidentBtn", "removeBtn"})
            if (Part(screen, name).IsActive()) shown += name + std::string(" ");
        EXPECT_EQ(shown, c.buttons);
    }
}

TEST_F(ClanScreenTest, TheEditorSavesEnteredColoursAndKeepsDefaultOnes) {
    OpenAs(EClanPosition::Leader);
    screen.OpenSymbol();
    auto& field = *Part(screen, "colorHexInputField").Get<InputField>();
    for (auto [typed, shown] : {std::pair{"f80", "FF8800"}, {"#00FF00", "FF8800"}, {"12345", "FF8800"}, {"10203040", "102030"}}) {
        field.SetText(typed);
        field.onEndEdit(field, std::string(typed));
        EXPECT_EQ(field.Text(), shown);
    }
    Part(screen, "iconTab").Get<NorvaneToggle>()->SetIsOn(true);  // converts the icon's color to HSV and back
    screen.GetObject().GetInChildren<ClanSymbol>()->Close();
    auto saved = model->GetClanData().ClanSymbol;
    EXPECT_EQ(saved[0].color, "#102030");
    EXPECT_EQ(saved[1].color, "default");
}

TEST_F(ClanScreenTest, ClosingTheSettingsKeepsAnotherOfficersChange) {
    OpenAs(EClanPosition::Member);
    screen.OpenSetting();
    auto before = model->GetClanData().ReviewType;
    model->Edit("editAuditType", before == EReviewType::Approval ? "0" : "1");
    Game::UpdatePlayerData(Game::PlayerData());
    Click(*screen.GetObject().GetInChildren<ClanSetting>(), "close");
    EXPECT_NE(model->GetClanData().ReviewType, before);
}

TEST_F(ClanScreenTest, OpensWithTheStoredClanWhenTheFetchIsRefused) {
    log.AllowError("921201");
    server.OnCommand(int(MessageMode::U_GET_CLAN), [](auto&) { return localserver::CommandResponse{.returnCode = 1005}; });
    Login();
    screen.UseCommand("open");
    Until([] { return Top<UIMessageBox>(); });
    Confirm();
    Until([] { return Top<UIClan>(); });
    EXPECT_TRUE(Part(screen, "joinPanel").IsActive());
}

}  // namespace
}  // namespace game
