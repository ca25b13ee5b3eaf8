#include "Platform/Engine/Core/Event.h"

namespace vettle {

// The input ends in "[Member = &vettle::CurrencyBar::OnCurrencyUpdated]" or
// "[Function = (lambda at Features/Shop/Shop.cpp:12:5)]".
std::string ListenerName(std::string_view prettyFunction) {
    std::string_view name = prettyFunction.substr(prettyFunction.rfind(" = ") + 3);
    name.remove_suffix(1);
    if (name.starts_with('(')) return std::string(name.substr(1, name.size() - 2));
    const std::size_t function = name.rfind("::");
    if (function == std::string_view::npos) return std::string(name);
    const std::size_t type = name.rfind(':', function - 1);
    const std::size_t start = type == std::string_view::npos ? name.find_first_not_of('&') : type + 1;
    return std::string(name.substr(start, function - start)) + "." + std::string(name.substr(function + 2));
}

ListenerList::Raising::~Raising() {
    --_list->_raises;
    _list->CleanUp();
}

bool ListenerList::IsEmpty() const {
    return std::ranges::none_of(_calls, [](const auto& call) { return call->isActive; });
}

void ListenerList::Remove(Call& call) {
    call.isActive = false;
    _hasRemoved = true;
    CleanUp();
}

void ListenerList::RemoveLast(const Listener& listener) {
    const auto last = std::find_if(_calls.rbegin(), _calls.rend(),
                                   [&](const auto& call) { return call->isActive && call->listener == listener; });
    if (last != _calls.rend()) Remove(**last);
}

void ListenerList::RemoveWhere(const std::function<bool(const Call&)>& isGone) {
    for (const auto& call : _calls)
        if (isGone(*call)) call->isActive = false;
    _hasRemoved = true;
    CleanUp();
}

void ListenerList::CleanUp() {
    if (_raises > 0 || !std::exchange(_hasRemoved, false)) return;
    const auto isGone = [](const auto& call) { return !call->isActive; };
    std::vector<std::shared_ptr<Call>> gone; // destroyed last: its captured objects may end more subscriptions
    std::ranges::copy_if(_calls, std::back_inserter(gone), isGone);
    std::erase_if(_calls, isGone);
}

Subscription& Subscription::operator=(Subscription&& other) noexcept {
    End();
    _list = std::move(other._list);
    _call = std::move(other._call);
    return *this;
}

bool Subscription::IsActive() const {
    const auto call = _call.lock();
    return call && call->isActive;
}

void Subscription::End() {
    const auto list = std::exchange(_list, {}).lock();
    const auto call = std::exchange(_call, {}).lock();
    if (list && call) list->Remove(*call);
}

} // namespace vettle
