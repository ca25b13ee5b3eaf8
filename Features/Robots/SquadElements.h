// The squad's element bonus: each pair of modules with the same element makes the whole squad stronger.
#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Label.h"
#include "Services/Robots/RobotContainer.h"
#include "UI/Robots/ItemMarks.h"
#include "UI/Robots/UIItemElementTypeColor.h"
#include "UI/Tooltips/GameTooltips.h"

namespace vettle {

// The number of modules with an element, and the pairs that they form.
class SquadElementItem : public View {
public:
    void Initialize(ElementType element, int modules, bool isAnimated);

private:
    Part<UIItemElementTypeSprite> _elementIcon{this, "elementIcon"};
    PartList<UIItemElementTypeColor> _itemsUI{this, "itemsUI", 10};          // one for each module
    PartList<UIItemElementTypeColor> _milestonesUI{this, "milestonesUI", 5}; // one below each complete pair
    Part<Label> _squadBonusChange{this, "squadBonusChange"};

    int _prevMilestones = 0;
    LatestTween _change;
};

class SquadElementsHandler : public View {
public:
    static constexpr std::array kElements{ElementType::Fire, ElementType::Water, ElementType::Earth};

    void InitializeFromRobotContainers(const RobotContainers& robots, bool isAnimated); // ignores null robots

private:
    PartList<SquadElementItem> _elementItems{this, "elementItems", std::size(kElements)};
};

// Explains the bonus and shows the squad's current one.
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

int CountModules(const RobotContainers& robots, ElementType element); // including skeletons

} // namespace vettle
