// Shows a built-in text on the label of its object, for screens that appear before the message table is loaded:
//   <text BuiltInText.id="connecting"/>
#include "game/ui/screen.h"

namespace game {
namespace {

class BuiltInText : public Component {
    COMPONENT(BuiltInText, Component)
    FIELDS(id)

protected:
    void Start() override { Get<Label>()->SetText(DefaultResString::Get(id, Game::Settings().GameLanguage())); }

private:
    std::string id;
};
REGISTER(BuiltInText)

}  // namespace
}  // namespace game
