#include "Platform/Device/Analytics.h"

#include "Platform/Engine/Core/Log.h"
#include "Platform/Values/Utf8.h"

#include <nlohmann/json.hpp>

namespace vettle {

void AnalyticsSender::Start(std::string_view key, AnalyticsValues settings) {
    if (key.empty()) throw std::invalid_argument("an analytics provider needs its key");
    Send({"start", "", std::move(settings)});
    _isStarted = true;
    for (AnalyticsCall& call : std::exchange(_waiting, {})) try {
            Send(std::move(call));
        } catch (const std::exception&) { // a failed event must not stop the others
            LogException(std::current_exception(), "an event that has waited for its provider");
        }
}

void AnalyticsSender::SendWhenStarted(AnalyticsCall call) {
    if (_isStarted)
        Send(std::move(call));
    else if (_waiting.size() < maxWaiting)
        _waiting.push_back(std::move(call));
}

void AnalyticsSender::Send(AnalyticsCall call) {
    for (auto& [name, value] : call.values) {
        if (const auto* text = std::get_if<std::string>(&value)) value = FirstLetters(*text, _limits.maxCharacters);
        if (const auto* flag = std::get_if<bool>(&value); flag && !_limits.acceptsBooleans) value = std::int64_t{*flag};
    }
    if (_path.empty())
        calls.push_back(std::move(call));
    else
        Write(call);
}

// Each run appends to the file of the previous one. A file of more than 4 MB becomes the backup, which replaces the
// older backup.
void AnalyticsSender::Open() {
    constexpr std::uintmax_t kLimit = 4 << 20;
    std::error_code failure; // ignored: if events can't be written they are lost, and the game continues
    std::filesystem::create_directories(_path.parent_path(), failure);
    const std::uintmax_t size = std::filesystem::file_size(_path, failure);
    if (!failure && size > kLimit) std::filesystem::rename(_path, _path.string() + ".before", failure);
    _file = LogFile(_path);
}

void AnalyticsSender::Write(const AnalyticsCall& call) {
    nlohmann::ordered_json line{{"time", TimeForLogs()}, {call.operation, call.name}};
    for (const auto& [name, value] : call.values)
        std::visit([&](const auto& plain) { line["values"][name] = plain; }, value);
    if (!_file.IsOpen()) Open();
    _file.Write(line.dump(-1, ' ', false, nlohmann::json::error_handler_t::replace) + '\n');
}

} // namespace vettle
