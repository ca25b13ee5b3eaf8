#pragma once

#include "Platform/Engine/Core/Tasks.h"
#include "UI/PopUps/PopupService.h"
#include "UI/Shortage/Shortage.h"

namespace vettle {

// One shortage with all that follow from it: who can't pay for a conversion is led on to what it costs. It is over when
// the last of its pop-ups has closed, also of those that wait behind others.
class ShortageEpisode : public std::enable_shared_from_this<ShortageEpisode> {
public:
    ShortageEpisode(std::string source, ShortageOptions options) : source(std::move(source)), options(options) {}

    Task<NotEnoughCurrencyFeedbackType> RunAsync(MetaResourcePrice price);
    void Ask(const MetaResourcePrice& price); // the first way out that there is

    Task<> AwaitOver() const { return _over.Result(); }
    void OnConverted() { _feedback = NotEnoughCurrencyFeedbackType::Success; }
    void Redirect(); // the player goes to where it is sold: no question is left
    void CloseAll();
    void ReportShown(const MetaResourceBase& missing) const; // to analytics

    const std::string source; // for analytics
    const ShortageOptions options;

private:
    struct WayOut {
        bool (*exists)(const MetaResourcePrice& price);
        void (ShortageEpisode::*ask)(const MetaResourcePrice& price);
    };
    static const std::array<WayOut, 3> kWaysOut;
    struct Question {
        std::function<bool()> isAnswered;
        std::function<void()> close;
    };
    struct OpenPopup;

    bool IsForMore() const; // nothing has to be paid
    Subject SubjectOf(const MetaResourcePrice& price) const;
    void CloseAllWith(Subject subject);
    void AskToConvert(const MetaResourcePrice& price);
    void AskToGoThere(const MetaResourcePrice& price);
    template <class Popup> Task<> AwaitAsync(PopupHandle<Popup> popup);

    NotEnoughCurrencyFeedbackType _feedback = NotEnoughCurrencyFeedbackType::Closed;
    std::vector<Question> _questions;
    int _openPopups = 0;
    Completion<> _over;
};

} // namespace vettle
