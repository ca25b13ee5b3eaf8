// Sparks, smoke, drops and flames: many small boxes or icons that fly from where the node stands.
#pragma once

#include "Platform/Engine/Render/Color.h"
#include "Platform/Engine/UI/View.h"

namespace vettle {

class ParticleEffect : public View {
public:
    Watched<Color> color;
    Color endColor{0, 0, 0, 0}; // towards which each one turns; without one they keep theirs
    std::string sprite;         // in place of plain boxes
    int count = 24;
    float size = 16;
    float endSize = 0;    // as a share of it, when their time is over
    float speed = 700;    // units a second
    float gravity = 1400; // units a second, each second; below 0 they rise
    float angle = 90;     // where they fly, in degrees to the left from the right
    float spread = 126;   // of their ways around it
    float seconds = 1.2f; // of the whole
    float stagger = 0;    // share of that time within which they start, one after another
    float corner = 0.5f;  // of a plain one, as a share of half its size; 1 makes it round
    float spin = 180;     // degrees a second, at most
    float stretch = 1;    // how much longer than wide, along its way
    float delay = 0;      // seconds before it begins
    bool fades = false;   // and do not only shrink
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

    std::optional<float> _start; // in seconds of game time
};

} // namespace vettle
