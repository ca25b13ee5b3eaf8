// Nodes that change a node's visibility, sorting, collider, animation or material.
#include "Features/Tutorial/TargetWaiter.h"
#include "Features/Tutorial/TutorialNodes.h"
#include "Platform/Engine/Scene/Collider.h"
#include "Platform/Engine/Scene/Sorting.h"
#include "Platform/Engine/UI/Animator.h"
#include "Services/StaticData/SharedMaterials.h"
#include "UI/Windows/Patience.h"

namespace vettle {

constexpr float kMaxTargetWait = 3;
constexpr int kVisibleOrder = 9999;
constexpr int kHiddenOrder = -1;

VETTLE_ENUM(ElementVisibility, None = 0, Show, Hide);

struct ElementVisibilityNode {
    Text objectToFindName;
    ElementVisibility currentElementVisibility{};
    bool isDisableObject = false; // deactivate the node instead of making it transparent
    bool isCanvasObject = false;  // false: hide it by its sorting order

    static void Describe(Record<ElementVisibilityNode>& record);
};
VETTLE_DESCRIBE(ElementVisibilityNode, objectToFindName, currentElementVisibility, isDisableObject, isCanvasObject);

// `FindTarget` finds only active nodes.
static Node* FindHidden(std::string_view name) {
    const std::vector<Node*> named = Stage::Current().Root().FindNodes(name);
    return named.empty() ? nullptr : named.front();
}

static void SetVisible(Node& object, const ElementVisibilityNode& change, bool isVisible) {
    if (change.isDisableObject)
        object.SetActive(isVisible);
    else if (change.isCanvasObject) {
        object.group.interactable = isVisible;
        object.group.alpha = isVisible ? 1.0f : 0.0f;
    } else
        SetSorting(object, isVisible ? SortingLayer::Unit : SortingLayer::Default,
                   isVisible ? kVisibleOrder : kHiddenOrder);
}

static Task<> Run(TutorialNode& node, ElementVisibilityNode change) {
    node.isCompleted = false;
    const int request = ++node.memory->lastVisibilityRequest; // a later request for the same node replaces this one
    node.memory->latestVisibilityRequests[change.objectToFindName.String()] = request;
    if (change.currentElementVisibility == ElementVisibility::None) co_return node.Complete();

    const bool isVisible = change.currentElementVisibility == ElementVisibility::Show;
    Handle<Node> object;
    if (isVisible && change.isDisableObject) {
        if (Node* const found = FindHidden(change.objectToFindName)) object = *found;
    } else {
        object = co_await WaitForTargetOrGiveUpAsync({}, change.objectToFindName.String(), kMaxTargetWait);
    }
    const auto latest = node.memory->latestVisibilityRequests.find(change.objectToFindName.View());
    if (latest != node.memory->latestVisibilityRequests.end() && latest->second == request) {
        node.memory->latestVisibilityRequests.erase(latest);
        if (object) SetVisible(*object, change, isVisible);
    }
    node.Complete();
}

struct SetSortingNode {
    Text textObjectName;
    bool isCanvas = true;

    static void Describe(Record<SetSortingNode>& record);
};
VETTLE_DESCRIBE(SetSortingNode, textObjectName, isCanvas);
static void Run(TutorialNode& node, const SetSortingNode& lift) {
    Node* const object = Stage::Current().FindActive(lift.textObjectName);
    if (!object) return node.Complete();
    if (lift.isCanvas) SetSorting(*object, SortingLayer::UI, kVisibleOrder);
}

struct RemoveSortingNode {
    Text textObjectName;
    bool isCanvas = true;

    static void Describe(Record<RemoveSortingNode>& record);
};
VETTLE_DESCRIBE(RemoveSortingNode, textObjectName, isCanvas);
static void Run(TutorialNode& node, const RemoveSortingNode& lower) {
    Node* const object = Stage::Current().FindActive(lower.textObjectName);
    if (!object) return node.Complete();
    if (lower.isCanvas && object->GetSorting()) object->Detach(*object->GetSorting());
}

struct BoxCollider2DStateNode {
    Text objectName;
    bool state = false;

    static void Describe(Record<BoxCollider2DStateNode>& record);
};
VETTLE_DESCRIBE(BoxCollider2DStateNode, objectName, state);
static Task<> Run(TutorialNode& node, BoxCollider2DStateNode change) {
    node.isCompleted = false;
    const Handle<Node> object = co_await WaitForTargetOrGiveUpAsync({}, change.objectName.String(), kMaxTargetWait);
    if (Collider* const collider = object ? object->Find<Collider>() : nullptr) collider->enabled = change.state;
    node.Complete();
}

struct ChangeColliderSizeNode {
    Text objectName;
    DataVector newSize, newOffset;

