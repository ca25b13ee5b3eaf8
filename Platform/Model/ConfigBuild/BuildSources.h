// Where the tables of a configuration come from. Each entry names the build parameter that holds its source.
#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Enum.h"
#include "Platform/Values/Owned.h"
#include "Platform/Values/Text.h"

namespace vettle {

struct BackendConfigBuildSource : Polymorphic {
    virtual std::string DisplayName() const = 0;
};

// An online document with a sheet for each entry.
struct BackendGoogleSheetBuildSource : BackendConfigBuildSource {
    Text name;
    Text spreadsheetId;

    std::string DisplayName() const override { return name.String(); }
    static void Describe(Record<BackendGoogleSheetBuildSource>& record);
};

VETTLE_NAMED_ENUM(BuildFileFormat, "BackendFileSystemBuildSource.Format", Binary, Csv);

// A folder with a file for each entry.
struct BackendFileSystemBuildSource : BackendConfigBuildSource {
    BuildFileFormat fileFormat = BuildFileFormat::Binary;

    std::string DisplayName() const override { return ToName(fileFormat) + " files"; }
    static void Describe(Record<BackendFileSystemBuildSource>& record);
};

struct BackendConfigBuildParameters : Polymorphic {
    Poly<BackendConfigBuildSource> defaultSource;

    // Incremental: some sources take no part, and their entries are those of the archive that was built before.
    virtual bool IsIncremental() const { return false; }
    virtual bool IsBuildSourceEnabled(std::string_view) const { return true; }
    virtual const Poly<BackendConfigBuildSource>& Source(std::string_view) const { return defaultSource; }
    static void Describe(Record<BackendConfigBuildParameters>& record);
};

} // namespace vettle
