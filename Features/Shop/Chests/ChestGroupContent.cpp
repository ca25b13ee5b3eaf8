#include "Features/Shop/Chests/ChestGroupContent.h"

#include "Features/Shop/Chests/ChestSection.h"
#include "Platform/Engine/UI/LayoutGroup.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Sound/AudioService.h"
#include "SharedCode/Chests/GachaChestsConfig.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"
#include "UI/Controls/Translate.h"
#include "UI/PopUps/Subject.h"

namespace vettle {

void ChestGroupContent::Initialize(const ShopSection& section, UICurrencyComponent& currencyBar) {
    _section = section;
    _currencyBar = Handle<UICurrencyComponent>(currencyBar);
    _tabsPlace->Content().GetLayoutGroup()->minWidth = _tabsPlace->Size().x; // so that a few tabs are centred
    Listen<&ChestGroupContent::RefreshTabs>(ChestEvents().onEventsChanged);
    Listen<&ChestGroupContent::RefreshBadges>(Services().shop.onBadgesChanged);
    RefreshTabs();
    Select(_tabs.front().event);
}

// A drop from before the event's end still counts, so the player sees it first.
static Task<> ShowFarewellAfterOpeningAsync(ModelGuid event) {
    const Turns::Turn turn = Services().shop.chestOpenings.Take();
    co_await Services().shop.chestOpenings.Wait(turn);
    ShowEndMessage(SubjectOfEvent(event));
}

void ChestGroupContent::RefreshTabs() {
    if (!Exists()) return; // a destroyed view still receives events until the end of the frame
    for (const Tab& tab : std::exchange(_tabs, {})) tab.button->DestroyAtOnce();
    const auto add = [&](ModelGuid event, int priority, const std::string& title) {
        ShopOfferTab& button = _tab.Instantiate(_tabsPlace->Content());
        button.name = event.IsNone() ? "StandaloneChest" : "Chest_" + ToText(event);
        button.Show({}, title);
        button.OnClick([this, event] {
            if (event == _selected) return;
            Services().audio.PlaySound(GameSound::ClickShopNavigation);
            Select(event);
        });
        _tabs.push_back({event, priority, button});
    };
    add({}, Services().backend.Player().Config().gachaChestsConfig->gachaChestPriority,
        Translate("chest_standalone_tab"));
    if (Services().tutorial.IsLastPhaseCompleted())
        for (const TleChestEventController* chest : ChestEvents().GetActiveEvents())
            if (chest->Model().IsInActivePhase() || chest->id == _selected)
                add(chest->id, chest->Content().priority, Translate(chest->Content().eventNameLocalized));
    std::ranges::stable_sort(_tabs, std::greater(), &Tab::priority);
    for (int i = 0; i < std::ssize(_tabs); ++i) {
        _tabs[static_cast<std::size_t>(i)].button->SetSiblingIndex(i);
        _tabs[static_cast<std::size_t>(i)].button->SetSelected(_tabs[static_cast<std::size_t>(i)].event == _selected);
    }
    _tabsPlace->SetActive(HasTabRow(_section, _tabs.size()));
    RefreshBadges();
    if (HasTab(_selected)) return;
    ShowFarewellAfterOpeningAsync(_selected);
    Select({});
}

void ChestGroupContent::RefreshBadges() {
    if (!Exists()) return;
    using enum ShopSectionNotificationType;
    for (const Tab& tab : _tabs) {
        const TleChestEventController* const chest = ChestEvents().TryGetEventById(tab.event);
        const bool isNews = chest && chest->IsNotificationNeeded();
        tab.button->ShowBadge(tab.event.IsNone() ? BadgeOfFabricator(Services().backend.Player())
                              : isNews           ? Attention
                                                 : None);
    }
}

void ChestGroupContent::ActivateTab(const Text& id) {
    const std::optional<ModelGuid> event = ParseModelGuid(id);
    if (!event || event->IsNone()) return;
    if (HasTab(*event))
        Select(*event);
    else if (!SubjectOfEvent(*event).isThere()) // the fabricator is shown instead
        ShowFarewellAfterOpeningAsync(*event);
}

void ChestGroupContent::Select(ModelGuid event) {
    if (ChestPage* const last = _page.Get()) last->Destroy();
    _selected = event;
    for (const Tab& tab : _tabs) tab.button->SetSelected(tab.event == event);
    UICurrencyComponent* const bar = _currencyBar.Get();
    if (event.IsNone()) {
        if (bar) {
            bar->SetAllActive(false);
            bar->SetActive(CurrenciesType::PrintKey, true);
        }
        _page = Handle<ChestPage>(_chestView.Instantiate(*_pagePlace));
    } else {
        TLEChestView& page = _tleChestView.Instantiate(*_pagePlace);
        _page = Handle<ChestPage>(page);
        page.Show(event, *bar);
    }
}

} // namespace vettle
