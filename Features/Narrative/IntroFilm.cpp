#include "Features/Narrative/IntroFilm.h"

#include "Platform/Engine/Core/Catalogue.h"
#include "Platform/Engine/UI/Screen.h"
#include "Platform/Engine/UI/VideoPlayer.h"

namespace vettle {

// How the robots came to the junkyard, and who opened its gate. Six pictures, whose parts
// Content/Layouts/IntroFilm.json names; "Intro" in Content/Animations/Story.json moves them. The keys are sounds.
class IntroFilm : public View {};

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
}

} // namespace vettle
