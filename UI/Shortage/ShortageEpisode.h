#pragma once

#include "Platform/Engine/Core/Tasks.h"
#include "UI/PopUps/PopupService.h"
#include "UI/Shortage/Shortage.h"

namespace vettle {

// One shortage and all its questions: if the player cannot pay for a conversion, the next question is about that price.
// The episode ends when its last pop-up has closed, including those that wait behind others.
class ShortageEpisode : public std::enable_shared_from_this<ShortageEpisode> {
public:
    ShortageEpisode(std::string source, ShortageOptions options) : source(std::move(source)), options(options) {}

    Task<NotEnoughCurrencyFeedbackType> RunAsync(MetaResourcePrice price);
    void Ask(const MetaResourcePrice& price); // offers the first available way to get what is missing

    Task<> AwaitEnd() const { return _end.Result(); }
    void OnConverted() { _feedback = NotEnoughCurrencyFeedbackType::Success; }
    void Redirect(); // the player goes to the place that sells the resource; closes all questions
    void CloseAll();
    void ReportShown(const MetaResourceBase& missing) const;

    const std::string source; // the place, for analytics
    const ShortageOptions options;

private:
    struct Solution {
        bool (*exists)(const MetaResourcePrice& price);
        void (ShortageEpisode::*ask)(const MetaResourcePrice& price);
    };
    static const std::array<Solution, 3> kSolutions;
    struct Question {
        std::function<bool()> isAnswered;
        std::function<void()> close;
    };
    struct OpenPopup;

    bool IsWithoutPrice() const; // the player only wants more and pays nothing now
    Subject SubjectOf(const MetaResourcePrice& price) const;
    void CloseAllWith(Subject subject);
    void AskToConvert(const MetaResourcePrice& price);
    void AskToRedirect(const MetaResourcePrice& price);
    template <class Popup> Task<> AwaitAsync(PopupHandle<Popup> popup);

    NotEnoughCurrencyFeedbackType _feedback = NotEnoughCurrencyFeedbackType::Closed;
    std::vector<Question> _questions;
    int _openPopups = 0;
    Completion<> _end;
};

} // namespace vettle
