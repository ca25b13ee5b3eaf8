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

void Wear(RobotFigure& figure, RobotModule module, const char* element, const char* skin) {
    figure.SetElement(element);
    StaticData().skins->Equip(figure, module, skin);
}

void ShowAlone(RobotFigure& figure, RobotModule module, const char* element, const char* skin) {
    figure.SetBuild(FigureBuild::OfOne(module));
    Wear(figure, module, element, skin);
}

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
            const auto& [element, skin] = kGiants[giant];
            for (std::size_t module = 0; module < kModules.size(); ++module) {
                RobotFigure& piece = _pieces[giant * kModules.size() + module];
                piece.breathes = false;
                ShowAlone(piece, kModules[module], element, skin);
                Wear(_giants[giant], kModules[module], element, skin);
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
        ShowAlone(*_hand, RobotModule::RightHand, "fire", "ember");
        ShowAlone(*_torso, RobotModule::Torso, "earth", "moss");
    }

    Part<RobotFigure> _hand{this, "hand"};
    Part<RobotFigure> _torso{this, "torso"};
};

} // namespace

void AddFilms(Catalogue& catalogue) {
    struct Film {
        std::string name; // of its timeline, too
        NodeKind view;
        double length; // seconds, as the times of its sounds
        std::vector<std::pair<double, const char*>> sounds;
    };
    const std::vector<Film> films{
        {"Intro",
         NodeKind::Of<IntroFilm>(),
         39.5,
         {{0.1, "IntroTheme"}, {8.3, "IntroThud"}, {21.5, "IntroLamp"}, {33.7, "IntroGate"}}},
        {"Magnet",
         NodeKind::Of<MagnetFilm>(),
         10.5,
         {{0.3, "MagnetWinch"},
          {1.6, "MagnetHum"},
          {2.9, "MagnetClang"},
          {3.2, "MagnetClang"},
          {3.5, "MagnetClang"},
          {5.1, "MagnetDrop"}}},
        {"FoundHand", NodeKind::Of<FindFilm>(), 4.6, {{0.5, "FindGlow"}}},
        {"FoundTorso", NodeKind::Of<FindFilm>(), 4.6, {{0.5, "FindGlow"}}},
    };
    for (const Film& film : films)
        catalogue.Add("Videos/" + film.name, typeid(VideoClip), [film] {
            DrawnFilm drawn{film.view, film.name};
            for (const auto& [at, sound] : film.sounds) drawn.keys.push_back({Seconds(at), sound});
            return std::make_shared<VideoClip>("Vettle", Seconds(film.length), Screen::referenceSize, drawn);
        });
}

} // namespace vettle
