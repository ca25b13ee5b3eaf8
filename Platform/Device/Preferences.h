// Small settings of this installation, by key. They reach the disk by themselves.
#pragma once

#include "Platform/Engine/Core/Scope.h"

namespace vettle {

class Files;

class Preferences {
public:
    explicit Preferences(Files& files);
    ~Preferences();
    Preferences(const Preferences&) = delete;

    // A value of the other kind counts as missing.
    std::int32_t GetInt(const std::string& key, std::int32_t otherwise = 0) const;
    std::string GetText(const std::string& key, std::string otherwise = {}) const;
    void SetInt(const std::string& key, std::int32_t value) { Set(key, value); }
    void SetText(const std::string& key, std::string value) { Set(key, std::move(value)); }
    bool Has(const std::string& key) const { return _values.contains(key); }
    void Delete(const std::string& key);
    void DeleteAll();
    void Save(); // now; it also happens soon after a change, when the game loses the focus and when it quits

private:
    using Value = std::variant<std::int32_t, std::string>;

    void Load();
    void KeepBroken(const std::string& text);
    void Set(const std::string& key, Value value);
    void NoteChange();

    Files& _files;
    std::map<std::string, Value> _values;
    bool _isChanged = false;
    bool _savesAtOnce = false; // others change something too when the game loses the focus
    Running _saving;
    std::vector<Subscription> _subscriptions;
};

} // namespace vettle
