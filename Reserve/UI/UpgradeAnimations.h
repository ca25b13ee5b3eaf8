// Animations for something that has improved.
#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/UI/Image.h"
#include "Platform/Engine/UI/Label.h"
#include "Platform/Engine/UI/ParticleEffect.h"
#include "SharedCode/Config/GameConfig.h"

namespace vettle {

// Arrows that rise or sink and fade out, each with its own timing.
class ArrowsUpgradeAnimation : public View {
public:
    void PlayAnimation(Duration length, bool isRising = true, Duration start = {});
    void Stop();

private:
    void OnCreated() override;
    void Send(int index, Duration length, bool isRising, Duration start);

    std::array<LatestTween, 8> _sequences;
    Setting<float> _scale{this, "scale", 0.7f};
    Setting<float> _scaleDelta{this, "scaleDelta", 0.5f};
    Setting<float> _distance{this, "distance", 90};
    Setting<float> _distanceDelta{this, "distanceDelta", 60};
    Setting<float> _delay{this, "delay", 0.3f}; // the maximum, in seconds
    Setting<float> _spacing{this, "spacing", 64};
    PartList<Image> _arrows{this, "arrows", 5};
};

class ModuleStatUpgradeAnimation : public View {
public:
    void Play();

private:
    LatestTween _flash;
    Part<Image> _flashImage{this, "flashImage"};
};

class ParameterUpgradeAnimation : public View {
public:
    void PlayAnimation();

private:
    LatestTween _coloring;
    Setting<Color> _graphicsColor{this, "graphicsColor", {0.37f, 0.82f, 0.6f, 1}};
    Part<Image> _graphics{this, "graphics"};
    Part<ParticleEffect> _effect{this, "effect", Absent};
};

// Shows for a moment that a module was equipped. Plays each time the view is activated.
class ModuleEquipSignAnimation : public View {
private:
    void OnEnabled() override;
    void OnDisabled() override { _fading.Kill(); }

    LatestTween _fading;
    Setting<float> _duration{this, "duration", 1}; // in seconds, like the next one
    Setting<float> _delay{this, "delay", 0};
    Part<Image> _backgroundImage{this, "backgroundImage"};
    Part<Label> _text{this, "text"};
};

// Lets a button of the workshop appear and disappear.
class WorkshopUIElementAnimation : public Attachment {
public:
    explicit WorkshopUIElementAnimation(Node& button, float scaleUpFactor = 1.2f, Duration length = Seconds(0.5))
        : Attachment(button), _button(dynamic_cast<Image&>(button)), _scaleUpFactor(scaleUpFactor), _length(length) {}

    void Show();
    void Hide();
    void HideImmediately();

private:
    Image& _button;
    const float _scaleUpFactor;
    const Duration _length;
    LatestTween _sequence;
};

} // namespace vettle
