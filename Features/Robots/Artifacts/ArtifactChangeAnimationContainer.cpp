#include "Features/Robots/Artifacts/ArtifactChangeAnimationContainer.h"

#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/Scene/NodeMotions.h"
#include "Services/Robots/ArtifactsResourceProvider.h"
#include "Services/StaticData/CommonStaticData.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/Abilities/PassiveAbilityConfigs.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/Controls/Translate.h"

namespace vettle {
namespace {

constexpr std::array kStatusKeys{"feature_artifact_set_bonus_deactivated", "feature_artifact_set_bonus_downgraded",
                                 "feature_artifact_set_bonus_activated", "feature_artifact_set_bonus_upgraded"};

LocalizationKey GetPowerKey(int difference) {
    if (difference == 0) return "common_counter_text_pwr_with_icon_txt";
    return difference > 0 ? "common_counter_text_pwr_with_icon_green_txt"
                          : "common_counter_text_pwr_with_icon_orange_txt";
}

} // namespace

void ArtifactChangeAnimationContainer::Hide() {
    if (!IsActiveSelf()) return;
    if (const AudioContainer* const sound = Services().audio.GetStaticData().First(_sound))
        Services().audio.StopSound(sound->name);
    SetActive(false);
}

Task<> ArtifactChangeAnimationContainer::CountAsync(int before, int after, int required) {
    _cells->Show(before, required, {required});
    co_await Delay(Seconds(0.9));
    _cells->Show(after, required, {required});
    _cells->scale = Vector3(1.3f, 1.3f, 1);
    _popping.Start(ScaleTo(*_cells, 1, Seconds(0.3)).With(Ease::OutBack));
}

void ArtifactChangeAnimationContainer::Play(int powerDifference, const std::optional<ArtifactSetBonusChange>& change) {
    Hide();
    _powerText->text = Translate(GetPowerKey(powerDifference), FormattedAmount(std::abs(powerDifference)));
    _setBonus->SetActive(change.has_value());
    if (change) {
        const auto& looks = *Services().resourceContainer.GetResourceProvider<ArtifactsResourceProvider>();
        const auto* const set = looks.GetSet(change->set->staticDataAddressableKey);
        const auto* const ability = looks.GetPassiveAbility(change->set->passiveAbility->staticDataAddressableKey);
        _setBonusIcon->sprite = ability ? ability->iconSprite.String() : "";
        _setNameText->text = set ? Translate(set->nameLocalizationKey) : "";
        _setBonusStatusText->text = Translate(kStatusKeys.at(static_cast<std::size_t>(change->Type())));
        const auto& requirements = change->set->abilityUnlockRequirements;
        const int level = std::max({change->levelBefore, change->levelAfter, 1});
        _setBonusStatusText->color =
            StaticData().colors->GetStatsDifferenceColor(change->levelAfter - change->levelBefore).ToColor();
        _counting = Running(
            CountAsync(change->countBefore, change->countAfter, requirements[level - 1]->requiredArtifactsCount));
    }
    SetActive(true);
    _animator->Play(change ? "Appear" : "AppearWithoutElements");
    GivePressFeedback(_sound);
}

} // namespace vettle
