#include "Features/Narrative/Films.h"

#include "Platform/Engine/Core/Catalogue.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Platform/Engine/UI/NodeTemplate.h"
#include "Platform/Engine/UI/RobotFigure.h"
#include "Platform/Engine/UI/Screen.h"
#include "Platform/Engine/UI/VideoPlayer.h"
#include "Platform/Records/DescribeByName.h"
#include "Services/StaticData/CommonStaticData.h"
#include "Services/StaticData/SkinData.h"
#include "Services/StaticData/StaticDataFiles.h"

namespace vettle {

struct FilmSound {
    float at = 0; // seconds after the start
    Text sound;

    static void Describe(Record<FilmSound>& record);
};
VETTLE_DESCRIBE(FilmSound, at, sound);

struct FilmStaticData {
    float length = 0;
    List<FilmSound> sounds;

    static void Describe(Record<FilmStaticData>& record);
};
VETTLE_DESCRIBE(FilmStaticData, length, sounds);

namespace {

void EquipSkin(RobotFigure& figure, RobotModule module, const char* element, const char* skin) {
    figure.SetElement(element);
    StaticData().skins->Equip(figure, module, skin, Stage::Current().look.GetColor(std::string(element) + "Glow"));
}

void ShowSingleModule(RobotFigure& figure, RobotModule module, const char* element, const char* skin) {
    figure.SetBuild(FigureBuild::ForModule(module));
    EquipSkin(figure, module, element, skin);
}

// A film that needs no code.
class StoryFilm : public View {};

// The end of the three giants of the first battle. Their modules lie in the yard later.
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
                ShowSingleModule(piece, kModules[module], element, skin);
                EquipSkin(_giants[giant], kModules[module], element, skin);
            }
        }
    }

    PartList<RobotFigure> _giants{this, "giants", kGiants.size()};
    PartList<RobotFigure> _pieces{this, "pieces", kGiants.size() * kModules.size()};
};

// What the player finds the next morning: a hand in the yard, and later the machine.
class FindFilm : public View {
private:
    void OnCreated() override { ShowSingleModule(*_hand, RobotModule::RightHand, "fire", "ember"); }

    Part<RobotFigure> _hand{this, "hand"};
};

} // namespace

// Films with robots' modules need a class that dresses the figures.
static std::shared_ptr<const NodeTemplate> GetViewTemplate(const std::string& film) {
    if (film == "Magnet") return std::make_shared<NodeTemplate>(NodeKind::Of<MagnetFilm>());
    if (film == "FoundHand" || film == "FoundTorso") return std::make_shared<NodeTemplate>(NodeKind::Of<FindFilm>());
    return std::make_shared<NodeTemplate>(NodeKind::Of<StoryFilm>(), film + "Film");
}

void AddFilms(Catalogue& catalogue, StaticDataFiles& data) {
    const OrderedMap<Text, FilmStaticData>& films = data.All<FilmStaticData>();
    catalogue.AddRecord<OrderedMap<Text, FilmStaticData>>(TypeName<FilmStaticData>(), [films] { return films; });
    for (const auto& [key, film] : films) {
        const std::string name = key.String();
        if (film.length <= 0) LogError("Content/Data/FilmStaticData.json: the film " + name + " has no length");
        AddTemplate<StoryFilm>(catalogue, name + "Film");
        catalogue.Add("Videos/" + name, typeid(VideoClip), [name, film] {
            DrawnFilm drawn{GetViewTemplate(name), name};
            for (const FilmSound& key : film.sounds) drawn.keys.push_back({Seconds(key.at), key.sound.String()});
            return std::make_shared<VideoClip>("Vettle", Seconds(film.length), Screen::referenceSize, drawn);
        });
    }
}

} // namespace vettle
