// Sparks, smoke, drops or flames: many small boxes or icons that fly away from the node.
#pragma once

#include "Platform/Engine/Render/Color.h"
#include "Platform/Engine/UI/View.h"

namespace vettle {

class ParticleEffect : public View {
public:
    Watched<Color> color;
    Color endColor{0, 0, 0, 0}; // colour at the end of a particle's life; transparent: the same as `color`
    std::string sprite;         // replaces the plain boxes
    int count = 24;
    float size = 16;
    float endSize = 0;    // size at the end of a particle's life, relative to `size`
    float speed = 700;    // units per second
    float gravity = 1400; // units per second squared; a negative value lets particles rise
    float angle = 90;     // direction in degrees, counterclockwise from the right
    float spread = 126;   // range of directions around `angle`, in degrees
    float seconds = 1.2f; // duration of the whole effect
    float stagger = 0;    // share of that time during which the particles start, one after another
    float corner = 0.5f;  // radius of a box's corners relative to half its size; 1: round
    float spin = 180;     // maximum rotation, in degrees per second
    float stretch = 1;    // length relative to width, in the direction of flight
    float delay = 0;      // seconds until the effect starts
    bool fades = false;   // particles become transparent as well as smaller
    bool isLooping = false;
    bool playsOnEnable = false;

    void Play();
    void Stop() { _start.reset(); }
    bool IsPlaying() const { return _start.has_value(); }

    void Draw(Brush& brush) override;

protected:
    bool Set(const LayoutProperty& property) override;

private:
    void OnEnabled() override;
    void OnUpdate() override;
    void DrawOne(Brush& brush, int index, float time, float life) const;

    std::optional<double> _start; // in seconds of game time
};

} // namespace vettle
