#include "UI/Windows/LoaderWindow.h"

#include "Platform/Engine/Scene/NodeMotions.h"

namespace vettle {

struct LoaderWindow::Blocks {
    Handle<LoaderWindow> loader;
    ~Blocks() {
        if (loader && loader->_blocks.expired()) loader->Hide();
    }
};

void LoaderWindow::Show(bool hasDelay) {
    SetActive(true);
    group.alpha = 0;
    Sequence appearing;
    appearing.Pause(Seconds(hasDelay ? _delayBeforeFade.Get() : 0));
    appearing.Append(FadeTo(*this, 1, Seconds(_fadeDuration)).With(Ease::OutSine));
    _fade.Start(appearing, {.clock = Clock::Real});
}

void LoaderWindow::Hide() {
    _fade.Kill();
    SetActive(false);
}

InputBlock LoaderWindow::Block() {
    if (InputBlock shared = _blocks.lock()) return shared;
    Show(true);
    const InputBlock first = std::make_shared<const Blocks>(*this);
    _blocks = first;
    return first;
}

void LoaderWindow::EndBlocks() {
    _blocks.reset();
    Hide();
}

} // namespace vettle
