#include "SharedCode/Config/Parsing/BuildParameters.h"

#include "Platform/Records/Record.h"

namespace vettle {

namespace {
using Parameters = VettleGameConfigBuildParameters;

struct NamedSource {
    std::string_view name;
    Poly<BackendConfigBuildSource> Parameters::* member;
};
constexpr NamedSource kSources[]{
    {"DefaultSource", &Parameters::defaultSource},     {"OffersSource", &Parameters::offersSource},
    {"BattleSource", &Parameters::battleSource},       {"ModulesSource", &Parameters::modulesSource},
    {"TowersSource", &Parameters::towersSource},       {"EventsSource", &Parameters::eventsSource},
    {"ArtifactsSource", &Parameters::artifactsSource},
};
} // namespace

Parameters Parameters::CreateWithCsvFileSources() {
    Parameters parameters;
    BackendFileSystemBuildSource files;
    files.fileFormat = BuildFileFormat::Csv;
    for (const NamedSource& source : kSources) parameters.*source.member = files;
    return parameters;
}

bool Parameters::IsIncremental() const {
    return std::ranges::any_of(kSources, [&](const NamedSource& source) {
        return (this->*source.member).As<EmptyGameConfigBuildSource>() != nullptr;
    });
}

bool Parameters::IsBuildSourceEnabled(std::string_view name) const {
    if (!IsIncremental()) return true;
    const auto* const source = std::ranges::find(kSources, name, &NamedSource::name);
    return source != std::end(kSources) && !(this->*source->member).As<EmptyGameConfigBuildSource>();
}

const Poly<BackendConfigBuildSource>& Parameters::Source(std::string_view name) const {
    const auto* const source = std::ranges::find(kSources, name, &NamedSource::name);
    if (source == std::end(kSources)) throw std::invalid_argument("no build source is called " + std::string(name));
    return this->*source->member;
}

void EmptyGameConfigBuildSource::Describe(Record<EmptyGameConfigBuildSource>& record) {
    record.Code(1);
    record.Member(1, "Name", &EmptyGameConfigBuildSource::name);
}

void Parameters::Describe(Record<Parameters>& record) {
    record.Code(1);
    record.Member(1, "OffersSource", &Parameters::offersSource);
    record.Member(2, "BattleSource", &Parameters::battleSource);
    record.Member(3, "ModulesSource", &Parameters::modulesSource);
    record.Member(4, "TowersSource", &Parameters::towersSource);
    record.Member(5, "EventsSource", &Parameters::eventsSource);
    record.Member(6, "ArtifactsSource", &Parameters::artifactsSource);
    record.Base<BackendConfigBuildParameters>();
}

} // namespace vettle
