#include "App/TitleScreen.h"

#include "Platform/Engine/Scene/Sorting.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Platform/Engine/UI/Label.h"

namespace vettle {
namespace {

class TitleScreen : public View {
    Part<Label> _title{this, "title"};
};

} // namespace

void ShowTitleScreen(Stage& stage) {
    Node& canvas = Build(stage.Root(), "UI");
    canvas.Attach<Canvas>();
    Build<TitleScreen>(canvas, "TitleScreen");
}

} // namespace vettle
