#include "UI/Loading/LoadingCurtain.h"

#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Engine/Scene/Sorting.h"
#include "Platform/Values/Format.h"
#include "Platform/Values/List.h"
#include "Services/Scene/UpdateService.h"
#include "SharedCode/Config/GameConfig.h"

namespace vettle {

constexpr const char* kLogoSource = "Logo";
constexpr int kOrder = -1; // above all windows, below the pop-ups that report a failed start

void LoadingCurtain::OnCreated() {
    Canvas& canvas = Attach<Canvas>();
    canvas.layer = SortingLayer::Popup;
    canvas.order = kOrder;
    group.alpha = 0;
    SetInputBlocked(false);
    _loopLoadingPanel->SetActive(false);
    _loadingNarrativeComponent->SetActive(false);
}

void LoadingCurtain::SetInputBlocked(bool isBlocked) {
    group.interactable = isBlocked;
    group.blocksTouches = isBlocked;
}

void LoadingCurtain::LogSources(std::string_view what, const CurtainSource& source) const {
    std::string all;
    for (const CurtainSource& held : _sources) all += (all.empty() ? "" : ", ") + held;
    LogInfo(Format("[LoadingCurtain] {0} {1}, sources: {2}", what, source, all));
}

void LoadingCurtain::Show(const CurtainSource& source) {
    if (!HasItem(_sources, source)) {
        _sources.push_back(source);
        LogSources("Show", source);
    }
    if (_update) _update->Pause();
    if (_state == CurtainState::Shown) return;

    _fadeOut.End();
    KillTweensOf(TargetOf(*this).object);
    if (_hiding) _hiding->Complete();
    SetActive(true);
    SetInputBlocked(true);
    group.alpha = 1;
    _sceneLoadingScreen->group.alpha = 1;
    _logoLoadingScreen->group.alpha = 0;
    _state = CurtainState::Shown;
    onShow.Raise();
}

Task<> LoadingCurtain::HideAsync(CurtainSource source) {
    if (std::erase(_sources, source) == 0) co_return;
    LogSources("Hide", source);
    if (!_sources.empty()) co_return;
    co_await EndOfFrame(); // the next source may show the curtain within this frame; then it stays without a gap
    if (!_sources.empty() || _state == CurtainState::Hidden) co_return;
    if (_state == CurtainState::Shown) _fadeOut = Running(PlayHideAsync());
    co_await _hiding->Result();
}

Task<> LoadingCurtain::PlayHideAsync() {
    _hiding.emplace();
    _state = CurtainState::Hiding;
    onHideStarted.Raise();
    // the real clock, because a film above the curtain may stop the game's clock
    co_await Delay(Seconds(GameConfig::DelayHideCurtainLevel), Clock::Real);
    co_await Play(FadeTo(*this, 0, Seconds(GameConfig::LoadingScreenShowDuration)), {.clock = Clock::Real}).Ended();
    _state = CurtainState::Hidden;
    SetInputBlocked(false);
    SetActive(false); // otherwise its robots would still move, and each frame would be drawn
    onHide.Raise();
    if (_update) _update->Resume();
    _hiding->Complete();
}

void LoadingCurtain::StartShowLogoAnimation() {
    CancelShowLogoAnimation();
    _logo = Running(ShowLogoAsync());
}

Task<> LoadingCurtain::ShowLogoAsync() {
    _showingLogo.emplace();
    Show(kLogoSource);
    _logoLoadingScreen->group.alpha = 1;
    _sceneLoadingScreen->group.alpha = 0;
    co_await Delay(Seconds(_logoAnimationDelaySecs));
    const Duration fade = Seconds(_logoAnimationFadeSecs) / 2; // one after the other, because both show the game's name
    Play(FadeTo(*_logoLoadingScreen, 0, fade));
    co_await Delay(fade);
    Play(FadeTo(*_sceneLoadingScreen, 1, fade));
    EndLogo();
}

void LoadingCurtain::CancelShowLogoAnimation() {
    _logo.End();
    KillTweensOf(TargetOf(*_logoLoadingScreen).object);
    KillTweensOf(TargetOf(*_sceneLoadingScreen).object);
    _logoLoadingScreen->group.alpha = 0;
    _sceneLoadingScreen->group.alpha = 1;
    if (_showingLogo && _showingLogo->IsOpen()) EndLogo();
}

void LoadingCurtain::EndLogo() {
    _showingLogo->Complete();
    SetActiveLoopLoadingPanel(_isLoopLoadingPanelRequested);
    Hide(kLogoSource);
}

Task<> LoadingCurtain::ShowLogoTask() const {
    if (_showingLogo) return _showingLogo->Result();
    Completion<> none;
    none.Complete();
    return none.Result();
}

void LoadingCurtain::SetActiveLoopLoadingPanel(bool isActive) {
    _isLoopLoadingPanelRequested = isActive;
    _loopLoadingPanel->SetActive(isActive && !(_showingLogo && _showingLogo->IsOpen()));
}

} // namespace vettle
