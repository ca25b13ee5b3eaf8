#include "Platform/Engine/UI/ParticleEffect.h"

#include "Platform/Engine/UI/Brush.h"

namespace vettle {
namespace {

constexpr float kGravity = 1400; // units a second, each second

// The same spark flies the same way every time; no generator is touched for a picture.
float Noise(int seed) {
    const float value = std::sin(static_cast<float>(seed) * 12.9898f) * 43758.547f;
    return value - std::floor(value);
}

} // namespace

void ParticleEffect::OnEnabled() {
    if (playsOnEnable) Play();
}

void ParticleEffect::Play() { _start = Loop::Current().clocks.Time(); }

void ParticleEffect::OnUpdate() {
    if (!_start) return;
    NoteChange(Change::Picture);
    if (Loop::Current().clocks.Time() - *_start < seconds) return;
    if (isLooping)
        Play();
    else
        Stop();
}

void ParticleEffect::Draw(Brush& brush) {
    if (!_start) return;
    const float time = Loop::Current().clocks.Time() - *_start;
    const float share = seconds > 0 ? time / seconds : 1;
    for (int i = 0; i < count; ++i) {
        const float angle = (0.15f + 0.7f * Noise(i)) * 3.14159265f;
        const Vector2 start = Vector2{Noise(i + 100) - 0.5f, Noise(i + 200) - 0.5f} * Size();
        const Vector2 way = Vector2{std::cos(angle), std::sin(angle)} * (speed * (0.4f + 0.6f * Noise(i + 300)));
        const Vector2 place = start + way * time - Vector2{0, kGravity * time * time / 2};
        const Vector2 half = Vector2{size, size} * ((0.5f + Noise(i + 400)) * (1 - share) / 2);
        const Brush::Turn turn(brush, Transform::Of(place, time * 360 * (Noise(i + 500) - 0.5f), {1, 1}));
        if (sprite.empty())
            brush.FillBox({half * -1, half}, half.x / 2, color);
        else
            brush.DrawIcon({half * -2, half * 2}, brush.GetLook().GetPicture(sprite));
    }
}

bool ParticleEffect::Set(const LayoutProperty& property) {
    const auto& [name, value] = property;
    if (name == "color")
        color = value.ToColor();
    else if (name == "sprite")
        sprite = value.Text();
    else if (name == "count")
        count = value.As<int>();
    else if (name == "seconds")
        seconds = value.Number();
    else if (name == "looping")
        isLooping = value.IsTrue();
    else if (name == "playsOnEnable")
        playsOnEnable = value.IsTrue();
    else
        return View::Set(property);
    return true;
}

} // namespace vettle
