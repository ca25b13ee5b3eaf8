#include "UI/Controls/UIPages.h"

#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Engine/UI/EventSystem.h"
#include "Platform/Engine/UI/Screen.h"

namespace vettle {

constexpr float kSwipeShare = 1.0f / 15; // of the page's width

UIPages::UIPages() {
    clipsChildren = true;
    // declares interest in drags; the pages move only when the finger has left
    Pointer().dragBegun.Add([](const PointerEvent&) {});
    Pointer().dragEnded.Add([this](const PointerEvent& event) {
        const Screen& screen = Screen::Current();
        const float movement = screen.ToLocal(*this, event.position).x - screen.ToLocal(*this, event.pressPosition).x;
        const int page = _currentPage + (std::abs(movement) <= Step() * kSwipeShare ? 0 : movement > 0 ? -1 : 1);
        if (page == _currentPage)
            MoveToPage(Seconds(_swipePageDuration));
        else
            JumpToPage(page);
    });
}

void UIPages::Initialize(int initialPage, const std::vector<Node*>& pages) {
    _pages.clear();
    for (Node* page : pages.empty() ? _levelPageRect->Children() : pages) {
        page->SetParent(*_levelPageRect);
        _pages.emplace_back(*page);
    }
    _currentPage = std::max(1, std::min(initialPage, PageCount()));
    for (Node* dot : _barImages->Children()) dot->DestroyAtOnce();
    for (int i = 0; PageCount() > 1 && i < PageCount(); ++i) _barImage.Instantiate(*_barImages);
    Arrange();
}

void UIPages::Arrange() {
    for (int i = 0; i < PageCount(); ++i) {
        if (!_pages[i]) continue;
        _pages[i]->ignoresLayout = true;
        _pages[i]->SetLocalPosition({Step() * static_cast<float>(i), 0});
    }
    _moving.Kill();
    _levelPageRect->SetLocalPosition({-Step() * static_cast<float>(_currentPage - 1), 0});
    UpdateIndicator();
}

void UIPages::JumpToPage(int page) {
    const int fitting = std::max(1, std::min(page, PageCount()));
    if (fitting == _currentPage) return;
    _currentPage = fitting;
    MoveToPage(Seconds(_swipePageDuration));
}

void UIPages::MoveToPage(Duration length) {
    _moving.Start(MoveLocalTo(*_levelPageRect, {-Step() * static_cast<float>(_currentPage - 1), 0}, length));
    UpdateIndicator();
    onPageChanged.Raise();
}

void UIPages::UpdateIndicator() {
    const Look& look = Stage::Current().look;
    int page = 0;
    for (Node* dot : _barImages->Children())
        dot->Find<Image>()->color = look.GetColor(++page == _currentPage ? "brass" : "plateLight");
}

} // namespace vettle
