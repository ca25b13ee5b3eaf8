#pragma once

#include "Platform/Engine/Core/Event.h"
#include "Services/Session/ServicesBootstrapper.h"

namespace vettle {

class AbilitiesResourceProvider;
class AbilityContainer;
class BackendClient;
struct AbilityId;

// Makes the abilities of robots, and tells what a battle does with them.
class AbilityService : public Service, public IResourceUser {
public:
    explicit AbilityService(BackendClient& backend) : _backend(backend) {}

    // Ready to be used. Refuses an ability that is not configured.
    std::shared_ptr<AbilityContainer> GetAbilityContainerById(const AbilityId& id, int level) const;

    void UseSkill(const std::shared_ptr<AbilityContainer>& ability); // and it begins to rest
    void SelectSkill(const std::shared_ptr<AbilityContainer>& ability) { onSkillSelected.Raise(ability); }

    void Retain(IAssetResourceContainer& resourceContainer) override;
    void Release() override { _resources = nullptr; }

    Event<std::shared_ptr<AbilityContainer>> onSkillUsed;
    Event<std::shared_ptr<AbilityContainer>> onSkillSelected;

private:
    BackendClient& _backend;
    const AbilitiesResourceProvider* _resources = nullptr; // while it is retained
};

} // namespace vettle
