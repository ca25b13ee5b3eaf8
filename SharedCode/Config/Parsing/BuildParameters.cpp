#include "SharedCode/Config/Parsing/BuildParameters.h"

#include "Platform/Records/Record.h"
#include "Platform/Values/Format.h"

namespace vettle {

namespace {
using Parameters = VettleGameConfigBuildParameters;

struct NamedSource {
    std::string_view name;
    Poly<BackendConfigBuildSource> Parameters::* member;
    const char* document;
};
constexpr NamedSource kSources[]{
    {"DefaultSource", &Parameters::defaultSource, "GameConfig develop Default"},
    {"OffersSource", &Parameters::offersSource, "GameConfig develop Offers"},
    {"BattleSource", &Parameters::battleSource, "GameConfig develop Battle"},
    {"ModulesSource", &Parameters::modulesSource, "GameConfig develop Modules"},
    {"TowersSource", &Parameters::towersSource, "GameConfig develop Towers"},
    {"EventsSource", &Parameters::eventsSource, "GameConfig develop Events"},
    {"ArtifactsSource", &Parameters::artifactsSource, "GameConfig develop Artifacts"},
};

const NamedSource& FindSource(std::string_view name) {
    const auto* const source = std::ranges::find(kSources, name, &NamedSource::name);
    if (source == std::end(kSources)) throw std::invalid_argument("no build source is called " + std::string(name));
    return *source;
}
} // namespace

std::vector<Poly<BackendConfigBuildSource>> GetAvailableGameConfigBuildSources(std::string_view source) {
    BackendGoogleSheetBuildSource document;
    document.name = FindSource(source).document;
    EmptyGameConfigBuildSource none;
    none.name = "None";
    return {none, document};
}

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
    return this->*FindSource(name).member;
}

void Parameters::Choose(std::string_view name, std::string_view displayName) {
    for (const Poly<BackendConfigBuildSource>& source : GetAvailableGameConfigBuildSources(name))
        if (source->DisplayName() == displayName) {
            this->*FindSource(name).member = source;
            return;
        }
    throw std::invalid_argument(Format("{0} can't be '{1}'", name, displayName));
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
