// What the game asks the device itself: who and where it is, addresses to open, the clipboard.
#pragma once

namespace vettle {

enum class Reachability { None, Carrier, LocalNetwork };

class DeviceSystem {
public:
    virtual ~DeviceSystem() = default;

    // A page or a letter and nothing else, since addresses come from outside. False when it is not opened.
    bool OpenAddress(const std::string& address);
    virtual void SetClipboard(const std::string& text) = 0;
    virtual std::string Clipboard() const = 0;
    virtual void KeepAwake() = 0; // the screen stays on

    std::string id; // of this installation, for as long as it lasts
    std::string version = "1.0.0";
    bool isDebugBuild = false;
    std::string language = "en";
    std::string culture = "en-US";
    Reachability reachability = Reachability::LocalNetwork; // the backend is in the game, so a desktop always has it

protected:
    virtual bool Open(const std::string& address) = 0;
};

class DesktopSystem : public DeviceSystem {
public:
    DesktopSystem(); // speaks the language of the desktop

    void SetClipboard(const std::string& text) override;
    std::string Clipboard() const override;
    void KeepAwake() override;

private:
    bool Open(const std::string& address) override;
};

// Writes down what it is asked for.
class RecordedSystem : public DeviceSystem {
public:
    RecordedSystem() { id = "test-device"; }

    void SetClipboard(const std::string& text) override { clipboard = text; }
    std::string Clipboard() const override { return clipboard; }
    void KeepAwake() override { isKeptAwake = true; }

    std::vector<std::string> opened;
    std::string clipboard;
    bool isKeptAwake = false;

private:
    bool Open(const std::string& address) override {
        opened.push_back(address);
        return true;
    }
};

// For a part of an address. A blank becomes "+".
std::string EscapeForAddress(std::string_view text);

} // namespace vettle
