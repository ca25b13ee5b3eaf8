#include "SharedCode/Robots/RobotSaveData.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Artifacts/ArtifactItem.h"
#include "SharedCode/Modules/ModuleConfigs.h"

namespace vettle {
namespace {

constexpr std::array kModuleSlots{// in the order of `AllModuleSlotTypes`
                                  &RobotSaveData::skeletonModuleId, &RobotSaveData::torsoModuleId,
                                  &RobotSaveData::headModuleId,     &RobotSaveData::legsModuleId,
                                  &RobotSaveData::leftHandModuleId, &RobotSaveData::rightHandModuleId};
constexpr std::array kArtifactSlots{&RobotSaveData::chipArtifact,    &RobotSaveData::pumpArtifact,
                                    &RobotSaveData::plateArtifact,   &RobotSaveData::batteryArtifact,
                                    &RobotSaveData::storageArtifact, &RobotSaveData::opticArtifact};

} // namespace

RobotSaveData::RobotSaveData(Text id, ModuleTemplateId skeletonId)
    : id(std::move(id)), skeletonModuleId(std::move(skeletonId)) {}

ModuleTemplateId* RobotSaveData::ModuleSlot(ModuleType type) {
    const auto found = std::ranges::find(AllModuleSlotTypes, type);
    return found == AllModuleSlotTypes.end() ? nullptr : &(this->*kModuleSlots.at(found - AllModuleSlotTypes.begin()));
}
Owned<ArtifactItem>* RobotSaveData::ArtifactSlot(ArtifactSlotType slot) {
    const auto index = static_cast<std::size_t>(slot);
    return index < kArtifactSlots.size() ? &(this->*kArtifactSlots[index]) : nullptr;
}
const Owned<ArtifactItem>* RobotSaveData::ArtifactSlot(ArtifactSlotType slot) const {
    return const_cast<RobotSaveData*>(this)->ArtifactSlot(slot);
}

const ModuleTemplateId* RobotSaveData::TryGetAttachedModuleId(ModuleType type) const {
    const ModuleTemplateId* slot = const_cast<RobotSaveData*>(this)->ModuleSlot(type);
    return slot && !slot->IsNull() ? slot : nullptr;
}

bool RobotSaveData::IsModuleAttached(const ModuleTemplateId& templateId) const {
    return std::ranges::any_of(kModuleSlots, [&](auto slot) { return this->*slot == templateId; });
}

bool RobotSaveData::AttachModule(const ModuleSharedData& module) {
    ModuleTemplateId* slot = ModuleSlot(module.type);
    if (slot) *slot = module.templateId;
    return slot;
}

void RobotSaveData::DetachModule(const ModuleTemplateId& templateId) {
    for (const auto slot : kModuleSlots | std::views::drop(1)) {
        if (this->*slot != templateId) continue;
        this->*slot = {};
        return;
    }
}

const ArtifactItem* RobotSaveData::TryGetEquippedArtifact(ArtifactSlotType slot) const {
    const auto* held = ArtifactSlot(slot);
    return held && *held ? &**held : nullptr;
}

void RobotSaveData::SetEquippedArtifact(ArtifactSlotType slot, Owned<ArtifactItem> artifact) {
    if (auto* held = ArtifactSlot(slot)) *held = std::move(artifact);
}

Owned<ArtifactItem> RobotSaveData::TryRemoveEquippedArtifact(ArtifactSlotType slot) {
    auto* held = ArtifactSlot(slot);
    return held ? std::exchange(*held, nullptr) : nullptr;
}

std::vector<const ArtifactItem*> RobotSaveData::EquippedArtifacts() const {
    std::vector<const ArtifactItem*> equipped;
    for (const ArtifactSlotType slot : AllArtifactSlotTypes)
        if (const ArtifactItem* artifact = TryGetEquippedArtifact(slot)) equipped.push_back(artifact);
    return equipped;
}

int RobotSaveData::CountEquippedFromSet(const ArtifactSetId& setId) const {
    const auto isOfSet = [&](const ArtifactItem* artifact) { return artifact->SetId() == setId; };
    return static_cast<int>(std::ranges::count_if(EquippedArtifacts(), isOfSet));
}

RobotSaveData RobotSaveData::CreateCopyWithArtifacts(Text robotId, ModuleTemplateId skeletonId) const {
    RobotSaveData copy(std::move(robotId), std::move(skeletonId));
    for (const auto slot : kArtifactSlots) copy.*slot = this->*slot;
    return copy;
}

void RobotSaveData::Describe(Record<RobotSaveData>& record) {
    record.Member(1, "id", &RobotSaveData::id);
    record.Member(4, "modules", &RobotSaveData::modules);
    record.Member(5, "level", &RobotSaveData::level).Flags(Transient);
    record.Member(9, "skeletonSharedData", &RobotSaveData::skeletonSharedData);
    record.Member(10, "name", &RobotSaveData::name);
    record.Member(11, "SkeletonModuleId", &RobotSaveData::skeletonModuleId);
    record.Member(12, "TorsoModuleId", &RobotSaveData::torsoModuleId);
    record.Member(13, "HeadModuleId", &RobotSaveData::headModuleId);
    record.Member(14, "LegsModuleId", &RobotSaveData::legsModuleId);
    record.Member(15, "LeftHandModuleId", &RobotSaveData::leftHandModuleId);
    record.Member(16, "RightHandModuleId", &RobotSaveData::rightHandModuleId);
    record.Member(17, "ChipArtifact", &RobotSaveData::chipArtifact);
    record.Member(18, "PumpArtifact", &RobotSaveData::pumpArtifact);
    record.Member(19, "PlateArtifact", &RobotSaveData::plateArtifact);
    record.Member(20, "BatteryArtifact", &RobotSaveData::batteryArtifact);
    record.Member(21, "StorageArtifact", &RobotSaveData::storageArtifact);
    record.Member(22, "OpticArtifact", &RobotSaveData::opticArtifact);
}

} // namespace vettle
