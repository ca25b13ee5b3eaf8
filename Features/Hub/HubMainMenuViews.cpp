#include "Features/Hub/HubMainMenuViews.h"

namespace vettle {

void HubEntryPointView::OnCreated() {
    _composition = &Attach<HubComposition>(_presentableType.Get());
    Show(_composition->FindBestNotification());
    Listen(_composition->changed, [this] { Show(_composition->FindBestNotification()); });
}

void HubMainMenuRightSidePanel::OnCreated() {
    _composition = &Attach<HubComposition>(HubPresentableType::MainMenuRightSidePanel);
    RebuildLayout();
    Listen<&HubMainMenuRightSidePanel::RebuildLayout>(_composition->changed);
}

void HubMainMenuRightSidePanel::RebuildLayout() {
    constexpr int kMaximumNumberOfItemsAvailableForDisplay = 4;
    _parent->SetActive(!_composition->Entries().empty());
    int place = 0;
    for (HubSideCard* card : ShowCards(_composition->Entries(), *_parent, _card))
        card->SetActive(place++ < kMaximumNumberOfItemsAvailableForDisplay);
}

} // namespace vettle
