#include "Services/Scene/SceneLoader.h"

#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Core/Loop.h"
#include "Platform/Engine/Scene/Node.h"
#include "Platform/Engine/Scene/Scenes.h"
#include "Platform/Engine/Scene/Stage.h"

#include <gtest/gtest.h>

namespace vettle {

TEST(SceneLoader, LoadsTheNextSceneAfterAFailure) {
    Loop loop;
    Stage stage(loop);
    Scenes scenes(stage.Root());
    scenes.Add("Map", [](Node&) { throw std::runtime_error("no map"); });
    scenes.Add("Workshop", [](Node&) {});
    SceneLoader loader(scenes);
    const Task<> broken = loader.LoadAsync(SceneName::Map);
    const Task<> sound = loader.LoadAsync(SceneName::Workshop);
    for (int frame = 0; frame < 20; ++frame) loop.Frame(Seconds(0.02));
    EXPECT_THROW(broken.Result(), std::runtime_error);
    EXPECT_TRUE(sound.IsDone());
    EXPECT_EQ(loader.CurrentScene(), SceneName::Workshop);
}

} // namespace vettle
