#pragma once

#include "Platform/Records/TypeTable.h"

namespace vettle {

// All types of the game that saved or sent data can contain. List a type here only if it is not found automatically:
// coded classes, rows of the configuration and types of members are.
const TypeTable& SavedTypes();
const std::vector<ListedType>& ListOfSavedTypes();

} // namespace vettle
