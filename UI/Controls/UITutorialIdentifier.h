#pragma once

#include "Platform/Engine/Scene/Node.h"
#include "Services/Player/ITutorialService.h"

namespace vettle {

// Gives one of many equal things a name of its own, by which a lesson finds it: the first one of each kind, for as long
// as there are lessons.
class UITutorialIdentifier : public Attachment {
public:
    explicit UITutorialIdentifier(Node& node, TutorialIdentifiers identifier = {})
        : Attachment(node), _identifier(identifier) {}

    TutorialIdentifiers Identifier() const { return _identifier; }
    void OverrideIdentifier(TutorialIdentifiers identifier); // whoever else has it

private:
    void OnCreated() override;
    void OnDisabled() override;

    TutorialIdentifiers _identifier;
};

} // namespace vettle
