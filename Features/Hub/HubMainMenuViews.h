// The parts of the hubs that the workshop shows.
#pragma once

#include "Features/Hub/HubCard.h"

namespace vettle {

// The badge on the button of a hub: the most important notification of its entries.
class HubEntryPointView : public HubBadge {
public:
    HubComposition& GetComposition() const { return *_composition; }
    void Refresh() { _composition->Refresh(); }

private:
    void OnCreated() override;

    Setting<HubPresentableType> _presentableType{this, "presentableType", HubPresentableType::GameHubWindow};
    HubComposition* _composition = nullptr;
};

class HubMainMenuRightSidePanel : public View {
private:
    void OnCreated() override;
    void RebuildLayout();

    Part<View> _parent{this, "parent"};
    Template<HubSideCard> _card{this, "card"};
    HubComposition* _composition = nullptr;
};

} // namespace vettle
