#include "Platform/Device/DeviceSystem.h"

#include "Platform/Engine/Core/Log.h"

#include <SDL.h>

namespace vettle {

bool DeviceSystem::OpenAddress(const std::string& address) {
    for (const char* scheme : {"https://", "http://", "mailto:"})
        if (address.starts_with(scheme)) return Open(address);
    LogWarning("not an address to open: " + address);
    return false;
}

std::string EscapeForAddress(std::string_view text) {
    static constexpr std::string_view kPlain = "-_.~", kDigits = "0123456789ABCDEF";
    std::string escaped;
    for (const char c : text) {
        const auto byte = static_cast<unsigned char>(c);
        if (c == ' ')
            escaped += '+';
        else if (byte < 0x80 && (std::isalnum(byte) || kPlain.find(c) != kPlain.npos))
            escaped += c;
        else
            escaped += {'%', kDigits[byte >> 4], kDigits[byte & 15]};
    }
    return escaped;
}

template <class T> using SdlPointer = std::unique_ptr<T, decltype(&SDL_free)>;

DesktopSystem::DesktopSystem() {
    const SdlPointer<SDL_Locale> locale(SDL_GetPreferredLocales(), &SDL_free);
    if (!locale || !locale->language) return;
    culture = language = locale->language;
    if (locale->country) culture += std::string("-") + locale->country;
}

void DesktopSystem::SetClipboard(const std::string& text) { SDL_SetClipboardText(text.c_str()); }
std::string DesktopSystem::Clipboard() const {
    const SdlPointer<char> text(SDL_GetClipboardText(), &SDL_free);
    return text ? text.get() : "";
}
void DesktopSystem::KeepAwake() { SDL_DisableScreenSaver(); }
bool DesktopSystem::Open(const std::string& address) { return SDL_OpenURL(address.c_str()) == 0; }

} // namespace vettle
