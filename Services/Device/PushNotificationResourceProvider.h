#pragma once

#include "Services/Assets/ResourceProvider.h"
#include "Services/Device/PushNotificationStaticData.h"

namespace vettle {

class PushNotificationResourceProvider : public ResourceProvider<IPushNotificationResourceProvider> {
public:
    const PushNotificationStaticData& GetStaticData() const override { return *_staticData; }

private:
    Resource<PushNotificationStaticData> _staticData{this};
};

} // namespace vettle
