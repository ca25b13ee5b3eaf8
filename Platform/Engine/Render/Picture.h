// An image in memory. A pixel is 0xAARRGGBB; the first row is the top one.
#pragma once

namespace vettle {

using Pixel = std::uint32_t;

struct Surface { // pixels that belong to another object
    Pixel* pixels = nullptr;
    int width = 0;
    int height = 0;
    int pitch = 0; // pixels from one row to the next

    Pixel* Row(int y) const { return pixels + static_cast<std::ptrdiff_t>(y) * pitch; }
};

class Picture {
public:
    Picture(int width, int height) : _width(width), _pixels(static_cast<std::size_t>(width) * height, 0xff000000) {}

    int Width() const { return _width; }
    int Height() const { return static_cast<int>(_pixels.size()) / _width; }
    Pixel At(int x, int y) const { return _pixels[static_cast<std::size_t>(y) * _width + x]; }
    Surface Pixels() { return {_pixels.data(), _width, Height(), _width}; }
    void SavePng(const std::filesystem::path& file) const;

private:
    int _width;
    std::vector<Pixel> _pixels;
};

} // namespace vettle
