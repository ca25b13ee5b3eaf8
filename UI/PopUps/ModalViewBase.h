// What stands over windows and pop-ups and survives a change of scene: no connection, a new version. It has what it
// shows from its model:
//
//     class MessageView : public ModalViewBase<MessageModel> { ... };
//     const auto view = co_await Services().presentables.OpenViewAsync<MessageView>({text});
#pragma once

#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/UI/Button.h"

namespace vettle {

class UICoreProvider;

enum class LayerType { None = 0, Popup = 1000, Overlay = 1100 }; // of two, the higher one covers the other

class ModalView : public View {
public:
    Task<> ShowAsync(CancelToken token = {});
    Task<> HideAsync(CancelToken token = {}); // it can be shown again
    void Dispose() { Destroy(); }

    bool CatchesTouches() const override { return true; }

protected:
    explicit ModalView(LayerType layer = LayerType::Popup) : _layer(layer) { _fillsScreen = true; }

    virtual void InitializeView() {} // its model is there
    virtual Task<> DoShowAsync(CancelToken) { co_return; }
    virtual Task<> DoHideAsync(CancelToken) { co_return; }

private:
    friend class PresentableService;

    const LayerType _layer;
    std::shared_ptr<const void> _touched; // while it is shown
};

template <class TModel> class ModalViewBase : public ModalView {
public:
    using ModelType = TModel;
    TModel model{};

protected:
    using ModalView::ModalView;
};

class PresentableService : public Service {
public:
    explicit PresentableService(UICoreProvider& uiCore) : _uiCore(uiCore) {}

    // Not yet shown.
    template <std::derived_from<ModalView> TView> TView& InstantiateView(typename TView::ModelType model) {
        auto& view = Build<TView>(Canvas(), std::string(NodeKind::Of<TView>().name));
        view.model = std::move(model);
        Initialize(view);
        return view;
    }
    template <std::derived_from<ModalView> TView>
    Task<Handle<TView>> OpenViewAsync(typename TView::ModelType model, CancelToken token = {}) {
        const Handle<TView> view = InstantiateView<TView>(std::move(model));
        co_await view->ShowAsync(std::move(token));
        co_return view;
    }

private:
    Node& Canvas() const;
    static void Initialize(ModalView& view);

    UICoreProvider& _uiCore;
};

} // namespace vettle
