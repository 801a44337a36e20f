// The first scenes for as long as the game has none of its own: "bootup" goes once through all that passes between the
// program and its servers, and tells it on the screen and in the log.
#include "framework/core/audio/audio_manager.h"
#include "framework/core/engine.h"
#include "framework/core/event_manager.h"
#include "framework/core/scene/scene_manager.h"
#include "framework/core/tween/tween_player.h"
#include "framework/net/connect_settings.h"
#include "framework/net/io_utils.h"
#include "framework/net/network_manager.h"
#include "framework/net/web_request_utils.h"
#include "runtime/base/format.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/files/files.h"
#include "runtime/input/pointer.h"
#include "runtime/object/scene.h"
#include "runtime/ui/image.h"
#include "runtime/ui/label.h"

namespace Norvane {
namespace {

class TrialScene : public NorvaneSceneBase {
    COMPONENT(TrialScene, NorvaneSceneBase)
    FIELDS(music)

public:
    // Calls ready at once, without waiting for the music, so a derived scene that does more work
    // after this call does it while already reported as ready.
    void OnEnterScene(SceneArguments, Action<> ready) override {
        auto* audio = Engine::AudioManager();
        // The track may be there from an earlier scene, and is added only if it is missing. This
        // has to come before PlayAudio, which names the track.
        if (!audio->GetAudioTrack("BGM")) audio->AddAudioTrack("BGM", 1, 1, true, false);
        audio->PlayAudio("BGM", music, 1);
        ready();
    }
    void OnExitScene(Action<> completed) override { completed(); }

private:
    std::string music;
};
REGISTER(TrialScene)

// A button that leads to another scene, or lets one come and go beside the present one.
class SceneLink : public Component, public PointerClickHandler {
    COMPONENT(SceneLink, Component)
    FIELDS(scene, beside)

public:
    // Without `beside` the main scene is replaced. With it, clicks take turns: the first loads the
    // scene next to the present one, and the next finds it in the World and unloads it.
    void OnPointerClick(const PointerEvent&) override {
        auto* scenes = Engine::SceneManager();
        if (!beside) scenes->LoadMainScene(std::make_shared<GeneralSceneArguments>(scenes->MainSceneName(), scene, ""));
        else if (World::FindScene(scene)) scenes->UnloadAdditiveScene(scene);
        else scenes->LoadAdditiveScene(scene, {this, &SceneLink::Show});
    }

private:
    // Runs once the additive scene is loaded. Such a scene needs a TweenPlayer somewhere below its
    // root, as the result is used without a check.
    void Show() { World::FindScene(scene)->root.GetInChildren<TweenPlayer>()->PlayForward(); }

    std::string scene;
    bool beside = false;
};
REGISTER(SceneLink)

struct GetPlayer : IRequest {
    int Mode() const override { return 910302; }
    const CommandParams& Params() const override { return params; }
    // Has to be a member because Params() returns a reference. It stays empty: the request is told
    // by its mode alone.
    CommandParams params;
};
struct Lord {
    std::string name;
    int level = 0;
    FIELDS(name, level)
};
REGISTER(Lord)
struct ThePlayer : IResponse {
    // Only the stats are listed as a field. The code and message arrive through SetReturnInfo
    // instead.
    FIELDS(stats)
    int Mode() const override { return 920302; }
    Norvane::ReturnCode ReturnCode() const override { return EReturnCodeCommon(code); }
    std::string ReturnMsg() const override { return message; }
    void SetReturnInfo(int c, const std::string& m) override {
        code = c;
        message = m;
    }
    Lord stats;
    std::string message;
    int code = 0;
};
REGISTER(ThePlayer)

struct ChatLine {
    FIELDS(channel, name, text)
    std::string channel, name, text;
};
REGISTER(ChatLine)

class ConnectionScene : public TrialScene {
    // Works as a chain in which each callback reports its result and starts the next stage:
    // Checked, LoggedIn, ShowPlayer, Downloaded, Greet. A poor result is told on the screen but
    // does not stop the chain, so the later stages are tried too.
    COMPONENT(ConnectionScene, TrialScene)
    FIELDS(row, progress, picture)

public:
    void OnEnterScene(SceneArguments arguments, Action<> ready) override {
        TrialScene::OnEnterScene(std::move(arguments), std::move(ready));
        auto* events = Engine::EventManager();
        // Both handlers are added before the first request goes out, so that a failure of that
        // request is told as well.
        events->AddEventHandler(ENetworkEvent::HttpError, {this, &ConnectionScene::Failed}, CacheMethod::CacheUntilSceneExit);
        events->AddEventHandler(ENetworkEvent::DataParseError, {this, &ConnectionScene::Failed},
                                CacheMethod::CacheUntilSceneExit);
        // The first link of the chain. The same player is used again for Authorize.
        Engine::NetworkManager()->CheckAccount(player, {this, &ConnectionScene::Checked}, 0);
    }
    void OnExitScene(Action<> completed) override {
        // The socket is closed before the scene reports that it is done, since its subscriptions
        // call back into this object.
        Engine::NetworkManager()->EndSocketConnection();
        completed();
    }

private:
    // Adds one line to the list by copying `row`, which needs children named "what" and "result".
    // The log line is written first because the strings are moved away afterwards, and the copy is
    // switched on last, when its texts are set.
    void Tell(std::string name, std::string what, std::string result) {
        LogInfo(what + ": " + result);
        auto& line = Instantiate(*row, row->Parent());
        line.name = std::move(name);
        line.Find("what")->Get<Label>()->SetText(std::move(what));
        line.Find("result")->Get<Label>()->SetText(std::move(result));
        line.SetActive(true);
    }
    // Only reports. It starts no further stage, so the chain rests where the request failed.
    void Failed() { Tell("error", "오류", "서버가 응답하지 않습니다"); }

