// The asset catalogue: keys and labels, loads and downloads, and how a test disturbs them.
#pragma once

#include "Platform/Engine/Core/Asset.h"

namespace vettle {

// Our content is local, so nothing is missing, late or broken unless a test says so.
struct AssetFault {
    std::int64_t missingBytes = 0;
    Duration delay = {};
    bool fails = false;
};

class Catalogue : public Service {
public:
    using Read = std::function<std::shared_ptr<const LoadedAsset>()>; // called for each load; what it throws is logged

    // `kind` is the record's type, or that of `Node` for a template.
    void Add(std::string key, std::type_index kind, Read read, std::vector<std::string> labels = {});
    template <class T> void AddRecord(std::string key, std::function<T()> read, std::vector<std::string> labels = {}) {
        Add(std::move(key), typeid(T), [read] { return std::make_shared<RecordAsset<T>>(read()); }, std::move(labels));
    }
    // What stands in for a record of that kind whose key is gone. Without one, its load fails.
    template <class T> void AddPlain(T record) {
        _plain[typeid(T)] = std::make_shared<RecordAsset<T>>(std::move(record));
    }
    bool Has(const std::string& name, std::type_index kind) const; // by key or label
    Task<bool> HasAsync(std::string name, std::type_index kind);

    // Never done within the call. Loads of one key share their work for as long as somebody holds it.
    template <class T> Task<AssetReference<T>> LoadAsync(std::string key) {
        co_return AssetReference<T>(co_await FinishAsync(Load(key, typeid(T))));
    }
    template <class T> AssetReference<T> LoadNow(const std::string& key) {
        return AssetReference<T>(LoadAtOnce(key, typeid(T)));
    }
    std::vector<std::string> LoadedKeys() const; // those that somebody holds
    std::vector<std::string> Keys() const;
    // In the order of their keys. They stay loaded for good.
    template <class T> Task<std::vector<const T*>> LoadByLabelAsync(std::string label) {
        std::vector<LoadHandle> loads;
        for (const std::string& key : KeysOf(label)) loads.push_back(_kept.emplace_back(Load(key, typeid(T))));
        co_await Loop::Current().NextTurn();
        std::vector<const T*> found;
        for (const LoadHandle& load : loads) {
            co_await load->finished.Result();
            if (const AssetReference<T> asset{load}) found.push_back(&asset.Asset());
        }
        co_return found;
    }

    // Of keys and labels together, each counted once. A name that nothing has is an error.
    Task<std::int64_t> MissingBytesAsync(std::vector<std::string> names);
    LoadHandle Download(const std::vector<std::string>& names);
    Task<> CleanUpAsync(); // drops downloads that nothing uses any more

    void Disturb(const std::string& name, AssetFault fault);
    static constexpr const char* kCleanUp = "clean-up"; // as a name to disturb

private:
    struct Entry {
        std::type_index kind;
        Read read;
        std::vector<std::string> labels;
        std::weak_ptr<AssetLoad> load = {};
    };

    LoadHandle Load(const std::string& key, std::type_index kind);
    LoadHandle LoadAtOnce(const std::string& key, std::type_index kind);
    std::shared_ptr<const LoadedAsset> FindPlain(const std::string& key, std::type_index kind) const; // null: needless
    std::shared_ptr<const LoadedAsset> ReadAsset(const std::string& key, std::type_index kind);
    Task<LoadHandle> FinishAsync(LoadHandle load);
    std::vector<std::string> KeysOf(const std::string& name) const;
    std::set<std::string> AllOf(const std::vector<std::string>& names) const;
    AssetFault FaultOf(const std::set<std::string>& names);

    std::map<std::string, Entry> _entries;
    std::map<std::type_index, std::shared_ptr<const LoadedAsset>> _plain;
    std::map<std::string, AssetFault> _faults;
    std::vector<LoadHandle> _kept;
};

} // namespace vettle
