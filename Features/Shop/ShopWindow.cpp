#include "Features/Shop/ShopWindow.h"

#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/UI/NodeTemplate.h"
#include "Platform/Engine/UI/Screen.h"
#include "Platform/Values/Format.h"
#include "Services/Analytics/AnalyticsSenderService.h"
#include "Services/GameServices.h"
#include "Services/Offers/OfferService.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Player/NewsService.h"
#include "Services/Session/BackendClient.h"
#include "Services/Shop/ShopOffersQueries.h"
#include "Services/Sound/AudioService.h"
#include "UI/Controls/Lists.h"
#include "UI/Controls/Translate.h"
#include "UI/Offers/OfferPurchase.h"
#include "UI/Windows/WindowMusic.h"

namespace vettle {

std::string ShopPlaceName(const SectionId& section, const ShopTabId& tab) {
    const auto name = [](const Text& id) { return id.IsNull() ? "null" : id.String(); };
    return name(section.AsText()) + "_" + name(tab.AsText());
}

void SendShopNavigation(const SectionId& section, const ShopTabId& tab, const std::string& source) {
    Services().analytics.HandleScreenShow(ShopPlaceName(section, tab), source);
}

void ShopWindow::OnStateOpening() {
    Attach<WindowMusic>(GameSound::ShopMusics);
    if (const auto* const parameter = Parameter<ShopWindowParameter>()) {
        _source = parameter->source;
        if (!parameter->sectionId.empty()) _selected = SectionId(Text(parameter->sectionId));
        if (!parameter->tabId.empty()) _tab = Text(parameter->tabId);
    }
    GameServices& services = Services();
    _subscriptions.push_back(services.shop.onSectionsUpdated.Listen<&ShopWindow::Refresh>(*this));
    _subscriptions.push_back(services.shop.onSectionRefreshRequired.Listen<&ShopWindow::RefreshKind>(*this));
    _subscriptions.push_back(services.shop.onBadgesChanged.Listen<&ShopWindow::RefreshBadges>(*this));
    _subscriptions.push_back(services.offers.onOffersRefreshed.Listen([this](bool hasChanged) {
        if (hasChanged) Refresh();
    }));
    _subscriptions.push_back(services.news.onNews.Listen([] {
        if (!Services().tutorial.IsTutorialActive())
            ShowWaitingNews(); // otherwise the workshop does it after the lesson
    }));
    Refresh();
    if (const auto* const parameter = Parameter<ShopWindowParameter>()) ScrollToOffer(Text(parameter->offerId));
}

void ShopWindow::OnStateClosing() { _subscriptions.clear(); }

void ShopWindow::Refresh() {
    const SectionId shown = _selected;
    if (_content && _tab.IsNull()) _tab = _content->ActiveTab();
    std::map<std::string, Vector3> positions; // of the section's lists
    for (const ScrollView* list : _offersContentHolder->FindAllBelow<ScrollView>())
        positions[list->name] = list->Content().anchoredPosition;
    ClearContent();
    CreateGroups();
    _selected = {};
    if (FindGroup(shown))
        Select(shown);
    else
        SelectFirst();
    if (_selected == shown && !positions.empty())
        for (const ScrollView* list : _offersContentHolder->FindAllBelow<ScrollView>())
            list->Content().anchoredPosition = positions[list->name];
    _tab = {};
    if (!_selected.IsNull()) SendShopNavigation(_selected, {}, _source);
}

// The selected section stays in the list until the player leaves it.
bool ShopWindow::IsListed(const ShopSection& section) const {
    return Services().shop.IsAvailable(section) || (_content && section.Id() == _selected);
}

void ShopWindow::CreateGroups() {
    for (const Group& group : std::exchange(_groups, {})) group.button->DestroyAtOnce();
    for (const ShopSection& section : Services().shop.Sections()) {
        if (!IsListed(section)) {
            LogInfo(Format("Shop section {0} not available", section.Id()));
            continue;
        }
        const std::string key = section.data->sectionTabReference.String();
        auto buttonTemplate = Services().assetLoader.LoadNow<ShopOfferGroup>(key);
        if (!buttonTemplate) {
            LogError(Format("Failed to load tab view asset {0} for section {1}", key, section.Id()));
            continue;
        }
        ShopOfferGroup& button = Instantiate(buttonTemplate, _groupNavigation->Content());
        button.name = "Section_" + section.Id().String();
        button.Show(section.data->icon, Translate(section.data->nameLocalizationKey));
        button.OnClick([this, id = section.Id()] { GroupClicked(id); });
        _groups.push_back({section.Id(), section, &button, std::move(buttonTemplate)});
    }
    RefreshBadges();
    ShowSelected();
}

ShopWindow::Group* ShopWindow::FindGroup(const SectionId& id) {
    const auto found = std::ranges::find(_groups, id, &Group::id);
    return found == _groups.end() ? nullptr : &*found;
}

void ShopWindow::SelectGroup(const Text& section) {
    if (SectionId(section) != _selected && FindGroup(SectionId(section))) Select(SectionId(section));
}

void ShopWindow::ScrollToOffer(const Text& offer) {
    Node* cell = _content ? _content->FindNode("Offer_" + offer.String()) : nullptr;
    ScrollView* const list = cell ? cell->FindAbove<ScrollView>() : nullptr;
    if (!list) return;
    while (cell->Parent() != &list->Content()) cell = cell->Parent();
    CenterOnItemVertical(*list, *cell);
}

void ShopWindow::GroupClicked(const SectionId& id) {
    if (id == _selected) return;
    SendShopNavigation(id, {}, _selected.IsNull() ? "" : ShopPlaceName(_selected));
    Services().audio.PlaySound(GameSound::ClickTab);
    Select(id);
}

bool ShopWindow::SelectFirst() {
    const auto found =
        std::ranges::find_if(_groups, [](const Group& group) { return Services().shop.IsAvailable(group.section); });
    if (found != _groups.end()) Select(SectionId(found->id));
    return found != _groups.end();
}

static bool IsPartlyHidden(ScrollView& list, const Node& button) {
    RebuildNow(list);
    const auto bottom = [](const Node& node) { return node.ToWorld()(node.Rectangle().min).y; };
    const auto top = [](const Node& node) { return node.ToWorld()(node.Rectangle().max).y; };
    return bottom(button) < bottom(list.Viewport()) || top(button) > top(list.Viewport());
}

void ShopWindow::Select(const SectionId& id) {
    ClearContent();
    _selected = id;
    ShowSelected();
    const Group& group = *FindGroup(id);
    if (IsPartlyHidden(*_groupNavigation, *group.button))
        ScrollToTarget(*_groupNavigation, *group.button, Seconds(0.2));
    const ShopSection section = group.section;
    _uiCurrencyComponent->SetAllActive(false);
    for (const CurrenciesType type : section.data->topBarCurrencies) _uiCurrencyComponent->SetActive(type, true);
    ShowContent(section);
    BackendClient& backend = Services().backend;
    if (const ShopTab* const tab = FindOnlyTab(*section.config, backend.Player()))
        MarkActivationsSeen(backend, {section.Id(), tab->tabId});
    MarkVisited(backend, {section.Id(), {}});
    if (!std::ranges::all_of(_groups, [this](const Group& group) { return IsListed(group.section); })) CreateGroups();
}

void ShopWindow::ShowContent(const ShopSection& section) {
    const std::string key = section.data->sectionContentReference.String();
    _contentTemplate = Services().assetLoader.LoadNow<ShopGroupContent>(key);
    if (!_contentTemplate) {
        LogError(Format("Failed to load tab content view asset {0} for section {1}", key, section.Id()));
        return CheckContentIsEmpty();
    }
    ShopGroupContent& content = Instantiate(_contentTemplate, *_offersContentHolder);
    _content = Handle<ShopGroupContent>(content);
    content.contentUpdated.Add([this] { CheckContentIsEmpty(); });
    content.sectionRedirected.Add([this](const Text& other) { SelectGroup(other); });
    content.Initialize(section, *_uiCurrencyComponent);
    if (!_tab.IsNull()) content.ActivateTab(std::exchange(_tab, {}));
    CheckContentIsEmpty();
    Services().tutorial.TriggerEvent(TutorialEvent::ShopTabsCreated);
}

void ShopWindow::ClearContent() {
    if (ShopGroupContent* const content = _content.Get()) content->DestroyAtOnce();
    _content = {};
}

void ShopWindow::CheckContentIsEmpty() { _contentEmptyObj->SetActive(!_content || _content->ContentIsEmpty()); }

void ShopWindow::ShowSelected() {
    UpdateSelectedButton(_groups, [&](const Group& group) { return group.id == _selected; });
}

void ShopWindow::RefreshBadges() {
    for (const Group& group : _groups) group.button->ShowBadge(Services().shop.BadgeOf(group.section));
}

// Adds or removes sections of this kind. The others do not change.
void ShopWindow::RefreshKind(ShopSectionKind kind) {
    const auto isStale = [&](const ShopSection& section) {
        return section.data->kind == kind && IsListed(section) != (FindGroup(section.Id()) != nullptr);
    };
    if (!std::ranges::any_of(Services().shop.Sections(), isStale)) return;
    CreateGroups();
    if (FindGroup(_selected)) return;
    ClearContent();
    _selected = {};
    if (!SelectFirst()) CheckContentIsEmpty();
}

} // namespace vettle
