#include "UI/Shortage/Shortage.h"

#include "Services/Analytics/AnalyticsSenderService.h"
#include "Services/GameServices.h"
#include "Services/Offers/OfferService.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/Currencies/ResourceConversion.h"
#include "UI/Shortage/NotEnoughConversionPopupView.h"
#include "UI/Shortage/NotEnoughResourcesPopup.h"
#include "UI/Shortage/ShortageEpisode.h"

namespace vettle {
namespace {

int GetMissing(const MetaResourcePrice& price) {
    return price.amount - price.resource->GetOwned(Services().backend.Player());
}

bool HasOffer(const MetaResourcePrice& price) {
    return !Services().offers.GetResourceRelativeOffers(*price.resource, GetMissing(price), 3).empty();
}
bool HasConversion(const MetaResourcePrice& price) {
    return GetMissing(price) > 0 && ResolveConversion(price.resource, price.amount, Services().backend.Player());
}

} // namespace

const std::array<ShortageEpisode::Solution, 3> ShortageEpisode::kSolutions{
    Solution{HasOffer, &ShortageEpisode::AskToRedirect},
    Solution{HasConversion, &ShortageEpisode::AskToConvert},
    Solution{[](const MetaResourcePrice&) { return true; }, &ShortageEpisode::AskToRedirect},
};

Task<NotEnoughCurrencyFeedbackType> ShortageEpisode::RunAsync(MetaResourcePrice price) {
    const Subject shortage = SubjectOf(price);
    Ask(price);
    CloseAllWith(shortage);
    CloseAllWith(options.subject);
    co_await _end.Result();
    // `Success` may refer to a conversion for another resource of the episode.
    const bool isPaid = options.hideRequiredAmountView || price.IsEnough(Services().backend.Player());
    co_return _feedback == NotEnoughCurrencyFeedbackType::Success && !isPaid ? NotEnoughCurrencyFeedbackType::Closed
                                                                             : _feedback;
}

void ShortageEpisode::Ask(const MetaResourcePrice& price) {
    const auto solution =
        std::ranges::find_if(kSolutions, [&](const Solution& solution) { return solution.exists(price); });
    (this->*solution->ask)(price);
}

// True if the player only wants more of a resource and pays nothing now. This applies only to the first question:
// further questions are about the price of a conversion.
bool ShortageEpisode::IsWithoutPrice() const { return options.hideRequiredAmountView && _openPopups == 0; }

Subject ShortageEpisode::SubjectOf(const MetaResourcePrice& price) const {
    if (IsWithoutPrice()) return {};
    return {[price] { return GetMissing(price) > 0; }};
}

void ShortageEpisode::CloseAllWith(Subject subject) {
    const auto self = shared_from_this();
    const auto isAnswered = [self] {
        return std::ranges::all_of(self->_questions, [](const Question& question) { return question.isAnswered(); });
    };
    CloseWithAsync(std::move(subject), isAnswered, [self] { self->CloseAll(); });
}

// Opens behind the pop-ups that are already open. Further questions appear in front of it, and it comes back
// afterwards.
void ShortageEpisode::AskToConvert(const MetaResourcePrice& price) {
    const auto conversion = ResolveConversion(price.resource, price.amount, Services().backend.Player());
    AwaitAsync(Services()
                   .popups.EnqueueLast<NotEnoughConversionPopupView>({shared_from_this(), price, *conversion})
                   .About(SubjectOf(price)));
}

void ShortageEpisode::AskToRedirect(const MetaResourcePrice& price) {
    AwaitAsync(Services()
                   .popups.EnqueueFirst<NotEnoughResourcesPopup>({shared_from_this(), price, IsWithoutPrice()})
                   .About(SubjectOf(price)));
}

// Counts an open pop-up. The questions refer to the pop-ups, which refer to the episode. The last pop-up clears the
// questions to break this cycle, even if its task is cancelled.
struct ShortageEpisode::OpenPopup {
    explicit OpenPopup(ShortageEpisode& episode) : episode(episode) { ++episode._openPopups; }
    ~OpenPopup() {
        if (--episode._openPopups > 0) return;
        episode._questions.clear();
        // ends the waiting tasks if the scene has closed the pop-ups; otherwise the episode is already complete
        episode._end.Cancel();
    }
    ShortageEpisode& episode;
};

template <class Popup> Task<> ShortageEpisode::AwaitAsync(PopupHandle<Popup> popup) {
    const OpenPopup open(*this);
    _questions.push_back({[popup] { return popup.IsAnswered(); }, [popup] { popup.Close(); }});
    co_await popup.AwaitClosed(); // also returns if the pop-up could not be shown
    if (_openPopups == 1) _end.Complete();
}

void ShortageEpisode::ReportShown(const MetaResourceBase& missing) const {
    Services().analytics.HandleScreenShow("not_enough_" + missing.GetAnalyticsId(), source);
}

void ShortageEpisode::CloseAll() {
    for (const Question& question : std::exchange(_questions, {})) question.close();
}

void ShortageEpisode::Redirect() {
    _feedback = NotEnoughCurrencyFeedbackType::Redirect;
    CloseAll();
}

Task<NotEnoughCurrencyFeedbackType> AskForMissingAsync(MetaResourcePrice price, std::string source,
                                                       ShortageOptions options) {
    return std::make_shared<ShortageEpisode>(std::move(source), options)->RunAsync(std::move(price));
}

Task<NotEnoughCurrencyFeedbackType> AskForMissingAsync(CurrenciesType type, int amount, std::string source,
                                                       ShortageOptions options) {
    return AskForMissingAsync(MetaResourcePrice{CurrencyMetaResource(type), amount}, std::move(source), options);
}

} // namespace vettle
