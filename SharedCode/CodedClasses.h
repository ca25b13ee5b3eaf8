// The classes that are saved and sent with a type code. Each part of the game lists its own.
#pragma once

#include "Platform/Records/Families.h"

namespace vettle {

ClassesOfFeature PlayerClasses();
ClassesOfFeature RewardClasses();
ClassesOfFeature ItemClasses();
ClassesOfFeature ConfigClasses();
ClassesOfFeature BattleClasses();
ClassesOfFeature TaskClasses();
ClassesOfFeature TaskConfigClasses();
ClassesOfFeature LiveOpsClasses();
ClassesOfFeature SeasonPassClasses();
ClassesOfFeature DayByDayClasses();
ClassesOfFeature OfferClasses();
ClassesOfFeature LeagueClasses();
ClassesOfFeature BossFightClasses();
ClassesOfFeature ChestClasses();
ClassesOfFeature ProductionClasses();
ClassesOfFeature ServerClasses();

} // namespace vettle
