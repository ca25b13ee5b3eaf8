// What adapts to the shape of the screen and to how the device is held.
#pragma once

#include "Platform/Engine/Scene/VirtualCamera.h"

namespace vettle {

// Lets a virtual camera see the same from left to right on every screen.
class AdaptiveCamera : public Attachment {
public:
    explicit AdaptiveCamera(Node& camera, float orthographicSize = 5, float fieldOfView = 60)
        : Attachment(camera), _camera(dynamic_cast<VirtualCamera&>(camera)), _orthographicSize(orthographicSize),
          _fieldOfView(fieldOfView) {}

    bool enabled = true;

    float OrthographicSize() const { return _orthographicSize; } // half of the width, in units of the world
    void SetOrthographicSize(float size);
    float FieldOfView() const { return _fieldOfView; } // degrees from left to right
    void SetFieldOfView(float degrees);
    void RefreshCamera();

private:
    void OnCreated() override { RefreshCamera(); }
    void OnUpdate() override;

    VirtualCamera& _camera;
    float _orthographicSize;
    float _fieldOfView;
};

// Shows a video as wide or as high as the screen, with its own proportions.
class VideoScaler : public Attachment {
public:
    using Attachment::Attachment;

private:
    void OnStart() override;
};

// Pictures that drift as the player turns the device.
class GyroParallaxEffect : public Attachment {
public:
    using Attachment::Attachment;

    void Add(Node& image, float speed) { _images.push_back({image, speed}); }

private:
    void OnCreated() override;
    void OnStart() override;
    void Drift();

    struct Layer {
        Handle<Node> image;
        float speed;
    };
    std::vector<Layer> _images;
};

} // namespace vettle
