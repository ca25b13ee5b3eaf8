#include "Features/Promotions/PromoPopupController.h"

#include "Features/Hub/WorkshopSteps.h"
#include "Services/GameServices.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/Offers/PromoSettings.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {
namespace {

struct PromoToShow {
    const PromoPopupKind* kind;
    std::string key; // such as "Offers:starter_pack"
    PromoPopupCandidate candidate;
};

std::string FatigueKey(const FatigueGroupInfo& group) { return "FatigueGroup:" + group.groupId.String(); }

std::optional<Task<>> TryShowPromotion() {
    if (!Services().tutorial.IsLastPhaseCompleted()) return {};
    return Services().promotions.TryShowNext(Services().backend.Player());
}

} // namespace

void RegisterPromotions(WorkshopSteps& steps) {
    steps.Register({.step = WorkshopStep::Promotion, .tryStart = TryShowPromotion});
}

std::optional<Task<>> PromoPopupController::TryShowNext(const PlayerModel& player) {
    const EpochTime now = player.Now();
    const std::uint64_t id = player.playerId.value;
    std::vector<PromoToShow> all;
    for (const auto& [type, kind] : popups)
        for (PromoPopupCandidate& candidate : kind.candidates(player))
            all.push_back({&kind, ToName(type) + std::string(":") + candidate.id, std::move(candidate)});
    std::ranges::stable_sort(all, {}, [](const PromoToShow& each) { return each.candidate.settings->priority; });

    for (const auto& [kind, key, candidate] : all) {
        const IPromoAutoShowSettings& settings = *candidate.settings;
        if (!settings.enabled || !IsWithinCappings(settings, id, key, now) || !IsWithinFatigueGroups(settings, player))
            continue;
        _shows.HitShown(id, key, now);
        for (const FatigueGroupInfo* group : settings.GetFatigueGroups(player.Config()))
            _shows.HitShown(id, FatigueKey(*group), now);
        return kind->showAsync(candidate.id, {.location = LocationId::Workshop, .isAutoShow = true});
    }
    return {};
}

bool PromoPopupController::IsWithinCappings(const IPromoAutoShowSettings& settings, std::uint64_t player,
                                            const std::string& key, EpochTime now) const {
    return std::ranges::none_of(settings.cappings, [&](const Owned<PromoCapping>& capping) {
        return capping && capping->count != 0 && WasShownSince(player, key, now - capping->period, capping->count);
    });
}

bool PromoPopupController::IsWithinFatigueGroups(const IPromoAutoShowSettings& settings,
                                                 const PlayerModel& player) const {
    return std::ranges::none_of(settings.GetFatigueGroups(player.Config()), [&](const FatigueGroupInfo* group) {
        return WasShownSince(player.playerId.value, FatigueKey(*group), player.Now() - group->cooldown, 1);
    });
}

bool PromoPopupController::WasShownSince(std::uint64_t player, const std::string& key, EpochTime bound,
                                         int count) const {
    return std::ranges::count_if(_shows.GetShows(player, key), [&](EpochTime time) { return time > bound; }) >= count;
}

} // namespace vettle
