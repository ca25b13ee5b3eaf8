#pragma once

namespace vettle {

class LogReceiver;

// Writes the log messages of game rules to the game's log. Connect only one copy of a player at a time, so that
// messages do not appear twice: the server's copy during loading and login, then the client's.
LogReceiver& RulesLog();

} // namespace vettle
