#pragma once

#include "Platform/Records/TypeTable.h"

namespace vettle {

// All types of the game that saved or sent data can hold. Name a type here only if nothing else leads to it: a coded
// class, a row of the configuration and the type of a member enter by themselves.
const TypeTable& SavedTypes();
const std::vector<ListedType>& ListOfSavedTypes();

} // namespace vettle
