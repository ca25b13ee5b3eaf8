#include "Reserve/UI/UpgradeAnimations.h"

#include "Platform/Engine/Scene/NodeMotions.h"

namespace vettle {
namespace {

constexpr Duration kHalf = Seconds(GameConfig::DurationAnim / 2);

Duration operator*(Duration span, double factor) { return Seconds(ToSeconds(span) * factor); }

float GetRandomValue(float from, float delta) { return Loop::Current().cosmeticRandom.Range(from, from + delta); }

} // namespace

void ArrowsUpgradeAnimation::OnCreated() {
    for (Image* arrow : _arrows) arrow->group.alpha = 0;
}

void ArrowsUpgradeAnimation::PlayAnimation(Duration length, bool isRising, Duration start) {
    for (int i = 0; i < _arrows.Count(); ++i) Send(i, length, isRising, start);
}

void ArrowsUpgradeAnimation::Send(int index, Duration length, bool isRising, Duration start) {
    Image& arrow = _arrows[index];
    const Duration begin = start + Seconds(GetRandomValue(0, _delay));
    const Duration usual = length > Duration() ? length : Seconds(GameConfig::DurationAnim);
    const Duration whole = usual + Seconds(GetRandomValue(0, 1));
    const float scale = GetRandomValue(_scale, _scaleDelta);
    const Vector3 low((static_cast<float>(index) - static_cast<float>(_arrows.Count() - 1) / 2) * _spacing, 0);
    const Vector3 high = low + Vector3(0, GetRandomValue(_distance, _distanceDelta));

    arrow.scale = Vector3(scale, scale, 1);
    arrow.SetLocalPosition(isRising ? low : high);
    arrow.group.alpha = 0;
    Sequence flight;
    flight.Insert(begin, MoveLocalTo(arrow, isRising ? high : low, whole).With(Ease::OutCubic));
    flight.Insert(begin, FadeTo(arrow, 0.9f, whole * 0.5));
    flight.Insert(begin + whole * 0.5, FadeTo(arrow, 0, whole * 0.5));
    _sequences.at(static_cast<std::size_t>(index)).Start(flight);
}

void ArrowsUpgradeAnimation::Stop() {
    for (const LatestTween& sequence : _sequences) sequence.Complete();
}

void ModuleStatUpgradeAnimation::Play() {
    _flash.Start(Sequence().Append(FadeTo(*_flashImage, 1, kHalf)).Append(FadeTo(*_flashImage, 0, kHalf)));
}

void ParameterUpgradeAnimation::PlayAnimation() {
    const auto colorTo = [this](Color color) { return Move(*_graphics, _graphics->color, color, kHalf); };
    _coloring.Start(Sequence().Append(colorTo(_graphicsColor)).Append(colorTo({1, 1, 1, 1})));
    if (_effect) _effect->Play();
}

void ModuleEquipSignAnimation::OnEnabled() {
    const Duration shown = Seconds(_duration * 0.75);
    group.alpha = 0;
    Sequence fading;
    fading.Pause(Seconds(_delay)).Call([this] { group.alpha = 1; }).Pause(shown).Append(FadeTo(*this, 0, shown));
    _fading.Start(fading, {.onCompleted = [this] { SetActive(false); }, .boundTo = TargetOf(*this)});
}

void WorkshopUIElementAnimation::Show() {
    constexpr Color kAppearance{0.35f, 0.66f, 0.9f, 1};
    HideImmediately();
    _button.color = kAppearance;
    Sequence appearing;
    appearing.Insert({}, FadeTo(_button, 1, _length));
    appearing.Insert({}, ScaleTo(_button, _scaleUpFactor, _length * 0.5));
    appearing.Insert(_length * 0.5, ScaleTo(_button, 1, _length * 0.5));
    appearing.Insert(_length * 0.5, Move(_button, _button.color, Color(), _length * 0.5));
    _sequence.Start(appearing);
}

void WorkshopUIElementAnimation::Hide() {
    Sequence leaving;
    leaving.Append(ScaleTo(_button, _scaleUpFactor, _length * 0.5)).Append(ScaleTo(_button, 0, _length * 0.5));
    leaving.Insert(_length * 0.5, FadeTo(_button, 0, _length));
    _sequence.Start(leaving);
}

void WorkshopUIElementAnimation::HideImmediately() {
    _sequence.Kill();
    _button.scale = Vector3();
    _button.group.alpha = 0;
}

} // namespace vettle
