#pragma once

#include "Platform/Records/Families.h"

namespace vettle {

ClassesOfFeature PlatformClasses(); // the platform's part of the list of all coded classes

} // namespace vettle
