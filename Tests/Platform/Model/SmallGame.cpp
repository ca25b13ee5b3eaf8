#include "Tests/Platform/Model/SmallGame.h"

#include "Platform/Model/PlatformClasses.h"

namespace vettle {

std::span<const ClassesOfFeature> AllCodedClasses() {
    static constexpr CodedClass classes[]{Coded<SmallReward>()};
    static const ClassesOfFeature all[]{PlatformClasses(), classes};
    return all;
}

} // namespace vettle
