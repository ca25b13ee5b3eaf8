// The sources from which a build reads its tables. There are seven, so that each group of designers has its own
// document.
#pragma once

#include "Platform/Model/ConfigBuild/BuildSources.h"

namespace vettle {

// "None": the build leaves out this source.
struct EmptyGameConfigBuildSource final : BackendConfigBuildSource {
    Text name;

    std::string DisplayName() const override { return name.String(); }
    static void Describe(Record<EmptyGameConfigBuildSource>& record);
};

struct VettleGameConfigBuildParameters final : BackendConfigBuildParameters {
    Poly<BackendConfigBuildSource> offersSource;
    Poly<BackendConfigBuildSource> battleSource;
    Poly<BackendConfigBuildSource> modulesSource;
    Poly<BackendConfigBuildSource> towersSource;
    Poly<BackendConfigBuildSource> eventsSource;
    Poly<BackendConfigBuildSource> artifactsSource;

    static VettleGameConfigBuildParameters CreateWithCsvFileSources();

    bool IsIncremental() const override; // at least one source is "None"
    bool IsBuildSourceEnabled(std::string_view source) const override;
    const Poly<BackendConfigBuildSource>& Source(std::string_view source) const override; // throws for an unknown name
    void Choose(std::string_view source, std::string_view displayName); // one of the available sources

    static void Describe(Record<VettleGameConfigBuildParameters>& record);
};

// "None", and the designers' document for this source.
std::vector<Poly<BackendConfigBuildSource>> GetAvailableGameConfigBuildSources(std::string_view source);

} // namespace vettle
