#pragma once

namespace vettle {

class Catalogue;
class StaticDataFiles;

// Adds the films of Content/Data/FilmStaticData.json, such as "Videos/Intro". The layout "IntroFilm" has its pictures,
// and the timeline "Intro" in Content/Animations/Story.json moves them.
void AddFilms(Catalogue& catalogue, StaticDataFiles& data);

} // namespace vettle
