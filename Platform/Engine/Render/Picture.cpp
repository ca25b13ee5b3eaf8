#include "Platform/Engine/Render/Picture.h"

#include <SDL_image.h>

namespace vettle {

void Picture::SavePng(const std::filesystem::path& file) {
    const std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)> surface(
        SDL_CreateRGBSurfaceWithFormatFrom(_pixels.data(), _width, Height(), 32, _width * 4, SDL_PIXELFORMAT_XRGB8888),
        SDL_FreeSurface);
    if (!surface || IMG_SavePNG(surface.get(), file.c_str()) != 0)
        throw std::runtime_error("cannot write " + file.string() + ": " + SDL_GetError());
}

} // namespace vettle
