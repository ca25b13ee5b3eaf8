#include "Platform/Engine/UI/Engine.h"

namespace vettle {

Engine::Engine(Vector2 pixels) : screen(stage, pixels) {
    loop.hooks.input = [this] { input.TakeSnapshot(); };
    loop.hooks.pointer = [this] { events.SendEvents(); };
    loop.hooks.layout = [this] { screen.Arrange(); };
}

Picture Engine::TakePicture() {
    Picture picture(static_cast<int>(screen.Pixels().x), static_cast<int>(screen.Pixels().y));
    screen.Draw(picture.Pixels());
    return picture;
}

} // namespace vettle
