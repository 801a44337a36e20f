// The script step "album", which opens the album with its view-model.
#include "app/driver.h"
#include "game/ui/heroes/album/ui_album.h"

namespace game {
namespace {

void OpenAlbumStep(Driver&, std::string_view) {
    WithScreen<UIAlbum>([](UIAlbum& album) { album.UseCommand("open"); });
}

[[maybe_unused]] const bool albumStepAdded = Driver::AddStep("album", &OpenAlbumStep);

}  // namespace
}  // namespace game
