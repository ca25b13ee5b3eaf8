#include "Platform/Engine/Core/Culture.h"

#include "Platform/Values/Format.h"

namespace vettle {

// The first one is also the invariant culture.
static constexpr std::array kCultures{
    Culture{"en",
            {"January", "February", "March", "April", "May", "June", "July", "August", "September", "October",
             "November", "December"}},
    Culture{"de",
            {"Januar", "Februar", "März", "April", "Mai", "Juni", "Juli", "August", "September", "Oktober", "November",
             "Dezember"},
            "."},
    Culture{"es",
            {"enero", "febrero", "marzo", "abril", "mayo", "junio", "julio", "agosto", "septiembre", "octubre",
             "noviembre", "diciembre"}},
    Culture{"fr",
            {"janvier", "février", "mars", "avril", "mai", "juin", "juillet", "août", "septembre", "octobre",
             "novembre", "décembre"}},
    Culture{"it",
            {"gennaio", "febbraio", "marzo", "aprile", "maggio", "giugno", "luglio", "agosto", "settembre", "ottobre",
             "novembre", "dicembre"}},
    Culture{"pt",
            {"janeiro", "fevereiro", "março", "abril", "maio", "junho", "julho", "agosto", "setembro", "outubro",
             "novembro", "dezembro"}},
    Culture{"ru",
            {"января", "февраля", "марта", "апреля", "мая", "июня", "июля", "августа", "сентября", "октября", "ноября",
             "декабря"}},
    Culture{"tr",
            {"Ocak", "Şubat", "Mart", "Nisan", "Mayıs", "Haziran", "Temmuz", "Ağustos", "Eylül", "Ekim", "Kasım",
             "Aralık"}},
    Culture{"id",
            {"Januari", "Februari", "Maret", "April", "Mei", "Juni", "Juli", "Agustus", "September", "Oktober",
             "November", "Desember"}},
    Culture{"ms",
            {"Januari", "Februari", "Mac", "April", "Mei", "Jun", "Julai", "Ogos", "September", "Oktober", "November",
             "Disember"}},
};

const Culture& Culture::Invariant() { return kCultures.front(); }

const Culture* Culture::Find(std::string_view name) {
    const auto culture = std::ranges::find(kCultures, name.substr(0, name.find('-')), &Culture::language);
    return culture == kCultures.end() ? nullptr : &*culture;
}

std::string ToFixed(double value, int decimals, std::string_view groupMark) {
    const std::string plain = Format("{0:F" + std::to_string(decimals) + "}", std::abs(value));
    const std::size_t whole = plain.find('.') == plain.npos ? plain.size() : plain.find('.');
    const bool isNegative = value < 0 && plain.find_first_not_of("0.") != plain.npos;
    std::string text = isNegative ? "-" : "";
    for (std::size_t i = 0; i < whole; ++i) {
        if (i > 0 && (whole - i) % 3 == 0) text += groupMark;
        text += plain[i];
    }
    if (whole < plain.size()) text.append(plain, whole);
    return text;
}

std::string ToDayMonthYear(std::chrono::year_month_day date, const Culture& culture) {
    return Format("{0}{1} {2} {3:0000}", static_cast<unsigned>(date.day()), culture.dayMark,
                  culture.months.at(static_cast<unsigned>(date.month()) - 1), static_cast<int>(date.year()));
}

} // namespace vettle
