// The possible sources of a configuration's tables. Each entry of the configuration names the build parameter that
// selects its source.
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

    // In an incremental build, some sources are disabled. Their entries are copied from the archive of the previous
    // build.
    virtual bool IsIncremental() const { return false; }
    virtual bool IsBuildSourceEnabled(std::string_view) const { return true; }
    virtual const Poly<BackendConfigBuildSource>& Source(std::string_view) const { return defaultSource; }
    static void Describe(Record<BackendConfigBuildParameters>& record);
};

} // namespace vettle
