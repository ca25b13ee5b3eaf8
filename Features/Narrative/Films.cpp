#include "Features/Narrative/Films.h"

#include "Platform/Engine/Core/Catalogue.h"
#include "Platform/Engine/UI/RobotFigure.h"
#include "Platform/Engine/UI/Screen.h"
#include "Platform/Engine/UI/VideoPlayer.h"
#include "Services/StaticData/CommonStaticData.h"
#include "Services/StaticData/SkinData.h"

// Content/Layouts names the parts of a film, and a timeline in Content/Animations/Story.json moves them. The keys are
// sounds.
namespace vettle {
namespace {

// How the robots came to the junkyard, and who opened its gate. Six pictures.
class IntroFilm : public View {};

// What becomes of the three giants of the first battle. The modules that lie about in the yard later are theirs.
class MagnetFilm : public View {
private:
    struct Giant {
        const char* element;
        const char* skin;
    };
    static constexpr std::array kGiants{Giant{"earth", "quarry"}, Giant{"fire", "volcano"}, Giant{"water", "tide"}};
    static constexpr std::array kModules{RobotModule::Torso, RobotModule::Head, RobotModule::Legs,
                                         RobotModule::LeftHand, RobotModule::RightHand};

    void OnCreated() override {
        for (std::size_t giant = 0; giant < kGiants.size(); ++giant) {
            _giants[giant].SetElement(kGiants[giant].element);
            for (std::size_t module = 0; module < kModules.size(); ++module) {
                RobotFigure& piece = _pieces[giant * kModules.size() + module];
                piece.SetElement(kGiants[giant].element);
                piece.SetBuild(FigureBuild::OfOne(kModules[module]));
                piece.breathes = false;
                for (RobotFigure* const figure : {&_giants[giant], &piece})
                    StaticData().skins->Equip(*figure, kModules[module], kGiants[giant].skin);
            }
        }
    }

    PartList<RobotFigure> _giants{this, "giants", kGiants.size()};
    PartList<RobotFigure> _pieces{this, "pieces", kGiants.size() * kModules.size()};
};

// What lies in the yard in the morning, still warm.
class FindFilm : public View {
private:
    void OnCreated() override {
        Show(*_hand, RobotModule::RightHand, "fire", "ember");
        Show(*_torso, RobotModule::Torso, "earth", "moss");
    }
    static void Show(RobotFigure& figure, RobotModule module, const char* element, const char* skin) {
        figure.SetElement(element);
        figure.SetBuild(FigureBuild::OfOne(module));
        StaticData().skins->Equip(figure, module, skin);
    }

    Part<RobotFigure> _hand{this, "hand"};
    Part<RobotFigure> _torso{this, "torso"};
};

} // namespace

void AddFilms(Catalogue& catalogue) {
    catalogue.Add("Videos/Intro", typeid(VideoClip), [] {
        return std::make_shared<VideoClip>("Vettle", Seconds(39.5), Screen::referenceSize,
                                           DrawnFilm{NodeKind::Of<IntroFilm>(),
                                                     "Intro",
                                                     {{Seconds(0.1), "IntroTheme"},
                                                      {Seconds(8.3), "IntroThud"},
                                                      {Seconds(21.5), "IntroLamp"},
                                                      {Seconds(33.7), "IntroGate"}}});
    });
    catalogue.Add("Videos/Magnet", typeid(VideoClip), [] {
        return std::make_shared<VideoClip>("Vettle", Seconds(10.5), Screen::referenceSize,
                                           DrawnFilm{NodeKind::Of<MagnetFilm>(),
                                                     "Magnet",
                                                     {{Seconds(0.3), "MagnetWinch"},
                                                      {Seconds(1.6), "MagnetHum"},
                                                      {Seconds(2.9), "MagnetClang"},
                                                      {Seconds(3.2), "MagnetClang"},
                                                      {Seconds(3.5), "MagnetClang"},
                                                      {Seconds(5.1), "MagnetDrop"}}});
    });
    for (const char* find : {"FoundHand", "FoundTorso"})
        catalogue.Add(std::string("Videos/") + find, typeid(VideoClip), [find] {
            return std::make_shared<VideoClip>("Vettle", Seconds(4.6), Screen::referenceSize,
                                               DrawnFilm{NodeKind::Of<FindFilm>(), find, {{Seconds(0.5), "FindGlow"}}});
        });
}

} // namespace vettle
