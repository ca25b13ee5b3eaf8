#include "App/GameHost.h"
#include "Features/Narrative/UINarrative.h"
#include "Features/Tutorial/TextPanel.h"
#include "Platform/Engine/UI/VideoPlayer.h"
#include "Services/Player/INarrativeService.h"
#include "Services/Scene/MobileInput.h"
#include "Services/Session/BackendClient.h"
#include "Services/Sound/AudioService.h"
#include "Services/StaticData/MapData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Tutorial/MainTutorialPhase.h"
#include "SharedCode/Tutorial/TutorialActions.h"
#include "Tests/App/GrownPlayer.h"
#include "UI/Windows/UICoreProvider.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

struct StoryTest : testing::Test {
    StoryTest() : game({.files = GrownPlayer()}) {
        game.Run(2s);
        Services().narrative.onComplete.Add([this](NarrativeType type) { ended.push_back(type); });
    }
    void Show(const char* file) { game.SavePicture(std::string("build/Pictures/Story/") + file + ".png"); }
    float GameSeconds() const { return game.engine.loop.clocks.Time(); }

    GameHost game;
    std::vector<NarrativeType> ended;
};

TEST_F(StoryTest, IntroPlaysToItsEndAndAcceptsOnlySkip) {
    Services().narrative.PlayVideo();
    game.Run(1s);
    EXPECT_FALSE(Services().input.GetInputState());
    for (int picture = 0; picture < 12; ++picture) {
        Show(("intro-" + std::to_string(10 + picture)).c_str());
        game.Run(3.2s);
    }
    game.RunUntil([&] { return !ended.empty(); }, 10s);
    game.Run(2s);
    EXPECT_TRUE(Services().input.GetInputState());
    EXPECT_FALSE(game.Shows<UINarrative>());

    Services().narrative.PlayVideo();
    game.Run(2s);
    game.Tap("UINarrative/skipButton");
    EXPECT_EQ(ended.size(), 2u);
    EXPECT_TRUE(Services().input.GetInputState());
}

TEST_F(StoryTest, FilmCanPlayInsteadOfADialogue) {
    Services().audio.StopMusic({}); // as after a battle
    for (const auto& [name, halfSeconds] :
         {std::pair{"Magnet", 30}, std::pair{"FoundHand", 8}, std::pair{"FoundTorso", 8}}) {
        NarrativeStaticData film;
        film.narrativeType = NarrativeType::Video;
        film.clip = std::string("Videos/") + name;
        const Task<> dialogue = Services().narrative.PlayDialogueAsync(film);
        for (int picture = 0; picture < halfSeconds; ++picture) {
            game.Run(0.5s);
            Show((name + std::to_string(10 + picture)).c_str());
        }
        EXPECT_FALSE(dialogue.IsDone());
        game.Run(2s);
        EXPECT_TRUE(dialogue.IsDone());
        EXPECT_EQ(game.engine.loop.clocks.timeScale, 1);
        EXPECT_TRUE(Services().input.GetInputState());
        EXPECT_FALSE(Services().audio.GetMusicSource()->IsPlaying());
    }
}

TEST_F(StoryTest, DialoguePausesTheGame) {
    Services().input.UpdateInputState(false); // as in the middle of a lesson
    const Task<> dialogue = Services().narrative.ShowPostBattleDialogueAsync(
        MapSectorType::Junkyard, LevelDifficulty::Easy, 1, MapDialogueType::PostBattleWin);
    game.RunUntil([&] { return game.Shows<UINarrative>(); }, 3s);
    game.Run(1.5s);
    Show("dialogue-1");
    EXPECT_FALSE(game.engine.stage.FindActive("UINarrative/dialogue/mine"))
        << "the scene behind the dialogue already shows this robot";
    const float before = GameSeconds();
    game.Run(5s);
    EXPECT_EQ(GameSeconds(), before);
    game.Tap("UINarrative/nextButton");
    game.Run(1s);
    Show("dialogue-2");
    game.Tap("UINarrative/dialogue"); // anywhere
    game.Run(2s);
    EXPECT_TRUE(dialogue.IsDone());
    EXPECT_GT(GameSeconds(), before);

    // No dialogue is shown twice.
    Services().narrative.ShowPostBattleDialogueAsync(MapSectorType::Junkyard, LevelDifficulty::Easy, 1,
                                                     MapDialogueType::PostBattleWin);
    game.Run(2s);
    EXPECT_FALSE(game.Shows<UINarrative>());
}

