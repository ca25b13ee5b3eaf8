#include "Platform/Engine/Flows.h"
