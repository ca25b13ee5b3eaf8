#pragma once

#include "Platform/Engine/UI/Animator.h"
#include "Platform/Engine/UI/Label.h"
#include "Platform/Engine/UI/ParticleEffect.h"
#include "Platform/Engine/UI/Scenery.h"
#include "SharedCode/Rewards/PlayerReward.h"
#include "UI/Offers/ChestDrop.h"
#include "UI/Rewards/RaysView.h"

namespace vettle {

// A box in the colour of its reward's rarity. The lid flies off.
class LootBox : public View {
public:
    Watched<Color> color;
    Watched<float> openness; // from 0 to 1
    bool hasStar = false;    // only the best box

    void Draw(Brush& brush) override;
};

// The machine shakes, stamps and throws out a box for each reward: the common ones fast, the best one last. It takes
// all touches; a tap skips it, unless a lesson is active.
class GachaChestsOpeningScene : public View {
public:
    void ShowMachine(const std::string& scenery);  // shows an event's machine in its hall
    Task<> RunAsync(std::vector<Rarity> rarities); // ends with the animation, or when the player skips it
    bool CatchesTouches() const override { return true; }

private:
    void OnCreated() override;
    Task<> ShowThenEndAsync(std::vector<Rarity> rarities);
    Task<> ShowAsync(std::vector<Rarity> rarities);
    Task<> ThrowAsync(Rarity rarity, int place);
    void ShowLast(Rarity rarity);
    void Skip();

    Completion<> _ended;
    Part<Scenery> _hall{this, "hall"};
    Part<Scenery> _goldenHall{this, "goldenHall"};
    Part<RaysView> _rays{this, "rays"};
    Part<View> _machine{this, "machine"};
    Part<Scenery> _robot{this, "robot", Required, "machine"};
    Part<Scenery> _goldenRobot{this, "goldenRobot", Required, "machine"};
    PartList<LootBox> _boxes{this, "boxes", 10};
    Part<LootBox> _best{this, "best"};
    Part<ParticleEffect> _sparks{this, "sparks"};
    Part<Label> _rarityName{this, "rarityName"};
    Part<Label> _tapText{this, "tapText"};
    Setting<float> _introLength{this, "introLength", 0.7f}; // in seconds, like the next ones
    Setting<float> _delayBetweenAnimations{this, "delayBetweenAnimations", 0.2f};
    Setting<float> _delayForOneChestAnimation{this, "delayForOneChestAnimation", 3.0f};
    Setting<float> _delayForTenChestAnimation{this, "delayForTenChestAnimation", 1.0f};
    Setting<float> _delayFinishAnimation{this, "delayFinishAnimation", 1.0f};
};

// Shows the rewards of a drop, which the player already owns: first the opening, then each reward, then a list of all.
Task<> OpenChestsAsync(List<Poly<PlayerReward>> rewards, ChestDrop drop);

} // namespace vettle
