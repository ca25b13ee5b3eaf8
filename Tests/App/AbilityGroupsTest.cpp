#include "Simulation/Balance/AbilityGroups.h"

#include <gtest/gtest.h>

namespace vettle {

// Each player fights 100 times on each of four days.
TEST(AbilityGroups, NameTheAbilityThatDecidesFights) {
    struct Squad {
        std::multiset<std::string> abilities;
        int victories = 0;
    };
    struct Case {
        const char* name;
        int players; // with each of the squads
        std::vector<Squad> firstDays, lastDays;
        std::string unfair = "";
    };
    for (const Case& c : {
             Case{"open fights", 20, {{{"rain"}, 55}, {{"flame"}, 40}}, {{{"rain"}, 50}, {{"flame"}, 45}}},
             // squads with the flame win little only because most of them lack the rain
             Case{"without",
                  20,
                  {{{"rain"}, 50}, {{"rain"}, 50}, {{"rain", "flame"}, 40}, {{"flame"}, 12}, {{"flame"}, 12}},
                  {},
                  "0 rain"},
             Case{"with two", 20, {{{"rain"}, 50}, {{"rain", "rain"}, 80}, {{"flame"}, 45}}, {}, "2 rain"},
             Case{"few players", 5, {{{"rain"}, 50}, {{"flame"}, 12}}, {}},
             Case{"ten players with very different results",
                  5,
                  {{{"rain"}, 95}, {{"rain"}, 40}, {{"flame"}, 45}, {{"flame"}, 45}},
                  {}},
             Case{"the last days are hard for everyone", 20, {{{"flame"}, 55}}, {{{"rain"}, 25}, {{"flame"}, 27}}},
         }) {
        SCOPED_TRACE(c.name);
        std::vector<EqualFights> fights;
        for (int day = 1; day <= 4; ++day) {
            int player = 0;
            for (const Squad& squad : day <= 2 ? c.firstDays : c.lastDays)
                for (int i = 0; i < c.players; ++i)
                    fights.push_back({++player, day, squad.abilities, 100, squad.victories + i % 5 - 2});
        }
        const std::vector<AbilityGroup> groups = GroupByAbility(fights);
        const AbilityGroup* unfair = FindUnfairGroup(groups);
        EXPECT_EQ(unfair ? std::to_string(unfair->wearers) + " " + unfair->ability : "", c.unfair);
    }
}

} // namespace vettle
