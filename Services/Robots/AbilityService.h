#pragma once

#include "Platform/Engine/Core/Event.h"
#include "Services/Session/ServicesBootstrapper.h"

namespace vettle {

class AbilitiesResourceProvider;
class AbilityContainer;
class BackendClient;
struct AbilityId;

// Creates the abilities of robots, and reports which ones are selected and used in a battle.
class AbilityService : public Service, public IResourceUser {
public:
    explicit AbilityService(BackendClient& backend) : _backend(backend) {}

    // The new ability has no cooldown. Throws if the configuration does not contain it.
    std::shared_ptr<AbilityContainer> GetAbilityContainerById(const AbilityId& id, int level) const;

    void UseSkill(const std::shared_ptr<AbilityContainer>& ability); // starts the cooldown
    void SelectSkill(const std::shared_ptr<AbilityContainer>& ability) { onSkillSelected.Raise(ability); }

    void Retain(IAssetResourceContainer& resourceContainer) override;
    void Release() override { _resources = nullptr; }

    Event<std::shared_ptr<AbilityContainer>> onSkillUsed;
    Event<std::shared_ptr<AbilityContainer>> onSkillSelected;

private:
    BackendClient& _backend;
    const AbilitiesResourceProvider* _resources = nullptr; // null until `Retain`
};

} // namespace vettle
