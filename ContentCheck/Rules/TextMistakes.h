// Finds errors in what players read: missing translations, unknown tags, and letters that the fonts lack.
#pragma once

namespace vettle {

class GameConfigBase;
class SharedGameConfig;
struct ContentReport;

void CheckTexts(const SharedGameConfig& config, ContentReport& report); // Content/Texts
// Checks the names of events and chapters, and the mails.
void CheckTextsOfRows(const char* folder, const GameConfigBase& tables, const SharedGameConfig& config,
                      ContentReport& report);

} // namespace vettle
