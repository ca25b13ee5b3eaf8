#pragma once

#include "Gameplay/BattleViews/TextPopUp.h"
#include "Gameplay/BattleViews/UnitInformationBar.h"
#include "Gameplay/BattleViews/UnitPlaces.h"
#include "Platform/Engine/Core/SkeletonAnimation.h"
#include "Platform/Engine/UI/RobotFigure.h"
#include "Services/StaticData/StaticData.h"

namespace vettle {

class CollisionObserver;
struct AbilityParticlesStaticData;
struct SkeletonStaticData;

// The ring under a fighter. Before the fight it shows the fighter's side, later the active robot and the possible
// targets.
class UnitGround : public View {
public:
    Watched<Color> color{{1, 1, 1, 0}};
    Watched<bool> pulses;

    void Draw(Brush& brush) override;

private:
    void OnCreated() override;
    void OnUpdate() override;

    MaterialPointer _material;
};

// A fighter in the scene. The view's origin is at its feet; only the figure inside is scaled.
class UnitView : public View {
public:
    static constexpr Duration effectLife = std::chrono::seconds(5); // long enough for every effect that ends by itself

    UnitView();
    void Initialize(UnitPtr unit, const UnitPlace& place, int order);

    const UnitPtr& GetUnit() const { return _unit; }
    RobotFigure& Figure() const { return *_figure; }
    const SkeletonStaticData* Skeleton() const; // null: the robot has no such data
    UnitInformationBar& ActiveBar() const;
    void OverrideInformationBar(UnitInformationBar* bar); // null: restores its own bar

    // Places
    void MoveHome(const UnitPlace& place, int order, Duration length); // changes the place to which it returns
    void MoveTo(const UnitPlace& place, Duration length);              // moves it until `ReturnHome`
    void ReturnHome(Duration length);
    void DriftBy(Vector2 delta, Duration length);
    Vector2 Home() const { return _home.feet; }
    Node& CentrePoint() const { return *_centre; } // follows the pose
    float Radius() const;                          // in metres, around `CentrePoint`
    void SetInFront(int order);                    // draws it in front of all others; `SetBehind` reverts this
    void SetBehind();

    // Animations. A missing one ends at once.
    void Idle();
    void Cheer();
    void Prepare(std::string_view animation); // until the ability is used; empty: ends the preparation
    std::shared_ptr<SkeletonEntry> Play(std::string_view animation, bool isReversed = false);
    Task<> PlayAsync(std::string animation, bool isReversed = false);
    Task<> PlayUntilAsync(std::string animation, std::string key); // until this key or the end of the animation
    Task<> WaitForAnimationEndAsync();                             // until the current animation ends
    void SetTimeScale(float scale) { _animation.timeScale = scale; }
    void Flash(Color color, Duration length);

    // Pop-up texts and effects
    void ShowPopUp(const TemplateId& kind, const TextPopUpPayload& payload); // at once
    void QueuePopUp(const TemplateId& kind, TextPopUpPayload payload);       // after the previous ones
    void RemovePopUps();
    // Returns null if there is no such effect.
    View* ShowEffect(const TemplateId& effect, std::string_view bone = {}, Duration length = {});
    View* ShowEffect(const AbilityParticlesStaticData& particles, Duration length = {});
    void ShowLastingEffect(const TemplateId& effect); // hidden during attacks; an empty id removes the effect
    void SetAttackInProgress(bool state);
    void PlayDamageSound() const;

    // State of the fight
    void RefreshState();
    void RefreshEffects() { ActiveBar().UpdateEffects(SkillsOfUnit()); }
    void SetBarVisible(bool state); // false while a blow is shown
    void SetShown(bool state, Duration length);
    void Dissolve(Duration length);

    Event<UnitPtr> clicked, effectsBarClicked, removeClicked;

private:
    struct Follower {
        Handle<View> effect;
        std::string bone;
        bool turns = false; // rotates with the bone
    };

    void OnCreated() override;
    void OnUpdate() override;
    void OnLateUpdate() override { Follow(); } // after the camera and all fighters have moved
    float BarHeight() const;
    float TopOfBar() const; // from the middle of the bar, including its effects
    float HeaderHeight() const;
    float PlateHeight() const; // above the effects, or in front of them if there is no room
    const RobotSkills& SkillsOfUnit() const;
    void ShowGround(const Color& outline);
    void ShowPlates(bool isActing);
    void Follow(); // places the parts around the figure
    void MakeRoomForPopUps();
    float LimitToSafeArea(float x) const;
    float RoomAbove() const; // from its feet to the upper edge of the safe area
    float RoomForPopUps() const;
    Task<> ShowQueuedPopUpsAsync();

    Part<UnitGround> _ground{this, "ground"};
    Part<RobotFigure> _figure{this, "figure"};
    Part<View> _effects{this, "effects"};
    Part<View> _centre{this, "centre"};
    Part<Image> _turnMark{this, "turnMark"};   // above the active robot, if it does not wait for the player
    Part<View> _turnPlate{this, "turnPlate"};  // above the robot that waits for the player
    Part<Image> _weakPlate{this, "weakPlate"}; // above an enemy against which the chosen attack is strong
    Part<Image> _weakIcon{this, "weakIcon", Required, "weakPlate"};
    Part<UnitInformationBar> _informationBar{this, "informationBar"};
    Part<UnitNameBar> _nameBar{this, "nameBar"};
    Part<View> _popUps{this, "popUps"};

    UnitPtr _unit;
    SkeletonAnimation _animation;
    std::string _preparation;
    CollisionObserver* _collider = nullptr;
    Handle<UnitInformationBar> _overrideBar;
    UnitPlace _home;
    int _order = 0;
    float _height = 0; // of the drawing, from the ground to its top
    bool _isInEffect = false;
    float _blow = 0; // 1 during a blow, while the HUD is hidden; then falls to 0, so that no text jumps
    std::vector<Follower> _following;
    Handle<View> _lastingEffect;
    std::deque<std::pair<TemplateId, TextPopUpPayload>> _queue;
    bool _isShowingPopUps = false;
    Duration _lastPopUp = Seconds(-1); // time of the last pop-up text
    Color _outline{0, 0, 0, 0};
    LatestTween _moving, _sizing, _fading, _flashing, _dissolving;
};

} // namespace vettle
