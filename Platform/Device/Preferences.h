// Small settings of this installation, by key. They are saved automatically.
#pragma once

#include "Platform/Engine/Core/Flows.h"
#include "Platform/Engine/Core/Scope.h"

#include <future>

namespace vettle {

class Files;

class Preferences : public Service {
public:
    explicit Preferences(Files& files);
    ~Preferences();
    Preferences(const Preferences&) = delete;

    // These return `defaultValue` if the key is missing or its value has another type.
    std::int32_t GetInt(const std::string& key, std::int32_t defaultValue = 0) const;
    std::string GetText(const std::string& key, std::string defaultValue = {}) const;
    void SetInt(const std::string& key, std::int32_t value) { Set(key, value); }
    void SetText(const std::string& key, std::string value) { Set(key, std::move(value)); }
    bool Has(const std::string& key) const { return _values.contains(key); }
    void Delete(const std::string& key);
    void DeleteAll();
    void Save(); // immediately; changes are also saved after a second, when the game loses the focus and when it quits

private:
    using Value = std::variant<std::int32_t, std::string>;

    void Load();
    void SaveBrokenCopy(const std::string& text);
    void Set(const std::string& key, Value value);
    void NoteChange();
    Task<> SaveLater();
    void StartSaving(); // in the background
    void FinishSaving();

    Files& _files;
    std::map<std::string, Value> _values;
    bool _isChanged = false;
    // True while the game has no focus: it may be closed at any time, and other listeners still change values.
    bool _savesImmediately = false;
    Running _saving;
    std::future<void> _writing;
    std::vector<Subscription> _subscriptions;
};

} // namespace vettle
