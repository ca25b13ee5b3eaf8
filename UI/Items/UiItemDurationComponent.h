#pragma once

#include "Platform/Engine/Core/Event.h"
#include "Platform/Engine/UI/Image.h"
#include "Platform/Engine/UI/Label.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/Owned.h"

namespace vettle {

struct LiveOpsEventScheduleInfo;

// Shows the time left, by the model's clock. Its colours change when the end is near.
class UiItemDurationComponent : public View {
public:
    void SetEndTime(std::optional<EpochTime> endingSoonStart, EpochTime end);               // shows 0 after the end
    void ShowUntil(std::optional<EpochTime> endingSoonStart, std::optional<EpochTime> end); // hidden if `end` is null
    void ShowUntilEndOf(const Owned<LiveOpsEventScheduleInfo>& event);
    std::string GetTimerText() const { return _text->text; }

    Event<> finished; // raised once for each end; not raised if the end had passed when it was set

protected:
    virtual void EndingSoonStarted(); // called in every frame while the end is near

private:
    void OnCreated() override;
    void OnUpdate() override;
    void ShowTimeLeft();
    void SetColors(Color text, Color background);

    Part<Image> _background{this, "background", Optional};
    Part<Label> _text{this, "text"};
    Links<Label> _descriptionTexts{this, "descriptionTexts"}; // these texts and pictures take the colour of `_text`
    Links<Image> _inTextImages{this, "inTextImages"};
    Setting<Color> _endingTextColor{this, "endingTextColor", {0.94f, 0.39f, 0.38f, 1}};
    Setting<Color> _endingBackgroundColor{this, "endingBackgroundColor", {1, 1, 1, 1}};

    Color _usualTextColor, _usualBackgroundColor;
    std::optional<EpochTime> _endTime;
    std::optional<EpochTime> _endingSoonStartTime;
};

} // namespace vettle
