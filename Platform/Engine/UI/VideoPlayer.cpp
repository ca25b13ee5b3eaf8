#include "Platform/Engine/UI/VideoPlayer.h"

#include "Platform/Engine/UI/Brush.h"
#include "Platform/Engine/UI/NodeTemplate.h"
#include "Platform/Engine/UI/Timelines.h"

namespace vettle {

void VideoPlayer::SetClip(std::shared_ptr<const VideoClip> clip) {
    if (_film) _film->Destroy();
    _motion.reset();
    _clip = std::move(clip);
    _time = {};
    _title->text = _clip && !_clip->film ? _clip->title : "";
    if (!_clip || !_clip->film) return;
    _film = _clip->film->view->Instantiate(this);
    _motion = MotionOf(*_film, _clip->film->timeline);
    _motion->ShowAt(0);
}

void VideoPlayer::Clear() { SetClip(nullptr); }

void VideoPlayer::Draw(Brush& brush) { brush.FillBox(Rectangle(), 0, Color{0, 0, 0, 1}); }

void VideoPlayer::OnUpdate() {
    if (!_clip || _time >= _clip->length) return;
    const std::shared_ptr<const VideoClip> clip = _clip; // a listener may remove the clip
    const Duration before = _time;
    _time += Loop::Current().clocks.Passed(Clock::Real);
    if (_motion && _motion->Length() > Duration())
        _motion->ShowAt(
            std::min(1.0, static_cast<double>(_time.count()) / static_cast<double>(_motion->Length().count())));
    if (clip->film)
        for (const VideoKey& key : clip->film->keys)
            if (key.at >= before && key.at < _time) keyReached.Raise(key.name);
    if (_clip == clip && _time >= clip->length) ended.Raise();
}

} // namespace vettle
