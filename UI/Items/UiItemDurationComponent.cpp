#include "UI/Items/UiItemDurationComponent.h"

#include "Platform/Model/PlayerLiveOpsEventModel.h"
#include "Services/GameServices.h"
#include "Services/Session/BackendClient.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

void UiItemDurationComponent::OnCreated() {
    _usualTextColor = _text->color;
    if (_background) _usualBackgroundColor = _background->color;
}

void UiItemDurationComponent::SetEndTime(std::optional<EpochTime> endingSoonStart, EpochTime end) {
    _endingSoonStartTime = endingSoonStart;
    _endTime = end;
    SetColors(_usualTextColor, _usualBackgroundColor);
    ShowTimeLeft();
}

void UiItemDurationComponent::ShowUntil(std::optional<EpochTime> endingSoonStart, std::optional<EpochTime> end) {
    SetActive(end.has_value());
    if (end) SetEndTime(endingSoonStart, *end);
}

void UiItemDurationComponent::ShowUntilEndOf(const Owned<LiveOpsEventScheduleInfo>& event) {
    if (event)
        ShowUntil(event->StartOf(LiveOpsEventPhase::EndingSoon), event->EnabledEndTime());
    else
        SetActive(false);
}

void UiItemDurationComponent::OnUpdate() {
    const bool wasCounting = _endTime.has_value();
    ShowTimeLeft();
    if (wasCounting && !_endTime) finished.Raise();
}

void UiItemDurationComponent::ShowTimeLeft() {
    const PlayerModel* const player = Services().backend.PlayerUnchecked();
    if (!_endTime || !player) return;
    const EpochTime now = player->Now();
    const ModelDuration left = *_endTime - now;
    if (_endingSoonStartTime && now >= *_endingSoonStartTime) EndingSoonStarted();
    _text->text = GetFormattedTimeDuration(Services().localization, std::max(left, ModelDuration()).ToChrono());
    if (left < ModelDuration()) _endTime.reset(); // also if the clock has jumped past the end
}

void UiItemDurationComponent::EndingSoonStarted() { SetColors(_endingTextColor, _endingBackgroundColor); }

void UiItemDurationComponent::SetColors(Color text, Color background) {
    _text->color = text;
    if (_background) _background->color = background;
    for (Label* const label : _descriptionTexts) label->color = text;
    for (Image* const image : _inTextImages) image->color = text;
}

} // namespace vettle
