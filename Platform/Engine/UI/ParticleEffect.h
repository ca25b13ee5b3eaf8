// Sparks that fly up from where the node stands and fall: something was won, repaired or blown up.
#pragma once

#include "Platform/Engine/Render/Color.h"
#include "Platform/Engine/UI/View.h"

namespace vettle {

class ParticleEffect : public View {
public:
    Watched<Color> color;
    std::string sprite; // in place of plain sparks
    int count = 24;
    float size = 16;
    float speed = 700; // units a second
    float seconds = 1.2f;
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

    std::optional<float> _start; // in seconds of game time
};

} // namespace vettle
