#pragma once

#include "Platform/Values/Enum.h"

namespace vettle {

VETTLE_ENUM(UIInteractionType, ScreenShow = 0, Click);
VETTLE_ENUM(EventsInteractionStatus, Start = 0, Progress, Finish, Deactivated);
VETTLE_ENUM(EventsInteractionName, None = 0, SeasonPass, DayByDay, RollingOffers);
VETTLE_ENUM(EventsInteractionProgressName, None = 0);
VETTLE_ENUM(TransactionDirection, Unknown = 0, Spend, Income);
VETTLE_ENUM(ItemCategory, None = -1, Currency, Module, Blueprint, Progression, Energy, Gacha, Artifact);

} // namespace vettle
