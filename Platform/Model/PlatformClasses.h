#pragma once

#include "Platform/Records/Families.h"

namespace vettle {

ClassesOfFeature PlatformClasses(); // the platform's own, for the list of all coded classes

} // namespace vettle
