#include "SharedCode/CodedClasses.h"

namespace vettle {

ClassesOfFeature OfferClasses() { return {}; }

} // namespace vettle
