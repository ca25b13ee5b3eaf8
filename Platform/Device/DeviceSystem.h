// Device information, the clipboard, and opening of web and mail addresses.
#pragma once

namespace vettle {

enum class Reachability { None, Carrier, LocalNetwork };

class DeviceSystem {
public:
    virtual ~DeviceSystem() = default;

    // Opens a web page or a new mail. Other kinds of address are refused, since addresses come from outside. Returns
    // false if nothing was opened.
    bool OpenAddress(const std::string& address);
    virtual void SetClipboard(const std::string& text) = 0;
    virtual std::string Clipboard() const = 0;
    virtual void KeepAwake() = 0; // keeps the screen on

    std::string id; // of this installation; it never changes
    std::string version = "1.0.0";
    bool isDebugBuild = false;
    std::string language = "en";
    std::string culture = "en-US";
    // The backend runs inside the game, so it is always reachable on a desktop.
    Reachability reachability = Reachability::LocalNetwork;

protected:
    virtual bool Open(const std::string& address) = 0;
};

class DesktopSystem : public DeviceSystem {
public:
    DesktopSystem(); // takes the language from the desktop

    void SetClipboard(const std::string& text) override;
    std::string Clipboard() const override;
    void KeepAwake() override;

private:
    bool Open(const std::string& address) override;
};

// Records the calls, for tests.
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

// Escapes a text for use in an address. A space becomes "+".
std::string EscapeForAddress(std::string_view text);

} // namespace vettle
