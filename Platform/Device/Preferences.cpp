#include "Platform/Device/Preferences.h"

#include "Platform/Engine/Core/Files.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Core/Waits.h"

#include <nlohmann/json.hpp>

namespace vettle {

static constexpr const char* kFile = "preferences.json";
// Several changes often come together, so they are saved together.
static constexpr Duration kSaveDelay = std::chrono::seconds(1);

Preferences::Preferences(Files& files) : _files(files) {
    Load();
    Application& application = Loop::Current().application;
    const auto hurry = [this](bool mayBeTheLastChance) {
        _savesImmediately = mayBeTheLastChance;
        if (mayBeTheLastChance) Save();
    };
    _subscriptions.push_back(application.focusChanged.Listen([hurry](bool hasFocus) { hurry(!hasFocus); }));
    _subscriptions.push_back(application.quitting.Listen([hurry] { hurry(true); }));
}

Preferences::~Preferences() { Save(); }

void Preferences::Load() {
    const std::optional<std::string> text = ReadIfPossible(_files, kFile);
    if (!text) return;
    try {
        const auto json = nlohmann::json::parse(*text);
        for (const auto& [key, value] : json.items()) {
            if (value.is_string())
                _values[key] = value.get<std::string>();
            else
                _values[key] = value.get<std::int32_t>();
        }
    } catch (const nlohmann::json::exception& failure) {
        LogError(std::string("the preferences cannot be read, a copy is kept: ") + failure.what());
        SaveBrokenCopy(*text);
    }
}

void Preferences::SaveBrokenCopy(const std::string& text) {
    try {
        _files.Write(std::string(kFile) + ".broken", text);
    } catch (const std::exception& failure) { // the disk may be full; the game starts without the copy
        LogError(std::string("the copy could not be written: ") + failure.what());
    }
}

std::int32_t Preferences::GetInt(const std::string& key, std::int32_t defaultValue) const {
    const auto found = _values.find(key);
    const auto* value = found == _values.end() ? nullptr : std::get_if<std::int32_t>(&found->second);
    return value ? *value : defaultValue;
}

std::string Preferences::GetText(const std::string& key, std::string defaultValue) const {
    const auto found = _values.find(key);
    const auto* value = found == _values.end() ? nullptr : std::get_if<std::string>(&found->second);
    return value ? *value : defaultValue;
}

void Preferences::Set(const std::string& key, Value value) {
    const auto [place, isNew] = _values.try_emplace(key);
    if (!isNew && place->second == value) return;
    place->second = std::move(value);
    NoteChange();
}

void Preferences::Delete(const std::string& key) {
    if (_values.erase(key)) NoteChange();
}

void Preferences::DeleteAll() {
    _values.clear();
    NoteChange();
}

void Preferences::NoteChange() {
    _isChanged = true;
    if (_savesImmediately)
        Save();
    else if (!_saving.IsRunning())
        _saving = Running(SaveLater());
}

Task<> Preferences::SaveLater() {
    co_await Delay(kSaveDelay, Clock::Real);
    // On a slow disk, the previous change may not be written yet. The game plays on until then.
    co_await Until([this] { return !IsWriting(_writing); });
    StartSaving();
}

void Preferences::Save() {
    StartSaving();
    FinishSaving();
}

void Preferences::StartSaving() {
    FinishSaving();
    if (!std::exchange(_isChanged, false)) return;
    nlohmann::json json = nlohmann::json::object();
    for (const auto& [key, value] : _values) std::visit([&](const auto& plain) { json[key] = plain; }, value);
    // Replaces invalid UTF-8, so that one bad text does not prevent saving.
    _writing = WriteInBackground(_files, kFile, json.dump(1, ' ', false, nlohmann::json::error_handler_t::replace));
}

void Preferences::FinishSaving() {
    try {
        if (_writing.valid()) _writing.get();
    } catch (const std::exception& failure) {
        _isChanged = true;
        LogError(std::string("the preferences are not saved yet: ") + failure.what());
    }
}

} // namespace vettle
