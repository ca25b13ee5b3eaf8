#include "Platform/Engine/UI/ParticleEffect.h"

#include "Platform/Engine/UI/Brush.h"

namespace vettle {
namespace {

// Always returns the same value for a seed, so that drawing does not change the state of a random generator.
float Noise(int seed) {
    const float value = std::sin(static_cast<float>(seed) * 12.9898f) * 43758.547f;
    return value - std::floor(value);
}

} // namespace

void ParticleEffect::OnEnabled() {
    if (playsOnEnable) Play();
}

void ParticleEffect::Play() { _start = Loop::Current().clocks.Time() + delay; }

void ParticleEffect::OnUpdate() {
    if (!_start) return;
    NoteChange(Change::Picture);
    const float time = Loop::Current().clocks.Time() - *_start;
    if (time < seconds) return;
    if (isLooping)
        _start = *_start + seconds;
    else
        Stop();
}

void ParticleEffect::Draw(Brush& brush) {
    if (!_start) return;
    const float time = Loop::Current().clocks.Time() - *_start;
    const float life = seconds * (1 - stagger);
    for (int i = 0; i < count; ++i) {
        const float own = time - seconds * stagger * static_cast<float>(i) / static_cast<float>(std::max(1, count));
        if (own >= 0 && own <= life) DrawOne(brush, i, own, life);
    }
}

void ParticleEffect::DrawOne(Brush& brush, int i, float time, float life) const {
    const float share = life > 0 ? time / life : 1;
    const float direction = ToRadians(angle + spread * (Noise(i) - 0.5f));
    const float across = 0.1f + static_cast<float>(i) * 0.618034f; // spreads even a few particles evenly
    const Vector2 start = Vector2{across - std::floor(across) - 0.5f, Noise(i + 200) - 0.5f} * Size();
    const Vector2 flight = Vector2{std::cos(direction), std::sin(direction)} * (speed * (0.4f + 0.6f * Noise(i + 300)));
    const Vector2 place = start + flight * time - Vector2{0, gravity * time * time / 2};
    const float half = size * (0.5f + Noise(i + 400)) * std::lerp(1.0f, endSize, share) / 2;
    const Vector2 speedNow = flight - Vector2{0, gravity * time};
    const float turned = stretch == 1 ? time * 2 * spin * (Noise(i + 500) - 0.5f) : speedNow.Angle();
    Color shown = endColor.a > 0 ? color + (endColor - color) * share : color.Get();
    if (fades) shown.a *= 1 - share;
    const Brush::Turn turn(brush, Transform::Of(place, turned, {1, 1}));
    if (sprite.empty()) {
        const Vector2 box{half * stretch, half};
        brush.FillBox({box * -1, box}, half * corner, shown);
    } else {
        IconStyle icon = brush.GetLook().GetPicture(sprite);
        icon.color = icon.color * shown;
        brush.DrawIcon({Vector2{-2, -2} * half, Vector2{2, 2} * half}, icon);
    }
}

bool ParticleEffect::Set(const LayoutProperty& property) {
    const auto& [name, value] = property;
    static constexpr std::array<std::pair<std::string_view, float ParticleEffect::*>, 12> kNumbers{{
        {"particleSize", &ParticleEffect::size},
        {"endSize", &ParticleEffect::endSize},
        {"speed", &ParticleEffect::speed},
        {"gravity", &ParticleEffect::gravity},
        {"angle", &ParticleEffect::angle},
        {"spread", &ParticleEffect::spread},
        {"seconds", &ParticleEffect::seconds},
        {"stagger", &ParticleEffect::stagger},
        {"corner", &ParticleEffect::corner},
        {"spin", &ParticleEffect::spin},
        {"stretch", &ParticleEffect::stretch},
        {"delay", &ParticleEffect::delay},
    }};
    if (const auto number = std::ranges::find(kNumbers, name, &decltype(kNumbers)::value_type::first);
        number != kNumbers.end())
        this->*number->second = value.Number();
    else if (name == "color")
        color = value.ToColor();
    else if (name == "endColor")
        endColor = value.ToColor();
    else if (name == "sprite")
        sprite = value.Text();
    else if (name == "count")
        count = value.As<int>();
    else if (name == "fades")
        fades = value.IsTrue();
    else if (name == "looping")
        isLooping = value.IsTrue();
    else if (name == "playsOnEnable")
        playsOnEnable = value.IsTrue();
    else
        return View::Set(property);
    return true;
}

} // namespace vettle