    static void Describe(Record<ChangeColliderSizeNode>& record);
};
VETTLE_DESCRIBE(ChangeColliderSizeNode, objectName, newSize, newOffset);
static void Run(TutorialNode& node, const ChangeColliderSizeNode& change) {
    const Node* const object = Stage::Current().FindActive(change.objectName);
    if (Collider* const collider = object ? object->Find<Collider>() : nullptr) {
        collider->size = change.newSize;
        collider->offset = change.newOffset;
    }
    node.Complete();
}

VETTLE_ENUM(AnimatorChange, Play = 0, Stop);

struct AnimationNode {
    AnimatorChange state{};
    Text objectNameWithAnimation, waitForStateName, playStateName;

    static void Describe(Record<AnimationNode>& record);
};
VETTLE_DESCRIBE(AnimationNode, state, objectNameWithAnimation, waitForStateName, playStateName);
static Task<> Run(TutorialNode& node, AnimationNode change) {
    node.isCompleted = false;
    const Handle<Node> object =
        co_await WaitForTargetOrGiveUpAsync({}, change.objectNameWithAnimation.String(), kMaxTargetWait);
    Animator* const found = object ? object->FindBelow<Animator>() : nullptr;
    if (!found) co_return node.Complete();
    const Handle<Animator> animator(*found);
    if (!change.waitForStateName.IsEmpty()) {
        Patience patience(Seconds(kMaxTargetWait));
        co_await Until([&] { return !animator || animator->IsIn(change.waitForStateName) || patience.IsOver(); });
    }
    if (animator) animator->enabled = change.state == AnimatorChange::Play;
    if (animator && animator->enabled && !change.playStateName.IsEmpty()) animator->Play(change.playStateName);
    node.Complete();
}

// The next three nodes change a shared material permanently, for everything drawn with it. They never complete.

static void CheckMaterial(const Text& name) {
    if (!IsSharedMaterial(name.View())) throw std::invalid_argument("there is no material " + name.String());
}

template <class Value>
static void ChangeMaterial(TutorialNode& node, const Text& material, const char* property, const Value& value) {
    node.isCompleted = false;
    GetSharedMaterial(material.String())->Set(property, value);
}

struct MapMaterialChange {
    Text material;
    float fadeValue = 0; // width of the bright outline, from 0 to 1

    static void Describe(Record<MapMaterialChange>& record);
};
VETTLE_DESCRIBE(MapMaterialChange, material, fadeValue);
static void Check(const MapMaterialChange& change) { CheckMaterial(change.material); }
static void Run(TutorialNode& node, const MapMaterialChange& change) {
    ChangeMaterial(node, change.material, "_InnerOutlineFade", change.fadeValue);
}

struct MaterialColorNode {
    Text material;
    ColorId colorValue;

    static void Describe(Record<MaterialColorNode>& record);
};
VETTLE_DESCRIBE(MaterialColorNode, material, colorValue);
static void Check(const MaterialColorNode& change) { CheckMaterial(change.material); }
static void Run(TutorialNode& node, const MaterialColorNode& change) {
    ChangeMaterial(node, change.material, "_Color", change.colorValue.ToColor());
}

struct UnitMarkerMaterialChange {
    Text material;
    float brightValue = 1;

    static void Describe(Record<UnitMarkerMaterialChange>& record);
};
VETTLE_DESCRIBE(UnitMarkerMaterialChange, material, brightValue);
static void Check(const UnitMarkerMaterialChange& change) { CheckMaterial(change.material); }
static void Run(TutorialNode& node, const UnitMarkerMaterialChange& change) {
    ChangeMaterial(node, change.material, "_AdjustColorBrightness", change.brightValue);
}

NodeClasses LookNodes() {
    return {NodeClass::Of<ElementVisibilityNode>(),   NodeClass::Of<SetSortingNode>(),
            NodeClass::Of<RemoveSortingNode>(),       NodeClass::Of<BoxCollider2DStateNode>(),
            NodeClass::Of<ChangeColliderSizeNode>(),  NodeClass::Of<AnimationNode>(),
            NodeClass::Of<MapMaterialChange>(),       NodeClass::Of<MaterialColorNode>(),
            NodeClass::Of<UnitMarkerMaterialChange>()};
}

} // namespace vettle
