#pragma once

#include "Services/Scene/SpinnerAnimation.h"
#include "SharedCode/Config/GameEnums.h"
#include "UI/Loading/LoadingNarrativeComponent.h"

namespace vettle {

class UpdateService;

// A reason to show the curtain: a state of the game, a scene that loads, the logo.
using CurtainSource = std::string;
inline CurtainSource CurtainSourceOf(SceneName scene) { return "Scene." + std::string(ToName(scene)); }

// Covers the game while something loads. It stays while at least one source holds it. It catches all touches and pauses
// the update service.
class LoadingCurtain : public View {
public:
    void Construct(UpdateService& update) { _update = &update; }

    void Show(const CurtainSource& source);
    void Hide(CurtainSource source) { HideAsync(std::move(source)); }
    // Ends when the curtain is hidden. Ends at once if other sources still hold the curtain, and also when the curtain
    // is shown again meanwhile.
    Task<> HideAsync(CurtainSource source);
    const std::vector<CurtainSource>& ActiveSources() const { return _sources; }
    bool IsHidden() const { return _state == CurtainState::Hidden; }

    void StartShowLogoAnimation();
    void CancelShowLogoAnimation(); // continues with the loading screen
    Task<> ShowLogoTask() const;    // already done if there is no logo

    void SetActiveLoopLoadingPanel(bool isActive); // hidden until the logo has ended
    LoadingNarrativeComponent& Narrative() const { return *_loadingNarrativeComponent; }

    Event<> onShow, onHideStarted, onHide;

private:
    enum class CurtainState { Hidden, Shown, Hiding };

    void OnCreated() override;
    void SetInputBlocked(bool isBlocked);
    void LogSources(std::string_view what, const CurtainSource& source) const;
    Task<> PlayHideAsync();
    Task<> ShowLogoAsync();
    void EndLogo();

    Part<View> _sceneLoadingScreen{this, "sceneLoadingScreen"};
    Part<View> _logoLoadingScreen{this, "logoLoadingScreen"};
    Part<LoadingNarrativeComponent> _loadingNarrativeComponent{this, "loadingNarrativeComponent"};
    Part<View> _loopLoadingPanel{this, "loopLoadingPanel"};
    Part<SpinnerAnimation> _spinner{this, "spinner", Required, "loopLoadingPanel"};
    Setting<float> _logoAnimationDelaySecs{this, "logoAnimationDelaySecs", 3.0f};
    Setting<float> _logoAnimationFadeSecs{this, "logoAnimationFadeSecs", 1.0f};

    std::vector<CurtainSource> _sources; // without duplicates
    CurtainState _state = CurtainState::Hidden;
    UpdateService* _update = nullptr; // null until the services exist
    bool _isLoopLoadingPanelRequested = false;
    std::optional<Completion<>> _hiding, _showingLogo;
    Running _fadeOut, _logo;
};

// Shows the curtain for the lifetime of this object.
class CurtainHold {
public:
    CurtainHold(LoadingCurtain& curtain, CurtainSource source) : _curtain(curtain), _source(std::move(source)) {
        _curtain.Show(_source);
    }
    ~CurtainHold() { _curtain.Hide(_source); }
    CurtainHold(const CurtainHold&) = delete;

private:
    LoadingCurtain& _curtain;
    const CurtainSource _source;
};

} // namespace vettle
