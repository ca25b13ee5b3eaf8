// A video. Without a film it is a title card that lasts as long, so what waits for its end always goes on.
#pragma once

#include "Platform/Engine/Core/Asset.h"
#include "Platform/Engine/UI/Label.h"

namespace vettle {

struct VideoClip : LoadedAsset {
    VideoClip(std::string title, Duration length, Vector2 size = {1920, 1080})
        : title(std::move(title)), length(length), size(size) {}

    const std::string title;
    const Duration length;
    const Vector2 size; // in pixels
};

// Starts by itself when it is shown and has a clip. It runs in real time.
class VideoPlayer : public View {
public:
    void SetClip(std::shared_ptr<const VideoClip> clip); // from its start
    const VideoClip* Clip() const { return _clip.get(); }
    void Clear(); // to black, without a clip

    Event<> ended;
    float volume = 1; // of its first track

    void Draw(Brush& brush) override;

private:
    void OnUpdate() override;

    Part<Label> _title{this, "title"};
    std::shared_ptr<const VideoClip> _clip;
    Duration _time;
};

} // namespace vettle
