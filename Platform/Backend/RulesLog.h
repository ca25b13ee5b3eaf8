#pragma once

namespace vettle {

class LogReceiver;

// Where a player's rules note things for developers. One copy of a player at a time may write to it, or all is said
// twice: the server's while it is loaded and logs in, then the client's.
LogReceiver& RulesLog();

} // namespace vettle
