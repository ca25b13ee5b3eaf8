// From where a build takes its tables: seven sources, so that each group of designers has a document of its own.
#pragma once

#include "Platform/Model/ConfigBuild/BuildSources.h"

namespace vettle {

// The choice "None": the source takes no part in the build.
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
    const Poly<BackendConfigBuildSource>& Source(std::string_view source) const override; // refuses an unknown name
    void Choose(std::string_view source, std::string_view displayName); // one of those that are available for it

    static void Describe(Record<VettleGameConfigBuildParameters>& record);
};

// "None", and the document of that group of designers.
std::vector<Poly<BackendConfigBuildSource>> GetAvailableGameConfigBuildSources(std::string_view source);

} // namespace vettle
