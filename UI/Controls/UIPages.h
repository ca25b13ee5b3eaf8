#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/Scene/Handle.h"
#include "Platform/Engine/UI/Image.h"

namespace vettle {

// Pages side by side, of which one is visible. The player turns them with a swipe or with buttons of the owning view.
class UIPages : public View {
public:
    UIPages();

    Event<> onPageChanged; // also raised after a swipe that was too short to change the page

    // Each page is as wide as this view. If `pages` is empty, the pages are the nodes that the layout has put there.
    void Initialize(int initialPage, const std::vector<Node*>& pages = {});
    int CurrentPage() const { return _currentPage; } // counted from 1
    int PageCount() const { return static_cast<int>(_pages.size()); }

    void OnPreviousPageButton() { JumpToPage(_currentPage - 1); }
    void OnNextPageButton() { JumpToPage(_currentPage + 1); }
    void JumpToPage(int page);

    Node& PagesPlace() const { return *_levelPageRect; }
    bool CatchesTouches() const override { return true; }

private:
    void OnResized() override { Arrange(); }
    void Arrange();
    void MoveToPage(Duration length);
    void UpdateIndicator();
    float Step() const { return Size().x; }

    std::vector<Handle<Node>> _pages;
    int _currentPage = 1;
    LatestTween _moving;
    Setting<float> _swipePageDuration{this, "swipePageDuration", 0.3f}; // in seconds
    Part<View> _levelPageRect{this, "levelPageRect"};
    Part<View> _barImages{this, "barImages"}; // one dot for each page
    Template<Image> _barImage{this, "barImage"};
};

} // namespace vettle
