#include "UI/PopUps/Asker.h"

#include "Services/GameServices.h"
#include "Services/Robots/RobotAssembly.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/League/FullSquadData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "UI/Robots/RobotPortrait.h"

namespace vettle {

constexpr const char* kSkeletonOfAsker = "skeleton_dd_rare";
constexpr std::array kModulesOfAsker{"torso_ember", "head_ember", "left_hand_ember", "right_hand_ember"};

void DressAsker(const Node& popup) {
    const Node* const place = popup.FindNode("asker");
    const PlayerModel* const player = Services().backend.PlayerUnchecked();
    if (!place || !player) return;
    PlayerFullSquadRobotData data;
    data.skeletonModule = PlayerFullSquadModuleData{kSkeletonOfAsker};
    for (const char* const module : kModulesOfAsker) data.modules.Add(PlayerFullSquadModuleData{module});
    const auto robot = CreateRobotContainer(data, Services().modules, player->Config());
    if (!robot) return;
    auto& figure = *place->Find<RobotFigure>();
    Dress(figure, *robot);
    figure.SetElement("fire"); // as its hands
    figure.SetFace("");
}

} // namespace vettle
