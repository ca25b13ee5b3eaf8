#include "UI/Controls/UITutorialIdentifier.h"

#include "Services/GameServices.h"

namespace vettle {

void UITutorialIdentifier::OnCreated() {
    ITutorialService& tutorial = Services().tutorial;
    if (!tutorial.IsTutorialCompleted(TutorialType::Tutorial_Phase_7) &&
        tutorial.assignedIdentifiers.insert(_identifier).second)
        Owner().name = ToName(_identifier);
}

void UITutorialIdentifier::OnDisabled() { Services().tutorial.assignedIdentifiers.clear(); }

void UITutorialIdentifier::OverrideIdentifier(TutorialIdentifiers identifier) {
    _identifier = identifier;
    Owner().name = ToName(identifier);
}

} // namespace vettle
