#include "Features/Tutorial/TutorialNodes.h"

namespace vettle {

const NodeClasses& AllNodeClasses() {
    static const NodeClasses all = [] {
        NodeClasses joined;
        for (const auto family : {FlowNodes, ClickNodes, MapClickNodes, HighlightNodes, TextNodes, EventNodes,
                                  BattleNodes, LookNodes, WindowNodes, RobotNodes, RewardNodes})
            std::ranges::move(family(), std::back_inserter(joined));
        return joined;
    }();
    return all;
}

const NodeClass* FindNodeClass(std::string_view name) {
    const auto found = std::ranges::find(AllNodeClasses(), name, &NodeClass::name);
    return found == AllNodeClasses().end() ? nullptr : &*found;
}

} // namespace vettle
