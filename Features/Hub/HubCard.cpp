#include "Features/Hub/HubCard.h"

#include "Platform/Engine/Scene/Stage.h"
#include "Services/GameServices.h"
#include "Services/Sound/AudioService.h"
#include "UI/Controls/DeliberateTaps.h"
#include "UI/Controls/Translate.h"
#include "UI/Controls/UITutorialIdentifier.h"
#include "UI/Robots/RobotPortrait.h"

namespace vettle {

void HubBadge::Show(HubNotificationType notification) {
    _gift->SetActive(notification == HubNotificationType::Reward);
    _new->SetActive(notification == HubNotificationType::New);
    _red->SetActive(notification == HubNotificationType::Red);
}

void HubCard::OnCreated() {
    _invitation->SetActive(false);
    IgnoreDoubleTaps(*_button); // a card appears where the player has just opened the hub
    _button->OnClick([this] { GoTo(); });
}

void HubCard::GoTo() {
    if (_entry->phase == HubPhaseType::Available) _entry->press();
    Services().audio.PlaySound(GameSound::ClickTab);
}

void HubCard::AddTutorialIdentifier() {
    if (!_button->Find<UITutorialIdentifier>())
        _button->Attach<UITutorialIdentifier>().OverrideIdentifier(TutorialIdentifiers::GameHubEntryCardItem);
}

void HubCard::HighlightAsOnlyChoice(bool isHighlighted) {
    _invitation->SetActive(isHighlighted);
    UpdateColors(isHighlighted);
}

// Brass marks a card with a reward, or the only card that is available.
void HubCard::UpdateColors(bool isHighlighted) {
    if (!_plate) return;
    const bool isOpen = _entry->phase == HubPhaseType::Available;
    const bool isBrass = isHighlighted || _entry->notification == HubNotificationType::Reward;
    const Look& look = Stage::Current().look;
    _plate->SetBox(isBrass ? "primary" : "panel");
    _nameText->color = look.GetColor(isBrass ? "brassInk" : isOpen ? "ink" : "dim");
    _text->color = look.GetColor(isBrass ? "brassInk" : "dim");
    if (_lamp) _lamp->color = look.GetColor(isBrass ? "brass" : isOpen ? "steel" : "bad");
}

void HubCard::ShowGuests(const std::vector<UnitLevelData>& guests) {
    for (std::size_t i = 0; const Part<RobotFigure>* const place : {&_firstGuest, &_secondGuest}) {
        if (!*place) return;
        (*place)->SetActive(i < guests.size());
        if (i < guests.size()) DressAsEnemy(**place, guests[i++]);
    }
}

void HubCard::Show(const HubCardData& entry) {
    _entry = entry;
    _nameText->text = entry.title;
    const bool isCovered = _cover && entry.phase == HubPhaseType::Preview;
    const bool saysNothing = entry.text.empty() && entry.phase == HubPhaseType::Preview && !isCovered;
    _text->text = saysNothing ? Translate("hub_event_comes") : entry.text;
    _icon->SetActive(!entry.sprite.empty());
    _icon->sprite = entry.sprite;
    if (_scenery && !entry.place.empty()) _scenery->Show(entry.place);
    if (_cover) _cover->SetActive(isCovered);
    if (_scenery) _scenery->SetActive(!isCovered);
    _lockedObject->SetActive(entry.phase != HubPhaseType::Available && !isCovered);
    ShowGuests(entry.guests);
    _badge->Show(entry.notification);
    if (_levelText) _levelText->text = entry.unlockLevel > 0 ? std::to_string(entry.unlockLevel) : "";
    UpdateColors(_invitation->IsActiveSelf());
    _timer->SetActive(entry.timer.has_value());
    if (entry.timer) _timer->SetEndTime(entry.timer->criticalTime, entry.timer->inTime);
}

} // namespace vettle