    // The check may be null, which is told as a new account. Authorize follows in either case.
    void Checked(const AuthUserCheck* check) {
        Tell("account", "계정 확인", check && check->hasAccount ? "계정이 있습니다" : "새 계정");
        Engine::NetworkManager()->Authorize(player, {this, &ConnectionScene::LoggedIn}, 0);
    }
    // The player is asked for even after a refused login, and ShowPlayer then tells how that went.
    void LoggedIn(const AuthUserInfo& login) {
        Tell("login", "로그인", login.status == 200 ? "성공" : "거부됨");
        Engine::NetworkManager()->Send<ThePlayer>(Request(GetPlayer()), {this, &ConnectionScene::ShowPlayer}, 0);
    }
    void ShowPlayer(Response<ThePlayer>& reply) {
        // The output is null if the command failed; the download starts regardless.
        auto* output = reply.Output();
        Tell("command", "영주", output ? Format("{0} Lv. {1}", output->Params->stats.name, output->Params->stats.level) : "실패");
        auto url = NetworkConnectSettings::AssetBundleServer() + "banners/welcome.jpg";
        DeleteTree(IOUtils::GetFullPath("banners/welcome.jpg"));  // else it would come from there
        // The progress bar is filled through SetFillAmount while the picture loads, and Downloaded
        // receives the sprite at the end.
        StartRoutine(
            this, "download", Again::Replace, Tie::Life,
            WebRequestUtils::GetSprite(url, {progress.get(), &Image::SetFillAmount}, {this, &ConnectionScene::Downloaded}));
    }
    // The sprite is null after a failed download, and the picture's object is then switched off.
    // Its size and presence have to be read before it is moved into the picture.
    void Downloaded(SpritePtr sprite) {
        Tell("download", "그림 다운로드", sprite ? Format("{0} × {1}", sprite->size.x, sprite->size.y) : "실패");
        picture->GetObject().SetActive(bool(sprite));
        picture->SetSprite(std::move(sprite));
        progress->SetFillAmount(1);
        Engine::NetworkManager()->InitializeSocket();
        // The subscriptions are made between the set-up and the start of the socket, so that
        // neither the "connect" event nor an early message is missed.
        Engine::NetworkManager()->SubscribeSocketEvent("connect", {this, &ConnectionScene::Greet});
        Engine::NetworkManager()->SubscribeSocketEvent<ChatLine>("newMessage", {this, &ConnectionScene::Heard});
        Engine::NetworkManager()->StartSocketConnection();
    }
    void Greet() {
        ChatLine line{"world", "아리아", "안녕하세요!"};
        // The channel is set before the message is sent. Both events carry the same line.
        for (auto event : {"setChannel", "sendMessage"}) Engine::NetworkManager()->SendSocketEvent(event, line);
    }
    void Heard(const ChatLine& line) { Tell("chat", "채팅", line.name + ": " + line.text); }

    Ref<Object> row;  // copied for every line
    Ref<Image> progress, picture;
    const AuthUserBindInfo player{"trial", ""};
};
REGISTER(ConnectionScene)

}  // namespace
}  // namespace Norvane
