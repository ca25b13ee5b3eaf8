#include "Platform/Device/Analytics.h"

#include <nlohmann/json.hpp>

namespace vettle {

void AnalyticsSender::Start(std::string_view key, AnalyticsValues settings) {
    if (key.empty()) throw std::invalid_argument("an analytics provider needs its key");
    _isStarted = true;
    Send({"start", "", std::move(settings)});
    for (AnalyticsCall& event : std::exchange(_waiting, {})) Send(std::move(event));
}

void AnalyticsSender::SendEvent(std::string name, AnalyticsValues values) {
    AnalyticsCall event{"event", std::move(name), std::move(values)};
    if (_isStarted)
        Send(std::move(event));
    else
        _waiting.push_back(std::move(event));
}

void AnalyticsSender::Send(AnalyticsCall call) {
    if (_path.empty()) {
        calls.push_back(std::move(call));
        return;
    }
    nlohmann::ordered_json line{{call.operation, call.name}};
    for (const auto& [name, value] : call.values)
        std::visit([&](const auto& plain) { line["values"][name] = plain; }, value);
    if (!_file.is_open()) {
        std::error_code failure; // events that cannot be written down are lost; the game goes on
        std::filesystem::create_directories(_path.parent_path(), failure);
        _file.open(_path);
    }
    _file << line.dump(-1, ' ', false, nlohmann::json::error_handler_t::replace)
          << std::endl; // not to be lost in a crash
}

} // namespace vettle
