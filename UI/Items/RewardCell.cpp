#include "UI/Items/RewardCell.h"

#include "Platform/Engine/UI/Brush.h"
#include "Services/GameServices.h"
#include "Services/Player/MetaRewardService.h"
#include "Services/Session/BackendClient.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/Artifacts/ArtifactRewards.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/RewardKinds.h"

namespace vettle {
namespace {

struct Shown {
    std::string sprite;
    Rarity rarity{};
    std::string amount = {};
};

std::string Times(int count) { return "×" + FormattedAmount(count); }

// With the rarity of the module.
Shown LookOfModule(const ModuleTemplateId& id, const char* usualSprite, int count) {
    const ModuleSharedData* const module = Services().backend.Player().Config().modulesConfig.Find(id);
    return {usualSprite, module ? module->rarity : Rarity::Common, Times(count)};
}

Shown LookOf(const PlayerReward& reward) {
    if (const auto* const linked = dynamic_cast<const ICurrencyStaticDataLinkedReward*>(&reward)) {
        const CurrencyStaticData* const look = Services().metaRewards.GetStaticDataByMetaReward(*linked);
        return {look ? look->sprite.AsText().String() : "unknown", look ? look->rarity : Rarity(),
                FormattedAmount(linked->amount)};
    }
    if (const auto* const blueprint = dynamic_cast<const BlueprintReward*>(&reward))
        return LookOfModule(blueprint->templateId, "file-document-outline", blueprint->amount);
    if (const auto* const box = dynamic_cast<const SparePartBoxReward*>(&reward))
        return {"package-variant-closed", Rarity::Uncommon, Times(box->amount)};
    if (const auto* const module = dynamic_cast<const ModuleReward*>(&reward))
        return LookOfModule(module->moduleTemplateId, "robot-industrial", 1);
    if (const auto* const artifact = dynamic_cast<const ArtifactReward*>(&reward))
        return {"ring", artifact->rarityId, Times(artifact->count)};
    if (dynamic_cast<const ProfileFrameReward*>(&reward)) return {"shield-star", Rarity::Legendary};
    if (dynamic_cast<const IPermanentMetaReward*>(&reward)) return {"lock-open-variant", Rarity::Legendary};
    return {"gift", Rarity::Common};
}

} // namespace

void ItemTile::Draw(Brush& brush) {
    constexpr std::array kColors{"common", "uncommon", "rare", "epic", "legendary"};
    Look& look = brush.GetLook();
    const Box around = Rectangle();
    brush.DrawBox(around, look.GetBox("tile"), look.GetColor(kColors.at(static_cast<std::size_t>(rarity.Get()))));
    if (sprite->empty()) return;
    const Vector2 half = around.Size() * 0.31f;
    IconStyle icon = look.GetPicture(sprite);
    icon.color = look.GetColor("edge");
    brush.DrawIcon({around.Centre() - half, around.Centre() + half}, icon);
}

void RewardCell::Show(const PlayerReward& reward) {
    Shown shown = LookOf(reward);
    _picture->sprite = std::move(shown.sprite);
    _picture->rarity = shown.rarity;
    _amount->text = std::move(shown.amount);
}

List<Poly<PlayerReward>> GetResolvedRewardsToView(const List<Poly<PlayerRewardRoot>>& rewards, PlayerModel& player) {
    List<Poly<PlayerReward>> resolved = Empty;
    for (const Poly<PlayerRewardRoot>& reward : rewards)
        if (const auto* const standsForOthers = reward.As<IResolvableMetaReward>())
            resolved.AddRange(standsForOthers->ResolveRewardsToView(player));
        else
            resolved.Add(Poly<PlayerReward>(reward));
    return resolved;
}

} // namespace vettle
