#pragma once

#include "Platform/Engine/Core/Event.h"
#include "Platform/Engine/UI/Image.h"
#include "Platform/Engine/UI/Label.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/Owned.h"

namespace vettle {

struct LiveOpsEventScheduleInfo;

// How much time is left, by the model's clock. From a given moment on it looks different: the end is near.
class UiItemDurationComponent : public View {
public:
    void SetEndTime(std::optional<EpochTime> endingSoonStart, EpochTime end);               // past the end it says so
    void ShowUntil(std::optional<EpochTime> endingSoonStart, std::optional<EpochTime> end); // hidden without an end
    void ShowUntilEndOf(const Owned<LiveOpsEventScheduleInfo>& event);
    std::string GetTimerText() const { return _text->text; }

    Event<> finished; // once for each end, unless it had passed before it was set

protected:
    virtual void EndingSoonStarted(); // in every frame of that time

private:
    void OnCreated() override;
    void OnUpdate() override;
    void ShowTimeLeft();
    void SetColors(Color text, Color background);

    Part<Image> _background{this, "background", Optional};
    Part<Label> _text{this, "text"};
    Links<Label> _descriptionTexts{this, "descriptionTexts"}; // take the text's colour, like these pictures
    Links<Image> _inTextImages{this, "inTextImages"};
    Setting<Color> _endingTextColor{this, "endingTextColor", {0.94f, 0.39f, 0.38f, 1}};
    Setting<Color> _endingBackgroundColor{this, "endingBackgroundColor", {1, 1, 1, 1}};

    Color _usualTextColor, _usualBackgroundColor;
    std::optional<EpochTime> _endTime;
    std::optional<EpochTime> _endingSoonStartTime;
};

} // namespace vettle
