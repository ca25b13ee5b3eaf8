#pragma once

#include "Features/Hub/HubCard.h"
#include "SharedCode/DayByDay/DayByDayEventModel.h"

namespace vettle {

bool IsChapterNotVisited(const DayByDayEventModel& event, int chapter);
bool IsAnyChapterNotVisited(const DayByDayEventModel& event);
float GetChapterProgress(const DayByDayEventModel& event, int chapter); // from 0 to 1; 0 for a locked chapter

// One day of the event, with its progress or the time when it opens.
class DayByDayChapterView : public View {
public:
    void Show(const DayByDayEventModel& event, int chapter, bool isSelected, bool hasGift);

    Event<> onSelected; // only for open chapters; a tap on a locked one explains when it opens

private:
    void OnCreated() override;
    void ShowPlate(bool isOpen, bool isSelected);

    Setting<Vector2> _plateSize{this, "plateSize", {276, 78}};
    Setting<Vector2> _selectedSize{this, "selectedSize", {316, 88}};
    Setting<float> _nameRise{this, "nameRise", 11}; // raises the name above the progress bar or the timer
    Part<Button> _button{this, "button"};
    Part<Label> _numberText{this, "numberText", Required, "button"};
    Part<Label> _nameText{this, "nameText", Required, "button"};
    Part<View> _progress{this, "progress", Required, "button"};
    Part<Image> _progressFill{this, "progressFill", Required, "progress"};
    Part<Image> _done{this, "done", Required, "button"};
    Part<Image> _locked{this, "locked", Required, "button"};
    Part<UiItemDurationComponent> _timer{this, "timer", Required, "button"};
    Part<HubBadge> _badge{this, "badge"};

    std::string _name;
    int _chapter = 0;
    bool _isOpen = false;
};

} // namespace vettle
