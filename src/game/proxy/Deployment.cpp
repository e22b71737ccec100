/*
 * Reads the settings of one installation from an XML file into a single Deployment that the whole
 * process shares. load() parses the complete text before it assigns anything, so a file that
 * cannot be opened or parsed leaves the earlier settings in force. Until a load succeeds,
 * current() holds default-constructed settings.
 */
#include "game/proxy/Deployment.h"

#include "app/AppConfig.h"

#include <cstdlib>
#include <fstream>
#include <sstream>

namespace game {

namespace {

MultiplayerHosts multiplayerHosts(const Xml& element) {
    MultiplayerHosts hosts{element.child("developmentHost").text(), element.child("liveHost").text()};
    for (const Xml& site : element.children("liveSite"))
        if (!site.text().empty()) hosts.liveSites.push_back(site.text());
    // strtol gives 0 for text that does not begin with a number, so empty text leaves the port
    // unset, and so do 0, negative numbers and values above 65535 such as 70000.
    const long port = std::strtol(element.child("port").text().c_str(), nullptr, 10);
    if (port > 0 && port <= UINT16_MAX) hosts.port = static_cast<uint16_t>(port);
    return hosts;
}

} // namespace

Deployment Deployment::fromXml(const Xml& root) {
    return {.recordStoreCredential = root.child("recordStoreCredential").text(),
            .accountHomePage = root.child("accountHomePage").text(),
            .activityBase = root.child("activityBase").text(),
            .defaultSecureHost = root.child("defaultSecureHost").text(),
            .errorReportAddress = root.child("errorReportAddress").text(),
            .errorReportKey = root.child("errorReportKey").text(),
            .testAccountUserName = root.child("testAccountUserName").text(),
            .testAccountPassword = root.child("testAccountPassword").text(),
            .dataStore = root.child("dataStore"),
            .site = root.child("site"),
            .multiplayer = multiplayerHosts(root.child("multiplayer"))};
}

Deployment& Deployment::current() {
    static Deployment settings;
    return settings;
}

std::string Deployment::defaultPath() {
    // An empty XDG_CONFIG_HOME counts as unset. With HOME=/home/player the result is
    // /home/player/.config/six-islands/deployment.xml.
    const char *config = std::getenv("XDG_CONFIG_HOME"), *home = std::getenv("HOME");
    return (config && *config ? config : std::string(home ? home : "") + "/.config") + "/six-islands/deployment.xml";
}

std::string Deployment::load(const std::string& nativePath) {
    std::ifstream file(nativePath);
    if (!file) return "cannot read the deployment settings \"" + nativePath + '"';
    std::ostringstream text;
    text << file.rdbuf();
    std::string error;
    const Xml root = Xml::read(text.str(), &error);
    if (!root) return nativePath + ": " + error;
    // Replaces the whole object, so a setting that the new file omits does not keep its earlier
    // value. References obtained from current() stay valid and see the new settings.
    current() = fromXml(root);
    return "";
}

bool Deployment::hasTestAccount() const {
    return !app::AppConfig::production && !testAccountUserName.empty() && !testAccountPassword.empty();
}

} // namespace game
