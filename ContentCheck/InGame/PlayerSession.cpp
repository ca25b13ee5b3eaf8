#include "ContentCheck/InGame/PlayerSession.h"

#include "Platform/Engine/Core/Log.h"

namespace vettle {

PlayerSession::PlayerSession(const MemoryFiles& files, UtcTime now, const LoadedConfig& config)
    : _device(now, files), _backend(_device, [config] { return config; }) {
    _loop.log = [](const LogEntry&) {}; // FindLosses reports the losses that these repairs cause
    _backend.Initialize();
    Session& session = _backend.Connection();
    session.failedToStart.Add([this](const ConnectionLost& why) { _refusal = why.text; });
    session.Connect();
    for (int frame = 0; frame < 10 && !Player() && _refusal.empty(); ++frame)
        _loop.Frame(std::chrono::milliseconds(100));
}

MemoryFiles PlayerSession::Save() {
    _backend.Connection().Save();
    return _device.memory;
}

} // namespace vettle
