#pragma once

#include "Platform/Engine/Scene/Node.h"
#include "Services/Player/ITutorialService.h"

namespace vettle {

// Names one of several equal nodes so that a lesson can find it: the first of each kind gets the name. Does nothing
// after the last lesson.
class UITutorialIdentifier : public Attachment {
public:
    explicit UITutorialIdentifier(Node& node, TutorialIdentifiers identifier = {})
        : Attachment(node), _identifier(identifier) {}

    TutorialIdentifiers Identifier() const { return _identifier; }
    void OverrideIdentifier(TutorialIdentifiers identifier); // even if another node has it already

private:
    void OnCreated() override;
    void OnDisabled() override;

    TutorialIdentifiers _identifier;
};

} // namespace vettle
