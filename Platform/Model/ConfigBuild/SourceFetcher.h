#pragma once

#include "Platform/Model/ConfigBuild/BuildSources.h"
#include "Platform/Model/ConfigBuild/SpreadsheetTable.h"

namespace vettle {

// Reads the tables of one source.
class SourceFetcher {
public:
    virtual ~SourceFetcher() = default;
    virtual SpreadsheetTable Fetch(const std::string& entryName) = 0;
};

// Reads `<folder>/<entry>.csv`.
class CsvFolderFetcher : public SourceFetcher {
public:
    explicit CsvFolderFetcher(std::filesystem::path folder) : _folder(std::move(folder)) {}
    SpreadsheetTable Fetch(const std::string& entryName) override;

private:
    std::filesystem::path _folder;
};

class SourceFetcherProvider {
public:
    explicit SourceFetcherProvider(std::filesystem::path folder) : _folder(std::move(folder)) {}
    virtual ~SourceFetcherProvider() = default;

    // Throws if this build can't read the source.
    virtual std::unique_ptr<SourceFetcher> FetcherFor(const Poly<BackendConfigBuildSource>& source) const;

private:
    std::filesystem::path _folder; // for sources that are files
};

} // namespace vettle
