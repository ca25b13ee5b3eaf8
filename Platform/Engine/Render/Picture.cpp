#include "Platform/Engine/Render/Picture.h"

#include <png.h>

namespace vettle {

void Picture::SavePng(const std::filesystem::path& file) const {
    if (file.has_parent_path()) std::filesystem::create_directories(file.parent_path());
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    image.width = static_cast<png_uint_32>(_width);
    image.height = static_cast<png_uint_32>(Height());
    image.format = PNG_FORMAT_BGRA; // the order of a pixel's bytes
    if (!png_image_write_to_file(&image, file.c_str(), false, _pixels.data(), 0, nullptr))
        throw std::runtime_error("cannot write " + file.string() + ": " + image.message);
}

} // namespace vettle
