#include "Platform/Engine/UI/VideoPlayer.h"

#include "Platform/Engine/UI/Brush.h"

namespace vettle {

void VideoPlayer::SetClip(std::shared_ptr<const VideoClip> clip) {
    _clip = std::move(clip);
    _time = {};
    _title->text = _clip ? _clip->title : "";
}

void VideoPlayer::Clear() { SetClip(nullptr); }

void VideoPlayer::Draw(Brush& brush) { brush.FillBox(Rectangle(), 0, Color{0, 0, 0, 1}); }

void VideoPlayer::OnUpdate() {
    if (!_clip || _time >= _clip->length) return;
    _time += Loop::Current().clocks.Passed(Clock::Real);
    if (_time >= _clip->length) ended.Raise();
}

} // namespace vettle
