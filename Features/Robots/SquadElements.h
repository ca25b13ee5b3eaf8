// What the elements of a squad's modules are worth: every two of one element strengthen everybody.
#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Label.h"
#include "Services/Robots/RobotContainer.h"
#include "UI/Robots/ItemMarks.h"
#include "UI/Robots/UIItemElementTypeColor.h"
#include "UI/Tooltips/GameTooltips.h"

namespace vettle {

// How many modules of an element there are, and how many pairs they make.
class SquadElementItem : public View {
public:
    void Initialize(ElementType element, int modules, bool isAnimated);

private:
    Part<UIItemElementTypeSprite> _elementIcon{this, "elementIcon"};
    PartList<UIItemElementTypeColor> _itemsUI{this, "itemsUI",
                                              10}; // a pip for each module; every second one ends a pair
    Part<Label> _squadBonusChange{this, "squadBonusChange"};

    int _prevMilestones = 0;
    LatestTween _change;
};

class SquadElementsHandler : public View {
public:
    static constexpr std::array kElements{ElementType::Fire, ElementType::Water, ElementType::Earth};

    void InitializeFromRobotContainers(const RobotContainers& robots, bool isAnimated); // a missing one is left out

private:
    PartList<SquadElementItem> _elementItems{this, "elementItems", std::size(kElements)};
};

// Explains it, and tells what the squad has.
class SquadDescriptionPopup : public View {
public:
    void Show(const RobotContainers& robots);
    bool CatchesTouches() const override { return true; }

private:
    void OnCreated() override;

    Part<Label> _title{this, "title"};
    Part<Label> _description{this, "description"};
    PartList<Label> _elementBonusesCaptions{this, "elementBonusesCaptions", 5};
    Part<SquadElementsHandler> _elementsHandler{this, "elementsHandler"};
    Part<Label> _bonus{this, "bonus"};
    Part<Button> _closeButton{this, "closeButton"};
};

int CountModules(const RobotContainers& robots, ElementType element); // with the skeletons

} // namespace vettle
