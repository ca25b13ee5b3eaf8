#pragma once

#include "Platform/Engine/UI/Image.h"
#include "UI/PopUps/ModalViewBase.h"

namespace vettle {

// It arrives with a little swing and leaves faster, in real time: the game behind it may stand still.
Task<> SwingInAsync(ByWaiter, Handle<Node> view, Handle<Node> panel);
Task<> SwingOutAsync(ByWaiter, Handle<Node> view, Handle<Node> panel);

// A panel in the middle of the darkened screen.
template <class TModel> class PanelView : public ModalViewBase<TModel> {
protected:
    using ModalViewBase<TModel>::ModalViewBase;

    Task<> DoShowAsync(CancelToken) override { return SwingInAsync({}, *this, *_panel); }
    Task<> DoHideAsync(CancelToken) override { return SwingOutAsync({}, *this, *_panel); }

    Part<Image> _shade{this, "shade"};
    Part<Image> _panel{this, "panel"};
};

// A view that goes with whoever has opened it.
template <class T> class Shown {
public:
    Shown() = default;
    explicit Shown(T& view) : _view(view) {}
    Shown(Shown&& other) noexcept : _view(std::exchange(other._view, {})) {}
    Shown& operator=(Shown other) noexcept {
        std::swap(_view, other._view);
        return *this;
    }
    ~Shown() {
        if (_view) _view->Destroy();
    }

    explicit operator bool() const { return static_cast<bool>(_view); }
    T* operator->() const { return _view.Get(); }

private:
    Handle<T> _view;
};

} // namespace vettle
