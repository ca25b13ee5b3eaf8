// Nodes that open and close windows, report analytics, or ask for notification permission.
#include "Features/Tutorial/TutorialNodes.h"
#include "Features/Workshop/WorkshopHUD.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Services/Device/NotificationsService.h"
#include "Services/GameServices.h"
#include "Services/Scene/MobileInput.h"
#include "UI/PopUps/UISimplePopup.h"
#include "UI/Windows/IShopWindow.h"
#include "UI/Windows/UIService.h"

namespace vettle {

struct OpenWindowNode {
    static constexpr bool leavesInputOff = true;
    UIId windowId{};

    static void Describe(Record<OpenWindowNode>& record);
};
VETTLE_DESCRIBE(OpenWindowNode, windowId);
static void Run(TutorialNode& node, const OpenWindowNode& opened) {
    Services().input.UpdateInputState(false);
    node.isCompleted = Services().ui.IsOpenedWindow(opened.windowId);
    if (node.isCompleted) return;
    const std::weak_ptr<TutorialNode> self = node.weak_from_this();
    Services().ui.OpenWindow(opened.windowId, {.onOpen = [self] {
                                 if (const auto node = self.lock()) node->Complete();
                             }});
}

struct CloseWindowNode {
    static constexpr bool leavesInputOff = true;
    UIId windowId{};

    static void Describe(Record<CloseWindowNode>& record);
};
VETTLE_DESCRIBE(CloseWindowNode, windowId);
static void Run(TutorialNode& node, const CloseWindowNode& closed) {
    Services().input.UpdateInputState(false);
    node.isCompleted = !Services().ui.IsOpenedWindow(closed.windowId);
    if (node.isCompleted) return;
    const std::weak_ptr<TutorialNode> self = node.weak_from_this();
    Services().ui.CloseWindow(closed.windowId, [self] {
        if (const auto node = self.lock()) node->Complete();
    });
}

struct SetShopTabWindowNode {
    static constexpr bool leavesInputOff = true;
    Text shopSectionName;

    static void Describe(Record<SetShopTabWindowNode>& record);
};
VETTLE_DESCRIBE(SetShopTabWindowNode, shopSectionName);
static void Run(TutorialNode& node, const SetShopTabWindowNode& chosen) {
    Services().input.UpdateInputState(false);
    if (auto* const shop = dynamic_cast<IShopWindow*>(Services().ui.GetOpenedWindow(UIId::ShopWindow)))
        shop->SelectGroup(chosen.shopSectionName);
    node.Complete();
}

struct OpenPopUpNode {
    Text popUpId;

    static void Describe(Record<OpenPopUpNode>& record);
};
VETTLE_DESCRIBE(OpenPopUpNode, popUpId);
static void Run(TutorialNode& node, const OpenPopUpNode& opened) {
    if (Node* const found = Stage::Current().Root().FindNode(opened.popUpId)) {
        found->SetActive(true);
        if (auto* const popup = found->Find<UISimplePopup>()) popup->ShowPopup();
    }
    node.Complete();
}

VETTLE_DESCRIBE(AnalyticNode, eventName, appAnalyticsEventName);
static void Run(TutorialNode& node, const AnalyticNode&) { node.Complete(); }

struct RequestAuthorizationNode : NoParameters {};
static void Run(TutorialNode& node, const RequestAuthorizationNode&) {
    NotificationsService& notifications = Services().notifications;
    notifications.RequestAuthorization();
    notifications.CreateNotificationChannels();
    notifications.CancelAllNotifications();
    node.Complete();
}

NodeClasses WindowNodes() {
    return {NodeClass::Of<OpenWindowNode>(),
            NodeClass::Of<CloseWindowNode>(),
            NodeClass::Of<OpenPopUpNode>(),
            NodeClass::Of<AnalyticNode>(),
            NodeClass::Of<RequestAuthorizationNode>(),
            NodeClass::Of<SetShopTabWindowNode>()};
}

} // namespace vettle
