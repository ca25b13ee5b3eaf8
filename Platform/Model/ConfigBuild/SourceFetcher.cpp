#include "Platform/Model/ConfigBuild/SourceFetcher.h"

#include "Platform/Model/ConfigBuild/ConfigParseError.h"
#include "Platform/Values/Format.h"

namespace vettle {

SpreadsheetTable CsvFolderFetcher::Fetch(const std::string& entryName) {
    const std::filesystem::path path = _folder / (entryName + ".csv");
    std::ifstream file(path, std::ios::binary);
    if (!file) throw ConfigParseError(Format("{0} is missing", path.string()));
    std::string text(std::filesystem::file_size(path), '\0');
    file.read(text.data(), std::ssize(text));
    return ParseCsv(text, entryName, path.string());
}

std::unique_ptr<SourceFetcher> SourceFetcherProvider::FetcherFor(const Poly<BackendConfigBuildSource>& source) const {
    if (!source) throw ConfigParseError("no source was chosen");
    const auto* files = source.As<BackendFileSystemBuildSource>();
    if (files && files->fileFormat == BuildFileFormat::Csv) return std::make_unique<CsvFolderFetcher>(_folder);
    throw ConfigParseError(Format("'{0}' can't be read here, only folders of CSV files can", source->DisplayName()));
}

} // namespace vettle
