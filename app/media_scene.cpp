// For looking at a film and listening: ./play --scene media
#include "app/scenes.h"
#include "framework/ui/controls/norvane_button.h"
#include "runtime/media/audio_source.h"
#include "runtime/media/video_player.h"
#include "runtime/object/scene.h"
#include "runtime/object/template.h"
#include "runtime/ui/label.h"

namespace rt {
namespace {

constexpr const char* mediaScreen = R"({"name": "media", "CanvasLayer": {}, "AudioListener": {},
    "RectTransform": {"anchorMin": [0, 0], "anchorMax": [1, 1], "sizeDelta": [0, 0]},
    "Box": {"color": "#1D2742", "bottom": "#0F1527"}, "children": [
    {"name": "film", "RectTransform": {"anchoredPosition": [0, 60], "sizeDelta": [1472, 828]},
        "RawImage": {}, "VideoPlayer": {"source": "opening", "loop": true}},
    {"name": "music", "AudioSource": {"clip": "bgm_001", "loop": true, "volume": 0.7}},
    {"name": "chime", "AudioSource": {"clip": "sou_005"}},
    {"name": "row", "RectTransform": {"anchoredPosition": [0, -440], "sizeDelta": [1472, 76]},
        "HorizontalLayoutGroup": {"spacing": 16, "expand": [true, true]}, "children": [
        {"name": "button", "active": false, "RectTransform": {}, "Image": {"color": "#51628F"}, "NorvaneButton": {}, "children": [
            {"name": "text", "RectTransform": {"anchorMin": [0, 0], "anchorMax": [1, 1], "sizeDelta": [0, 0]},
                "Label": {"verticalAlign": "Middle", "raycastTarget": false, "style": {"size": 30, "align": "Center"}}}]}]}]})";

const bool mediaSceneAdded = AddTrialScene("media", [] {
    auto& top = World::Main().root.Add(ReadTemplate(mediaScreen, "media"));
    auto add = [&](const char* caption, auto* player, auto method) {
        auto& row = *top.Find("row");
        auto& button = Instantiate(*row.Find("button"), &row);
        button.name = caption;
        button.Find("text")->Get<Label>()->SetText(caption);
        button.Get<Norvane::NorvaneButton>()->OnClick += {player, method};
        button.SetActive(true);
    };
    auto* film = top.Find("film")->Get<VideoPlayer>();
    auto* music = top.Find("music")->Get<AudioSource>();
    add("재생", film, &VideoPlayer::Play);
    add("멈춤", film, &VideoPlayer::Pause);
    add("처음으로", film, &VideoPlayer::Stop);
    add("음악", music, &AudioSource::Play);
    add("조용히", music, &AudioSource::Stop);
    add("효과음", top.Find("chime")->Get<AudioSource>(), &AudioSource::Play);
});

}  // namespace
}  // namespace rt
