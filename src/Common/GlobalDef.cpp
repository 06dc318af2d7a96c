/*
 * Fills the service settings from text or from the environment, and builds the lobby addresses out
 * of them. Both sources go through the one SETTINGS table, so they know the same names.
 */
#include "Common/GlobalDef.h"

#include <cstdlib>
#include <sstream>

#include "Common/ACommonFunc.h"
#include "Engine/World.h"

namespace tables {

// Pairs each name with a pointer to its member. A new setting needs a field in ServiceSettings and
// a row here.
static constexpr struct {
    const char* name;
    std::string ServiceSettings::*value;
} SETTINGS[] = {
    {"SERVER_IP", &ServiceSettings::SERVER_IP},
    {"VEMO_SERVER_IP", &ServiceSettings::VEMO_SERVER_IP},
    {"PAY_SERVER_IP", &ServiceSettings::PAY_SERVER_IP},
    {"CENTER_SERVER_IP", &ServiceSettings::CENTER_SERVER_IP},
    {"APPKEY", &ServiceSettings::APPKEY},
};

ServiceSettings parseServiceSettings(std::string_view text) {
    ServiceSettings settings;
    std::istringstream lines{std::string(text)};
    for (std::string name, value; std::getline(lines, value);) {
        // Splits at the first equals sign only, so "APPKEY=a=b" gives the value "a=b".
        const std::size_t equals = value.find('=');
        if (equals == value.npos) {
            continue;
        }
        name = trim(value.substr(0, equals));
        for (const auto& setting : SETTINGS) {
            if (name == setting.name) {
                // When a name comes twice, the later line wins.
                settings.*setting.value = trim(value.substr(equals + 1));
            }
        }
    }
    return settings;
}

const ServiceSettings& serviceSettings() {
    auto& world = World::current();
    // The environment is read only while the World has no settings yet; later changes to the
    // variables go unnoticed.
    if (const auto* settings = world.find<ServiceSettings>()) {
        return *settings;
    }
    auto& settings = world.single<ServiceSettings>();
    for (const auto& setting : SETTINGS) {
        // An unset variable gives null, which must not be assigned to a string.
        if (const char* value = std::getenv(setting.name)) {
            settings.*setting.value = value;
        }
    }
    return settings;
}

static std::string assetAddress(const ServiceSettings& settings, const char* path) {
    // Without this test an unset host would give ":8100/index.html" instead of an empty address.
    return settings.SERVER_IP.empty() ? "" : settings.SERVER_IP + ":8100" + path;
}

std::string ASSETBUNDLE_SERVER(const ServiceSettings& settings) {
    return assetAddress(settings, "");
}
std::string ROOM_URL(const ServiceSettings& settings) {
    return assetAddress(settings, "/index.html");
}
std::string DOWNLOAD_SERVER_URL(const ServiceSettings& settings) {
    return assetAddress(settings, "/download.html");
}

}  // namespace tables
