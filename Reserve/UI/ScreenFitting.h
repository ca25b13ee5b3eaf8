// Attachments that adapt to the shape of the screen, to the interface, or to the movement of the device.
#pragma once

#include "Platform/Engine/Scene/VirtualCamera.h"

namespace vettle {

// Makes a virtual camera show the same width on every screen.
class AdaptiveCamera : public Attachment {
public:
    explicit AdaptiveCamera(Node& camera, float orthographicSize = 5, float fieldOfView = 60)
        : Attachment(camera), _camera(dynamic_cast<VirtualCamera&>(camera)), _orthographicSize(orthographicSize),
          _fieldOfView(fieldOfView) {}

    bool enabled = true;

    float OrthographicSize() const { return _orthographicSize; } // half of the visible width, in units of the world
    void SetOrthographicSize(float size);
    float FieldOfView() const { return _fieldOfView; } // in degrees, from left to right
    void SetFieldOfView(float degrees);
    void RefreshCamera();

private:
    void OnCreated() override { RefreshCamera(); }
    void OnUpdate() override;

    VirtualCamera& _camera;
    float _orthographicSize;
    float _fieldOfView;
};

// For a panel that covers a part of the scene: the camera shows the rest until the panel closes.
class CameraResizerBase : public Attachment {
public:
    using Attachment::Attachment;

    virtual void ResizeCamera() = 0;
    virtual void RevertCamera() = 0;
};

// Makes a video as wide or as high as the screen, and keeps its proportions.
class VideoScaler : public Attachment {
public:
    using Attachment::Attachment;

private:
    void OnStart() override;
};

// Keeps pictures in the world as large as a rectangle of the interface.
class SpriteRendererToRectTransformFitter : public Attachment {
public:
    struct FitableSpriteRenderer {
        Handle<Node> spriteRenderer;
        Vector2 border = {}; // added to the rectangle's size
        Vector2 offset = {}; // from this node
    };
    SpriteRendererToRectTransformFitter(Node& node, Node& rectTransform, std::vector<FitableSpriteRenderer> renderers)
        : Attachment(node), _rectTransform(rectTransform), _spriteRenderers(std::move(renderers)) {}

    Event<> onSizeChanged;

    void ForceFit(); // does not raise `onSizeChanged`

private:
    void OnStart() override { ForceFit(); }
    void OnUpdate() override;

    const Handle<Node> _rectTransform;
    const std::vector<FitableSpriteRenderer> _spriteRenderers;
    Vector2 _lastSize;
};

// Moves pictures when the player turns the device.
class GyroParallaxEffect : public Attachment {
public:
    using Attachment::Attachment;

    void Add(Node& image, float speed) { _images.push_back({image, speed}); }

private:
    void OnCreated() override;
    void OnStart() override;
    void MoveImages();

    struct Layer {
        Handle<Node> image;
        float speed;
    };
    std::vector<Layer> _images;
};

} // namespace vettle
