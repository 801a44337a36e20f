// The words that captions of stand-in screens are made of: each with its translation behind it.
#include "runtime/standin/words.h"

#include <unordered_map>

namespace rt {
namespace {

// Pairs of a key and its translation, separated by spaces or line breaks alike. A translation must
// not contain a space, which is why 남은횟수 is written as one word: a space would shift every pair
// behind it. Nothing else may stand in here either, since even a comment would be read as words.
// The blocks are only for the reader. Several keys may share a translation, as confirm, ok and
// check do, so the table cannot be read backwards. Some words have the sense they take in a game:
// left is what remains, not a side.
constexpr std::string_view table = R"(
close 닫기   back 뒤로   confirm 확인   ok 확인   cancel 취소   yes 예   no 아니오   next 다음   prev 이전
previous 이전   start 시작   skip 건너뛰기   pause 일시정지   play 재생   again 다시   enter 입장   leave 탈퇴
join 가입   invite 초대   apply 신청   request 신청   accept 수락   reject 거절   refuse 거절   disband 해산
block 차단   get 받기   receive 받기   claim 받기   collect 수집   buy 구매   sell 판매   exchange 교환   donate 기부
invest 투자   charge 충전   use 사용   send 보내기   add 추가   remove 제거   delete 삭제   clear 정리   reset 초기화
refresh 새로고침   search 검색   filter 필터   sort 정렬   sorting 정렬   select 선택   choose 선택   change 변경
switch 변경   edit 편집   create 생성   save 저장   copy 복사   show 표시   hide 숨기기   view 보기   preview 미리보기
overview 보기   check 확인   manage 관리   bind 연동   login 로그인   logout 로그아웃   redirect 이동   goto 이동
move 이동   transfer 위임   revoke 취소   recycle 회수   ask 문의   open 열기   report 기록

upgrade 강화   enhance 강화   strengthen 강화   awake 각성   summon 소환   gacha 소환   equip 장비   equipment 장비
weapon 무기   armor 방어구   material 재료   talent 재능   academy 아카데미   skill 스킬   core 코어   bond 인연
costume 의상   closet 옷장   level 레벨   lv 레벨   exp 경험치   star 별   tier 등급   quality 등급   grade 등급
rarity 희귀도   power 전투력   cp 전투력   plus 강화   max 최대   peak 최고

user 유저   player 플레이어   friend 친구   member 멤버   clan 클랜   guild 길드   president 회장   leader 대표
lord 군주   hero 영웅   character 캐릭터   card 카드   troop 부대   soldier 병사   unit 유닛   legion 군단
wingman 부관   opponent 상대   enemy 적   boss 보스   job 직업   class 직업   race 종족   camp 진영   gender 성별
age 나이   novice 초보자   social 소셜   chat 채팅   mail 우편   message 메시지

battle 전투   combat 전투   war 전쟁   worldwar 월드전   pvp 대전   match 대전   arena 투기장   attack 공격력
offend 공격   defend 방어   defense 방어   defence 방어   hp 체력   damage 피해   speed 속도   movement 이동
range 사거리   stats 능력치   melee 근접   ranged 원거리   magic 마법   buff 효과   win 승리   lose 패배   result 결과
deck 덱   formation 진형   auto 자동   quick 빠른   sweep 소탕   patrol 순찰   explore 탐험   challenge 도전
tower 탑   difficulty 난이도   normal 일반   hard 어려움   lowest 권장   target 대상   mode 모드

world 월드   map 지도   area 지역   city 도시   castle 성   temple 신전   lobby 로비   stage 스테이지   scene 전장
chapter 챕터   story 스토리   floor 층   tile 칸   page 페이지   main 메인   sub 보조   server 서버   game 게임
home 홈

quest 임무   mission 임무   reward 보상   prize 보상   bonus 보너스   gift 선물   treasure 보물   box 상자
achievement 업적   milestone 단계보상   medal 훈장   badge 배지   rank 순위   ranking 순위   leaderboard 랭킹
score 점수   point 점수   record 기록   history 기록   progress 진행   condition 조건   complete 완료
contribution 공헌   salary 급여   album 도감   memoir 회고록   questionnaire 설문   review 심사   guarantee 보장

mart 마켓   shop 상점   mall 상점   store 상점   product 상품   package 패키지   pass 패스   subs 구독
subscription 구독   contract 계약   bill 구매내역   price 가격   cost 비용   discount 할인   free 무료   limit 한정
quota 남은횟수   ticket 입장권   diamond 다이아   gold 골드   currency 재화   resource 자원   bag 가방
recommend 추천   bet 베팅   prob 확률   collab 콜라보   event 이벤트   banner 배너

one 1회   ten 10회   first 첫   all 전체   total 합계   count 횟수   times 횟수   amount 수량   number 번호
id 아이디   value 값   need 필요   remain 남은   left 남은   time 시간   countdown 남은시간   deadline 마감
cool 대기   down 시간   day 일차   today 오늘   daily 일일   weekly 주간   monthly 월간   cycle 주기   new 신규
online 접속   random 무작위

name 이름   title 제목   info 정보   information 정보   detail 상세   details 상세   description 설명   des 설명
desc 설명   content 내용   intro 소개   slogan 문구   hint 안내   guide 안내   tip 도움말   help 도움말   notice 알림
push 알림   announcement 공지   announce 공지   error 오류   type 종류   status 상태   state 상태   tab 탭   tag 목록
list 목록   symbol 문장   board 게시판   dialog 대화   input 입력   lock 잠금   cg 일러스트

setting 설정   set 설정   option 선택   account 계정   version 버전   language 언어   sound 소리   music 음악
voice 음성   cache 캐시   battery 배터리   copyright 저작권
)";

// The map holds views and copies no text. They have to point into the table, which lives as long
// as the program.
std::unordered_map<std::string_view, std::string_view> ReadTable() {
    std::unordered_map<std::string_view, std::string_view> all;
    // Pairs are set apart by several spaces and blocks by empty lines, so the pairing relies on
    // empty pieces being left out.
    auto words = SplitAt(table, " \n");
    // Even positions are keys, odd ones translations. A last key without a translation is passed
    // over instead of reading beyond the end. If a key occurs twice, emplace keeps the first, so a
    // later line cannot override an earlier one.
    for (std::size_t i = 0; i + 1 < words.size(); i += 2) all.emplace(words[i], words[i + 1]);
    return all;
}

}  // namespace

// Looks up one whole word exactly as the table spells it, in lower case. Nothing is split or
// stemmed here: worldwar is found because it has its own entry, not through world and war.
std::string_view KoreanFor(std::string_view word) {
    // Read once, on the first call, so it does not depend on the order in which statics of other
    // files are made.
    static const auto all = ReadTable();
    auto found = all.find(word);
    // An empty view means that the word is unknown.
    return found == all.end() ? std::string_view() : found->second;
}

}  // namespace rt
