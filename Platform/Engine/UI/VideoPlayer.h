// A video: a drawn film, a view whose parts a timeline moves. Without one it is a title card that lasts as long, so
// what waits for its end always goes on.
#pragma once

#include "Platform/Engine/Core/Asset.h"
#include "Platform/Engine/Core/Motion.h"
#include "Platform/Engine/UI/Label.h"

namespace vettle {

class NodeTemplate;

struct VideoKey { // told when the film comes there
    Duration at;
    std::string name;
};

struct DrawnFilm {
    std::shared_ptr<const NodeTemplate> view;
    std::string timeline;            // that moves its parts
    std::vector<VideoKey> keys = {}; // in their order
};

struct VideoClip : LoadedAsset {
    VideoClip(std::string title, Duration length, Vector2 size = {1920, 1080}, std::optional<DrawnFilm> film = {})
        : title(std::move(title)), length(length), size(size), film(std::move(film)) {}

    const std::string title;
    const Duration length;
    const Vector2 size; // in pixels
    const std::optional<DrawnFilm> film;
};

// Starts by itself when it is shown and has a clip. It runs in real time.
class VideoPlayer : public View {
public:
    void SetClip(std::shared_ptr<const VideoClip> clip); // from its start
    const VideoClip* Clip() const { return _clip.get(); }
    void Clear(); // to black, without a clip

    Event<> ended;
    Event<std::string> keyReached;
    float volume = 1; // of its first track

    void Draw(Brush& brush) override;

private:
    void OnUpdate() override;

    Part<Label> _title{this, "title"};
    std::shared_ptr<const VideoClip> _clip;
    Handle<Node> _film;
    std::optional<Motion> _motion; // of the film
    Duration _time;
};

} // namespace vettle
