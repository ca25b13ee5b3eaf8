#pragma once

#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Engine/UI/Image.h"
#include "UI/PopUps/ModalViewBase.h"
#include "UI/PopUps/PopupAnimation.h"

namespace vettle {

// A panel in the middle of the darkened screen.
template <class TModel> class PanelView : public ModalViewBase<TModel> {
protected:
    using ModalViewBase<TModel>::ModalViewBase;

    void OnBuilt() override { _panel->Attach<PopupAnimation>(); }
    Task<> DoShowAsync(CancelToken token) override {
        _shade->group.alpha = 0;
        FadeShadeTo(1);
        return _panel->Find<PopupAnimation>()->ShowAsync(std::move(token));
    }
    Task<> DoHideAsync(CancelToken token) override {
        FadeShadeTo(0);
        return _panel->Find<PopupAnimation>()->HideAsync(std::move(token));
    }

    Part<Image> _shade{this, "shade"};
    Part<View> _panel{this, "panel"};

private:
    void FadeShadeTo(float alpha) { _fade.Start(FadeTo(*_shade, alpha, Seconds(0.3)), {.clock = Clock::Real}); }

    LatestTween _fade;
};

// Owns a view, and destroys it at the end.
template <class T> class OwnedView {
public:
    OwnedView() = default;
    explicit OwnedView(T& view) : _view(view) {}
    OwnedView(OwnedView&& other) noexcept : _view(std::exchange(other._view, {})) {}
    OwnedView& operator=(OwnedView other) noexcept {
        std::swap(_view, other._view);
        return *this;
    }
    ~OwnedView() {
        if (_view) _view->Destroy();
    }

    explicit operator bool() const { return static_cast<bool>(_view); }
    T* operator->() const { return _view.Get(); }

private:
    Handle<T> _view;
};

} // namespace vettle
