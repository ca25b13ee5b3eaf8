#pragma once

#include "Gameplay/BattleViews/TextPopUp.h"
#include "Gameplay/BattleViews/UnitInformationBar.h"
#include "Gameplay/BattleViews/UnitPlaces.h"
#include "Platform/Engine/Core/SkeletonAnimation.h"
#include "Platform/Engine/UI/RobotFigure.h"
#include "Services/StaticData/StaticData.h"

namespace vettle {

class CollisionObserver;
class Unit;
struct AbilityParticlesStaticData;
struct AudioContainer;
struct SkeletonStaticData;

// The ring under a fighter: whose side he is on before the fight, then whose turn it is and who can be chosen.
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

// A fighter as it is seen. Its zero is where its feet stand; its own size is that of its drawing.
class UnitView : public View {
public:
    static constexpr Duration effectLife = std::chrono::seconds(5); // of one that is over by then

    UnitView();
    void Initialize(UnitPtr unit, const UnitPlace& place, int order);

    const UnitPtr& GetUnit() const { return _unit; }
    RobotFigure& Figure() const { return *_figure; }
    const SkeletonStaticData* Skeleton() const; // null if nobody has drawn it
    UnitInformationBar& ActiveBar() const;
    void OverrideInformationBar(UnitInformationBar* bar); // null: its own one again

    // Places
    void MoveHome(const UnitPlace& place, int order, Duration length); // where it stands from now on
    void MoveTo(const UnitPlace& place, Duration length);              // for a moment
    void ReturnHome(Duration length);
    void DriftBy(Vector2 way, Duration length);
    Vector2 Home() const { return _home.feet; }
    Node& CentrePoint() const { return *_centre; } // moves with its pose
    float Radius() const;                          // metres around that point
    void SetInFront(int order);                    // of all others, or behind again
    void SetBehind();

    // Animations. One that nobody has made is over at once.
    void Idle();
    void Cheer();
    void Prepare(std::string_view animation); // while its ability is chosen
    void EndPreparation();
    std::shared_ptr<SkeletonEntry> Play(std::string_view animation, bool isReversed = false);
    Task<> PlayAsync(std::string animation, bool isReversed = false);
    Task<> PlayUntilAsync(std::string animation, std::string key); // or its end
    Task<> PlayedAsync();                                          // until the present one is over
    void SetTimeScale(float scale) { _animation.timeScale = scale; }
    void Flash(Color color, Duration length);

    // What flies up from it, or is seen around it
    void ShowPopUp(const TemplateId& kind, const TextPopUpPayload& payload); // at once
    void QueuePopUp(const TemplateId& kind, TextPopUpPayload payload);       // one after another
    void DropPopUps();
    View* ShowEffect(const TemplateId& effect, std::string_view bone = {}, Duration length = {}); // null: no such
    View* ShowEffect(const AbilityParticlesStaticData& particles, Duration length = {});
    void ShowLastingEffect(const TemplateId& effect); // hidden during attacks; an empty one ends the last
    void SetAttackInProgress(bool state);
    void PlayDamageSound() const;

    // What the fight tells
    void RefreshState();
    void RefreshEffects() { ActiveBar().UpdateEffects(SkillsOfUnit()); }
    void SetBarVisible(bool state); // while its blow is shown
    void SetShown(bool state, Duration length);
    void Dissolve(Duration length);

    Event<UnitPtr> clicked, effectsBarClicked, removeClicked;

private:
    struct Follower {
        Handle<View> effect;
        std::string bone;
        bool turns = false; // with it
    };

    void OnCreated() override;
    void OnUpdate() override;
    void OnLateUpdate() override { Follow(); } // when the camera and all fighters have moved
    float BarHeight() const;
    float TopOfBar() const; // from its middle, with the effects if there are any
    float HeaderHeight() const;
    float PlateHeight() const; // above the effects, or over them
    const RobotSkills& SkillsOfUnit() const;
    void ShowGround(const Color& outline);
    void ShowPlates(bool isActing);
    void Follow(); // what stands around the figure
    void MakeRoomForPopUps();
    float InSight(float x) const;
    float RoomAbove() const; // its feet, up to the edge of the screen
    float RoomForPopUps() const;
    Task<> ShowQueuedPopUpsAsync();

    Part<UnitGround> _ground{this, "ground"};
    Part<RobotFigure> _figure{this, "figure"};
    Part<View> _effects{this, "effects"};
    Part<View> _centre{this, "centre"};
    Part<Image> _turnMark{this, "turnMark"};   // above the enemy whose turn it is
    Part<View> _turnPlate{this, "turnPlate"};  // above the robot who waits for the player
    Part<Image> _weakPlate{this, "weakPlate"}; // above whom the chosen blow hurts most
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
    std::vector<Follower> _following;
    Handle<View> _lastingEffect;
    std::deque<std::pair<TemplateId, TextPopUpPayload>> _queue;
    bool _isShowingPopUps = false;
    Duration _lastPopUp = Seconds(-1); // when it came
    Color _outline{0, 0, 0, 0};
    float _flash = 0;
    LatestTween _moving, _sizing, _fading, _flashing, _dissolving;
};

} // namespace vettle