TEST_F(StoryTest, DoubleTapSkipsOnlyOneLine) {
    Services().narrative.ShowPostBattleDialogueAsync(MapSectorType::Junkyard, LevelDifficulty::Easy, 1,
                                                     MapDialogueType::PostBattleWin);
    game.RunUntil([&] { return game.Shows<UINarrative>(); }, 3s);
    game.Run(1.5s);
    const std::string first = game.Text("UINarrative/dialogueText");
    game.Tap("UINarrative/nextButton");
    const std::string second = game.Text("UINarrative/dialogueText");
    EXPECT_NE(second, first);
    game.Tap("UINarrative/nextButton");
    EXPECT_EQ(game.Text("UINarrative/dialogueText"), second);
    EXPECT_TRUE(ended.empty());
    game.Run(1s);
    game.engine.input.PressKey(Key::Back); // also shows the next line
    game.Run(100ms);
    EXPECT_EQ(ended.size(), 1u);
}

TEST_F(StoryTest, EmptyDialogueEndsAtOnce) {
    NarrativeStaticData silence;
    silence.narrativeType = NarrativeType::Dialogue;
    const Task<> dialogue = Services().narrative.PlayDialogueAsync(silence);
    game.Run(2s);
    EXPECT_TRUE(dialogue.IsDone());
    EXPECT_EQ(game.engine.loop.clocks.timeScale, 1);
    EXPECT_FALSE(game.Shows<UINarrative>());
}

// A new player who is about to start this lesson.
MemoryFiles PlayerBefore(MainTutorialPhase lesson) {
    GameHost game;
    game.Tap("PrivacyPolicyPopup/acceptButton");
    game.RunUntil([&] { return game.backend.PlayerUnchecked() != nullptr; }, 5s);
    for (const MainTutorialPhase phase : ValuesOf<MainTutorialPhase>())
        if (phase != MainTutorialPhase::None && phase < lesson)
            (void)game.backend.ExecuteAction(AddCompletedTutorialAction(ToName(phase)));
    game.Run(500ms); // until the consent is saved
    return FilesOf(game);
}

bool IsPlaying(const GameHost& game, std::string_view film) {
    const VideoPlayer* const player = game.Find<VideoPlayer>();
    return player && player->Clip() && player->Clip()->film->timeline == film;
}

TEST(LessonFilms, RestartWithTheGameUntilTheyWereSeen) {
    struct Case {
        MainTutorialPhase lesson;
        const char* film;
    };
    for (const Case& c :
         {Case{MainTutorialPhase::Tutorial_Phase_2, "Magnet"}, Case{MainTutorialPhase::Tutorial_Phase_3, "FoundHand"},
          Case{MainTutorialPhase::Tutorial_Phase_5, "FoundTorso"}}) {
        SCOPED_TRACE(c.film);
        MemoryFiles files = PlayerBefore(c.lesson);
        for (const bool isSeenToItsEnd : {false, false, true}) {
            GameHost game{{.files = files}};
            game.RunUntil([&] { return IsPlaying(game, c.film); }, 10s);
            const Duration length = game.Find<VideoPlayer>()->Clip()->length;
            game.Run(isSeenToItsEnd ? length + 100ms : length - 500ms);
            files = FilesOfKilled(game);
        }
        GameHost game{{.files = files}};
        game.RunUntil([&] { return game.Shows<TutorialTextPanelUI>() || IsPlaying(game, c.film); }, 10s);
        EXPECT_TRUE(game.Shows<TutorialTextPanelUI>()) << "the lesson must continue";
        EXPECT_FALSE(IsPlaying(game, c.film));
    }
}

TEST(SpeechTest, ContinuesAfterATapAnywhere) {
    GameHost game;
    game.Run(3s);
    game.Tap("PrivacyPolicyPopup/acceptButton");
    game.Run(2s);
    game.Tap("UINarrative/skipButton");
    game.Run(6s);
    const std::string first = game.Text("textHolder/text");
    game.TapAt({960, 140}); // an ability that can't be selected yet
    game.Run(2s);
    const std::string second = game.Text("textHolder/text");
    EXPECT_NE(second, first);
    game.Tap("textHolder");
    game.Run(2s);
    EXPECT_NE(game.Text("textHolder/text"), second);
}

} // namespace
} // namespace vettle
