#include "Features/Start/BackendPresentationPopups.h"

#include "Features/Start/PresentationPopups.h"
#include "Platform/Device/Device.h"
#include "Platform/Engine/Core/Log.h"
#include "Services/Device/Addresses.h"
#include "Services/Scene/GameStateMachine.h"
#include "UI/Controls/Translate.h"

namespace vettle {
namespace {

enum class Choice { ResumingSession, RetryConnection, AccountBusy, NewVersion, Banned, Restart };

constexpr ModalMessageTexts kResumingSession{.header = "common_error_pop_up_title_resuming_a_session",
                                             .description = "common_error_pop_up_desc_please_wait",
                                             .hasSpinner = true};
constexpr ModalMessageTexts kNewVersion{.header = "common_error_pop_up_title_new_version_available",
                                        .description = "common_error_pop_up_desc_please_update",
                                        .button = "common_btn_update_now"};
constexpr ModalMessageTexts kBanned{.header = "common_error_pop_up_title_oops",
                                    .description = "common_error_pop_up_desc_banned",
                                    .button = "feature_settings_btn_text_support"};

Choice ChoosePopup(const ConnectionLost& event) {
    if (event.isAutoReconnectRecommended) return Choice::ResumingSession;
    if (event.technicalError == TechnicalError::GameConfigUpdateRequired) return Choice::Restart;
    if (event.technicalError == TechnicalError::AnotherConnectionForThePlayer) return Choice::AccountBusy;
    switch (event.reason) {
    case ConnectionLostReason::ClientVersionTooOld: return Choice::NewVersion;
    case ConnectionLostReason::PlayerIsBanned: return Choice::Banned;
    case ConnectionLostReason::InternalError: return Choice::Restart;
    default: return Choice::RetryConnection;
    }
}

// The server's texts are English. Only this one asks the player to do something.
std::string GetReason(const ConnectionLost& event) {
    return event.text == kCantSave ? Translate("common_error_pop_up_desc_cant_save") : event.text;
}

void OpenStorePage() { Services().device.system.OpenAddress(Addresses::Read().store.String()); }

} // namespace

int BackendPresentationPopups::CalculateBackoff(int retryAttempt) {
    constexpr std::array kSeconds{5, 15, 30, 60, 300};
    if (retryAttempt < 1) throw std::invalid_argument("Retry attempt must be at least 1");
    return kSeconds[std::min<std::size_t>(retryAttempt, kSeconds.size()) - 1];
}

void BackendPresentationPopups::OpenErrorPopup(const ConnectionLost& event) {
    const Choice choice = ChoosePopup(event);
    LogWarning(Format("There is no session: {0}, {1}", event.reason, event.text));
    switch (choice) {
    case Choice::ResumingSession:
        if (_resumingSessionPopup) return;
        Close();
        _resumingSessionPopup = OpenModalMessage(kResumingSession.Translated());
        return;
    case Choice::RetryConnection: _flow.Start([&] { return RetryConnectionAsync(GetReason(event)); }); return;
    case Choice::AccountBusy: _flow.Start([&] { return AskToPlayHereAsync(); }); return;
    default: break;
    }

    // These pop-ups stay until the player leaves the game, so nothing may cover them.
    Close();
    const auto failure = std::make_exception_ptr(std::runtime_error(event.text));
    if (choice == Choice::Restart) return OpenRestartPopup(failure);
    Services().states.failure = failure;
    if (choice == Choice::Banned) {
        ModalMessageModel banned = kBanned.Translated();
        banned.headerText = "<color=#FF7B51>" + banned.headerText + "</color>";
        ShowSupportPopupAsync(banned);
        return;
    }
    auto& popup = Services().presentables.InstantiateView<ModalMessageView>(kNewVersion.Translated());
    popup.onApproveButtonClicked.Add(&OpenStorePage);
    popup.ShowAsync();
}

void BackendPresentationPopups::Close() {
    _flow.End();
    _connectionLostPopup = {};
    _resumingSessionPopup = {};
}

Task<> BackendPresentationPopups::RetryConnectionAsync(std::string reason) {
    co_await WaitForConnectionLostPopupAsync(
        {.title = Translate("common_error_pop_up_text_session_lost"),
         .description = reason + "\n" + Translate("common_error_pop_up_text_retry_after"),
         .timerSeconds = CalculateBackoff(_usedAttempts)});
    ++_usedAttempts;
    _reconnect();
}

Task<> BackendPresentationPopups::AskToPlayHereAsync() {
    co_await WaitForConnectionLostPopupAsync(
        {.title = Translate("feature_social_login_conflicting_accounts_tech_popup_title_1"),
         .description = Translate("feature_social_login_conflicting_accounts_tech_popup_description_2"),
         .buttonText = Translate("common_txt_play_here")});
    _reconnect();
}

// The pop-up stays open, with a spinner, until there is a session or another message.
Task<> BackendPresentationPopups::WaitForConnectionLostPopupAsync(ConnectionLostPopupModel model) {
    _resumingSessionPopup = {};
    if (_connectionLostPopup) {
        _connectionLostPopup->Configure(std::move(model));
    } else {
        auto& popup = Services().presentables.InstantiateView<ConnectionLostPopup>(std::move(model));
        _connectionLostPopup = OwnedView(popup);
        popup.ShowAsync();
    }
    co_await _connectionLostPopup->WaitUntilCompletedAsync();
}

} // namespace vettle
