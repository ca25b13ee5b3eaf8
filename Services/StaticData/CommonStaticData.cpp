#include "Services/StaticData/CommonStaticData.h"

#include "Services/GameServices.h"

namespace vettle {

const CommonStaticData& StaticData() {
    if (const auto* data = Services().resourceContainer.GetResourceProvider<CommonStaticData>()) return *data;
    throw std::logic_error("the static data has not been loaded");
}

} // namespace vettle
