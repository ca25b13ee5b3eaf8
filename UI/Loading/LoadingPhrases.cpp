#include "UI/Loading/LoadingPhrases.h"

#include "UI/Controls/Translate.h"

namespace vettle {

constexpr std::array kPhrases{"cleaning_up_after_the_party",
                              "we_sort_the_garbage",
                              "polishing_robots_until_they_shine",
                              "were_boiling_the_kettle",
                              "calling_aliens",
                              "redistribution_of_stars_in_the_sky",
                              "charging_a_refrigerator_for_a_spaceship",
                              "assembling_a_time_machine",
                              "sorting_moon_rocks",
                              "search_for_personal_photographs_of_the_crew",
                              "changing_the_voice_acting",
                              "warp_drive_warming_up",
                              "exploring_the_big_burger_nebula",
                              "synchronization_of_the_eye_orbits",
                              "preparing_space_bots",
                              "adjusting_gravity_in_the_bathroom",
                              "watering_the_virtual_crop",
                              "find_your_favorite_space_wave",
                              "listening_to_enemy_fleet_reports",
                              "construction_of_an_ant_farm",
                              "baking_cookies_for_space_bots"};

std::vector<std::string> GetLoadingPhrases() {
    std::vector<std::string> phrases;
    for (const char* phrase : kPhrases) phrases.push_back(Translate(std::string("feature_dlc_text_") + phrase));
    return phrases;
}

} // namespace vettle
