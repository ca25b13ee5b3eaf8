#include "Platform/Model/ConfigBuild/BuildSources.h"

#include "Platform/Records/Record.h"

namespace vettle {

void BackendGoogleSheetBuildSource::Describe(Record<BackendGoogleSheetBuildSource>& record) {
    record.Code(101);
    record.Member(1, "Name", &BackendGoogleSheetBuildSource::name);
    record.Member(2, "SpreadsheetId", &BackendGoogleSheetBuildSource::spreadsheetId);
}

void BackendFileSystemBuildSource::Describe(Record<BackendFileSystemBuildSource>& record) {
    record.Code(102);
    record.Member(1, "FileFormat", &BackendFileSystemBuildSource::fileFormat);
}

void BackendConfigBuildParameters::Describe(Record<BackendConfigBuildParameters>& record) {
    record.Member(101, "DefaultSource", &BackendConfigBuildParameters::defaultSource);
}

} // namespace vettle
