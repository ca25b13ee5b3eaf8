#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/UI/Label.h"
#include "Services/Assets/AssetLoaderService.h"

namespace vettle {

enum class TransitionBackgroundVisualType { Battle, Result };
enum class TransitionBackgroundIconType { Default, Boss };

// Covers the screen on the way from a mode's menu to its battle, and from the battle to the result. Disappears by
// itself.
class TransitionBackgroundViewBase : public View {
public:
    void Show(int order, int roomNumber, TransitionBackgroundVisualType visual, TransitionBackgroundIconType icon);
    void Hide();
    void HideAtOnce();
    void HideAndDestroy();

    bool CatchesTouches() const override { return true; }

protected:
    virtual void SetRoomNumberText(int) {}
    virtual void ApplyIconType(TransitionBackgroundIconType icon) = 0;
    virtual Motion Appear(Duration length);
    virtual Motion Disappear(Duration length);

    Part<View> _battleVisualRoot{this, "battleVisualRoot"};
    Part<View> _resultVisualRoot{this, "resultVisualRoot", Optional};
    Part<Label> _roomNumberText{this, "roomNumberText"};

private:
    void OnBuilt() override;
    Motion Leave() { return Disappear(Seconds(_hideAnimationDurationSeconds)); }

    Setting<float> _appearAnimationDurationSeconds{this, "appearAnimationDurationSeconds", 0.8f};
    Setting<float> _stayDurationSeconds{this, "stayDurationSeconds", 0};
    Setting<float> _hideAnimationDurationSeconds{this, "hideAnimationDurationSeconds", 0.8f};
    LatestTween _fade;
};

// Keeps one background ready for all windows of a mode. The controller may be destroyed while the background loads.
class TransitionBackgroundController : public std::enable_shared_from_this<TransitionBackgroundController> {
public:
    explicit TransitionBackgroundController(ViewKey view) : _key(std::move(view)) {}
    ~TransitionBackgroundController() { Dispose(); }

    Task<> PreloadAsync();
    // Does nothing until the background is loaded.
    void Show(int roomNumber, TransitionBackgroundVisualType visual, TransitionBackgroundIconType icon) const;
    void Hide() const;
    void Dispose();

private:
    const ViewKey _key;
    AssetReference<TransitionBackgroundViewBase> _assetReference;
    Handle<TransitionBackgroundViewBase> _view;
};

} // namespace vettle
