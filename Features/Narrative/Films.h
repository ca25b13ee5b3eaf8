#pragma once

namespace vettle {

class Catalogue;

void AddFilms(Catalogue& catalogue);

} // namespace vettle
