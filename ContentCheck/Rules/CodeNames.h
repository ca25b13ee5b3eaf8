#pragma once

namespace vettle {

struct ContentReport;
struct Language;

// Finds names that the code uses and Content lacks, often because either is misspelt: texts, pictures, timelines, rows
// of Content/Data. Finds nothing if the game was delivered without its sources.
void CheckNamesInCode(const Language& english, ContentReport& report);

} // namespace vettle
