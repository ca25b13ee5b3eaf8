// Plays videos. A video is a drawn film: a view whose parts a timeline moves. A clip without a film shows a title card
// for the same time, so that code which waits for its end always continues.
#pragma once

#include "Platform/Engine/Core/Asset.h"
#include "Platform/Engine/Core/Motion.h"
#include "Platform/Engine/UI/Label.h"

namespace vettle {

class NodeTemplate;

struct VideoKey { // reported when the film reaches this time
    Duration at;
    std::string name;
};

struct DrawnFilm {
    std::shared_ptr<const NodeTemplate> view;
    std::string timeline;            // moves the parts of the view
    std::vector<VideoKey> keys = {}; // sorted by time
};

struct VideoClip : LoadedAsset {
    VideoClip(std::string title, Duration length, Vector2 size = {1920, 1080}, std::optional<DrawnFilm> film = {})
        : title(std::move(title)), length(length), size(size), film(std::move(film)) {}

    const std::string title;
    const Duration length;
    const Vector2 size; // in pixels
    const std::optional<DrawnFilm> film;
};

// Plays in real time as soon as it is visible and has a clip.
class VideoPlayer : public View {
public:
    void SetClip(std::shared_ptr<const VideoClip> clip); // starts at the beginning
    const VideoClip* Clip() const { return _clip.get(); }
    void Clear(); // removes the clip and shows black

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
