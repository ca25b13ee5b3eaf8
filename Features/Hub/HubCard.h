#pragma once

#include "Features/Hub/HubComposition.h"
#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/RobotFigure.h"
#include "Platform/Engine/UI/Scenery.h"
#include "UI/Items/UiItemDurationComponent.h"

namespace vettle {

// A gift, a sign for news or a plain dot.
class HubBadge : public View {
public:
    void Show(HubNotificationType notification);

private:
    Part<Image> _gift{this, "gift"};
    Part<Image> _new{this, "new"};
    Part<Image> _red{this, "red"};
};

class HubCard : public View {
public:
    void Show(const HubCardData& entry);
    const HubCardData& GetEntry() const { return *_entry; }
    void HighlightAsOnlyChoice(bool isHighlighted); // for the only card that is available
    void AddTutorialIdentifier();                   // lets a lesson find the button of this card

private:
    void OnCreated() override;
    void GoTo();
    void UpdateColors(bool isHighlighted);
    void ShowGuests(const std::vector<UnitLevelData>& guests);

    Part<Button> _button{this, "button"};
    Part<Scenery> _scenery{this, "scenery", Optional, "button"};
    Part<Image> _icon{this, "icon", Required, "button"};
    Part<Label> _nameText{this, "nameText", Required, "button"};
    Part<Label> _text{this, "text", Required, "button"};
    Part<UiItemDurationComponent> _timer{this, "timer", Required, "button"};
    Part<Image> _lockedObject{this, "lockedObject", Required, "button"};
    Part<Image> _invitation{this, "invitation", Required, "button"};
    Part<HubBadge> _badge{this, "badge", Required, "button"};
    // Only in the layout of a door:
    Part<Label> _levelText{this, "levelText", Absent, "lockedObject"};
    Part<Image> _lamp{this, "lamp", Absent, "button"};
    Part<Image> _plate{this, "plate", Absent, "button"}; // behind the card's name
    Part<RobotFigure> _firstGuest{this, "firstGuest", Absent, "scenery"};
    Part<RobotFigure> _secondGuest{this, "secondGuest", Absent, "scenery"};
    // Only in the layout of a wagon:
    Part<Scenery> _cover{this, "cover", Absent, "button"}; // replaces the scenery of an event that is still to come

    std::optional<HubCardData> _entry;
};

// The card in the workshop's side column, and the wagon of an event.
class HubSideCard : public HubCard {};
class HubWagon : public HubCard {};

// Shows one card for each entry, in the same order. Existing cards are reused.
template <std::derived_from<HubCard> Card>
std::vector<Card*> ShowCards(const std::vector<HubCardData>& entries, Node& parent, const Template<Card>& card) {
    std::vector<Card*> cards;
    std::vector<Card*> old = parent.FindAllBelow<Card>();
    for (const HubCardData& entry : entries) {
        const auto kept =
            std::ranges::find(old, entry.descriptor, [](const Card* each) { return each->GetEntry().descriptor; });
        Card& shown = kept != old.end() ? **kept : card.Instantiate(parent);
        shown.Show(entry);
        cards.push_back(&shown);
    }
    for (Card* each : old)
        if (!HasItem(cards, each)) each->DestroyAtOnce();
    for (int i = 0; i < std::ssize(cards); ++i) cards[i]->SetSiblingIndex(i);
    return cards;
}

} // namespace vettle
