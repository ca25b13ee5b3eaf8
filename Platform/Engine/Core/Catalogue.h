// The asset catalogue: loads and downloads assets by key or label. Tests can simulate faults.
#pragma once

#include "Platform/Engine/Core/Asset.h"

namespace vettle {

// A simulated fault. All content is local, so without one nothing is missing, late or broken.
struct AssetFault {
    std::int64_t missingBytes = 0;
    Duration delay = {};
    bool fails = false;
};

class Catalogue : public Service {
public:
    // Called for each load; an exception is logged, and the load fails.
    using Read = std::function<std::shared_ptr<const LoadedAsset>()>;

    // `kind` is the type of the record, or `Node` for a template.
    void Add(std::string key, std::type_index kind, Read read, std::vector<std::string> labels = {});
    template <class T> void AddRecord(std::string key, std::function<T()> read, std::vector<std::string> labels = {}) {
        Add(std::move(key), typeid(T), [read] { return std::make_shared<RecordAsset<T>>(read()); }, std::move(labels));
    }
    // Sets the replacement for records of this type whose key is missing. Without it, loading such a key fails.
    template <class T> void AddReplacement(T record) {
        _replacements[typeid(T)] = std::make_shared<RecordAsset<T>>(std::move(record));
    }
    bool Has(const std::string& name, std::type_index kind) const; // by key or label
    Task<bool> HasAsync(std::string name, std::type_index kind);

    // Never completes within the call. Loads of the same key share one asset while a reference to it exists.
    template <class T> Task<AssetReference<T>> LoadAsync(std::string key) {
        co_return AssetReference<T>(co_await FinishAsync(Load(key, typeid(T))));
    }
    template <class T> AssetReference<T> LoadNow(const std::string& key) {
        return AssetReference<T>(LoadImmediately(key, typeid(T)));
    }
    std::vector<std::string> LoadedKeys() const; // assets that are still referenced
    std::vector<std::string> Keys() const;
    // Returns the assets in the order of their keys. They stay loaded as long as the catalogue exists.
    template <class T> Task<std::vector<const T*>> LoadByLabelAsync(std::string label) {
        std::vector<LoadHandle> loads;
        for (const std::string& key : KeysOf(label)) loads.push_back(_kept.emplace_back(Load(key, typeid(T))));
        co_await Loop::Current().NextFrameStart();
        std::vector<const T*> found;
        for (const LoadHandle& load : loads) {
            co_await load->finished.Result();
            if (const AssetReference<T> asset{load}) found.push_back(&asset.Asset());
        }
        co_return found;
    }

    // Counts each asset once, even if several of the keys and labels include it. Throws if a name is unknown.
    Task<std::int64_t> MissingBytesAsync(std::vector<std::string> names);
    LoadHandle Download(const std::vector<std::string>& names);
    Task<> CleanUpAsync(); // removes unused downloads

    void SimulateFault(const std::string& name, AssetFault fault);
    static constexpr const char* kCleanUp = "clean-up"; // name for `SimulateFault`: a fault of `CleanUpAsync`

private:
    struct Entry {
        std::type_index kind;
        Read read;
        std::vector<std::string> labels;
        std::weak_ptr<AssetLoad> load = {};
    };

    LoadHandle Load(const std::string& key, std::type_index kind);
    LoadHandle LoadImmediately(const std::string& key, std::type_index kind);
    // Null if the asset exists, or if there is no replacement.
    std::shared_ptr<const LoadedAsset> FindReplacement(const std::string& key, std::type_index kind) const;
    std::shared_ptr<const LoadedAsset> ReadAsset(const std::string& key, std::type_index kind);
    Task<LoadHandle> FinishAsync(LoadHandle load);
    std::vector<std::string> KeysOf(const std::string& name) const;
    std::set<std::string> ResolveLabels(const std::vector<std::string>& names) const;
    AssetFault FaultOf(const std::set<std::string>& names);

    std::map<std::string, Entry> _entries;
    std::map<std::type_index, std::shared_ptr<const LoadedAsset>> _replacements;
    std::map<std::string, AssetFault> _faults;
    std::vector<LoadHandle> _kept;
};

} // namespace vettle
