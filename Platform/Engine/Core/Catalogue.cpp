#include "Platform/Engine/Core/Catalogue.h"

#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Core/Waits.h"
#include "Platform/Values/List.h"

namespace vettle {

std::int64_t AssetLoad::DownloadedBytes() const {
    if (status == LoadStatus::Succeeded) return totalBytes;
    const Duration passed = RealNow() - start;
    return passed < length ? totalBytes * passed.count() / length.count() : 0; // a failed download has none
}

void Catalogue::Add(std::string key, std::type_index kind, Read read, std::vector<std::string> labels) {
    const auto [entry, isNew] = _entries.try_emplace(std::move(key), kind, std::move(read), std::move(labels));
    if (!isNew) throw std::logic_error("two assets have the key " + entry->first);
}

bool Catalogue::Has(const std::string& name, std::type_index kind) const {
    return std::ranges::any_of(KeysOf(name), [&](const std::string& key) { return _entries.at(key).kind == kind; });
}

Task<bool> Catalogue::HasAsync(std::string name, std::type_index kind) {
    co_await NextFrameStart();
    co_return Has(name, kind);
}

// A failed load does not throw: the caller gets an empty reference.
static void Finish(AssetLoad& load, const std::function<void()>& work) {
    try {
        work();
        load.status = LoadStatus::Succeeded;
    } catch (const std::exception& failure) {
        LogWarning(failure.what());
        load.status = LoadStatus::Failed;
    }
    load.finished.Complete();
}

LoadHandle Catalogue::Load(const std::string& key, std::type_index kind) {
    const auto entry = FindReplacement(key, kind) ? _entries.end() : _entries.find(key);
    if (entry != _entries.end())
        if (const auto shared = entry->second.load.lock(); shared && shared->status != LoadStatus::Failed)
            return shared;

    const auto load = std::make_shared<AssetLoad>();
    if (entry != _entries.end()) entry->second.load = load;
    const auto read = [this, load, key, kind] { load->asset = ReadAsset(key, kind); };
    Loop::Current().Post([load, read] { Finish(*load, read); }, _faults[key].delay);
    return load;
}

LoadHandle Catalogue::LoadImmediately(const std::string& key, std::type_index kind) {
    const auto load = std::make_shared<AssetLoad>();
    Finish(*load, [&] { load->asset = ReadAsset(key, kind); });
    return load;
}

std::shared_ptr<const LoadedAsset> Catalogue::FindReplacement(const std::string& key, std::type_index kind) const {
    const auto replacement = _replacements.find(kind);
    const auto entry = _entries.find(key);
    const bool isThere = entry != _entries.end() && entry->second.kind == kind;
    return replacement == _replacements.end() || isThere ? nullptr : replacement->second;
}

std::shared_ptr<const LoadedAsset> Catalogue::ReadAsset(const std::string& key, std::type_index kind) {
    if (auto replacement = FindReplacement(key, kind)) {
        LogError("Nothing of its kind has the key " + key + ", so a plain one takes its place");
        return replacement;
    }
    const auto entry = _entries.find(key);
    if (entry == _entries.end()) throw std::runtime_error("no asset has the key " + key);
    if (_faults[key].fails) throw std::runtime_error("the asset " + key + " cannot be loaded");
    return entry->second.read();
}

std::vector<std::string> Catalogue::Keys() const {
    const auto keys = std::views::keys(_entries);
    return {keys.begin(), keys.end()};
}

std::vector<std::string> Catalogue::LoadedKeys() const {
    std::vector<std::string> keys;
    for (const auto& [key, entry] : _entries)
        if (!entry.load.expired()) keys.push_back(key);
    return keys;
}

// A load that has already finished also takes one frame, so equal loads end in the order of their start.
Task<LoadHandle> Catalogue::FinishAsync(LoadHandle load) {
    co_await NextFrameStart();
    co_await load->finished.Result();
    co_return load;
}

std::vector<std::string> Catalogue::KeysOf(const std::string& name) const {
    std::vector<std::string> keys;
    for (const auto& [key, entry] : _entries)
        if (key == name || HasItem(entry.labels, name)) keys.push_back(key);
    return keys;
}

// Returns the names and the keys behind each label.
std::set<std::string> Catalogue::ResolveLabels(const std::vector<std::string>& names) const {
    std::set<std::string> all(names.begin(), names.end());
    for (const std::string& name : names)
        for (std::string& key : KeysOf(name)) all.insert(std::move(key));
    return all;
}

void Catalogue::SimulateFault(const std::string& name, AssetFault fault) { _faults[name] = fault; }

AssetFault Catalogue::FaultOf(const std::set<std::string>& names) {
    AssetFault sum;
    for (const std::string& name : names) {
        const AssetFault& fault = _faults[name];
        sum.missingBytes += fault.missingBytes;
        sum.delay = std::max(sum.delay, fault.delay);
        sum.fails |= fault.fails;
    }
    return sum;
}

Task<std::int64_t> Catalogue::MissingBytesAsync(std::vector<std::string> names) {
    co_await NextFrameStart();
    for (const std::string& name : names)
        if (KeysOf(name).empty()) throw std::runtime_error("no asset has the key or label " + name);
    const AssetFault fault = FaultOf(ResolveLabels(names));
    if (fault.fails) throw std::runtime_error("the size of the missing content is not known");
    co_return fault.missingBytes;
}

LoadHandle Catalogue::Download(const std::vector<std::string>& names) {
    const std::set<std::string> all = ResolveLabels(names);
    const AssetFault fault = FaultOf(all);
    const auto load = std::make_shared<AssetLoad>();
    load->totalBytes = fault.missingBytes;
    load->start = RealNow();
    load->length = fault.delay;
    const auto work = [this, all] {
        if (FaultOf(all).fails) throw std::runtime_error("the download has failed");
        for (const std::string& name : all) _faults[name].missingBytes = 0;
    };
    Loop::Current().Post([load, work] { Finish(*load, work); }, fault.delay);
    return load;
}

Task<> Catalogue::CleanUpAsync() {
    co_await NextFrameStart();
    if (_faults[kCleanUp].fails) throw std::runtime_error("the clean-up has failed");
}

} // namespace vettle
