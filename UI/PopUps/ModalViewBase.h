// A view above windows and pop-ups that survives a change of scene, such as the message of a lost connection or a new
// version. Its content comes from its model:
//
//     class MessageView : public ModalViewBase<MessageModel> { ... };
//     const auto view = co_await Services().presentables.OpenViewAsync<MessageView>({text});
#pragma once

#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/UI/Button.h"

namespace vettle {

class UICoreProvider;

enum class LayerType { None = 0, Popup = 1000, Overlay = 1100 }; // the view with the higher value covers the other

class ModalView : public View {
public:
    Task<> ShowAsync(CancelToken token = {});
    Task<> HideAsync(CancelToken token = {}); // the view can be shown again
    void Dispose() { Destroy(); }

    bool CatchesTouches() const override { return true; }

protected:
    explicit ModalView(LayerType layer = LayerType::Popup) : _layer(layer) { _fillsScreen = true; }

    virtual void InitializeView() {} // called when `model` is set
    virtual Task<> DoShowAsync(CancelToken) { co_return; }
    virtual Task<> DoHideAsync(CancelToken) { co_return; }

private:
    friend class PresentableService;

    const LayerType _layer;
    std::shared_ptr<const void> _inputException; // set while the view is shown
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

    // The view is hidden until `ShowAsync`.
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
