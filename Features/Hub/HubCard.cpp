#include "Features/Hub/HubCard.h"

#include "Services/GameServices.h"
#include "Services/Sound/AudioService.h"

namespace vettle {

void HubBadge::Show(HubNotificationType notification) {
    _gift->SetActive(notification == HubNotificationType::Reward);
    _new->SetActive(notification == HubNotificationType::New);
    _red->SetActive(notification == HubNotificationType::Red);
}

void HubCard::OnCreated() {
    SetInviting(false);
    _button->OnClick([this] { GoTo(); });
}

// What cannot be entered yet still answers the finger.
void HubCard::GoTo() {
    if (_entry->phase == HubPhaseType::Available) _entry->press(isFeatureTutorialRequested);
    Services().audio.PlaySound(GameSound::ClickTab);
}

void HubCard::Show(const HubCardData& entry) {
    _entry = entry;
    _nameText->text = entry.title;
    _text->text = entry.text;
    _icon->SetActive(!entry.sprite.empty());
    _icon->sprite = entry.sprite;
    if (_scenery && !entry.place.empty()) _scenery->Show(entry.place);
    _lockedObject->SetActive(entry.phase != HubPhaseType::Available);
    _badge->Show(entry.notification);
    _timer->SetActive(entry.timer.has_value());
    if (entry.timer) _timer->SetEndTime(entry.timer->criticalTime, entry.timer->inTime);
}

} // namespace vettle
