#include "Platform/Records/Record.h"
#include "SharedCode/CodedClasses.h"
#include "SharedCode/League/TournamentDivisionClientState.h"

namespace vettle {

ClassesOfFeature LeagueClasses() {
    static constexpr CodedClass classes[]{Coded<TournamentDivisionClientState>()};
    return classes;
}

} // namespace vettle
