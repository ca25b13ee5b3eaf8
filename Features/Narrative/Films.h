#pragma once

namespace vettle {

class Catalogue;
class StaticDataFiles;

// The films of Content/Data/FilmStaticData.json, each as "Videos/Intro". Its pictures stand in the layout of its name,
// "IntroFilm", and a timeline of Content/Animations/Story.json moves them, "Intro".
void AddFilms(Catalogue& catalogue, StaticDataFiles& data);

} // namespace vettle
