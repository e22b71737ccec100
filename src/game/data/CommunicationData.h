#pragma once
#include "game/gameNamespace.h"
#include "platform/base/Object.h"
#include "platform/data/Map.h"
#include "platform/data/Xml.h"

namespace game {

// The contents of "game/comm.xml": the hosts of the game's site and the addresses of its scripts. What the file does
// not name is empty.
class CommunicationData : public Object {
public:
    explicit CommunicationData(const Xml& config = {}) { parseCommConfigXML(config); }

    std::string gameHost, fileHost, staticHost, adHost;
    std::string sfsHost; // The multiplayer server.

    void parseCommConfigXML(const Xml& config);
    void setupPHPDict(const Xml& config);     // Reads the scripts' addresses.
    void assignHostConfig(const Xml& config); // Reads the production hosts or the test hosts.
    void deriveBrowserHost();                 // Makes the host that the program was loaded from the game host.

    const std::string& baseURL() const { return urls_["base"]; }
    const std::string& trackerURL() const { return urls_["tracker"]; }
    const std::string& AMFPHPGatewayURL() const { return urls_["amfphp"]; }
    const std::string& startedIslandsURL() const { return urls_["started_islands"]; }
    const std::string& embedInfoURL() const { return urls_["getEmbedInfo"]; }
    const std::string& changeLookURL() const { return urls_["changeLook"]; }
    const std::string& visitSceneURL() const { return urls_["visitScene"]; }
    const std::string& takePhotoURL() const { return urls_["takePhoto"]; }
    const std::string& saveFeedItemURL() const { return urls_["saveFeedItem"]; }
    const std::string& partialRegistrationURL() const { return urls_["partialRegistration"]; }
    const std::string& getClosetLooksURL() const { return urls_["getClosetLooks"]; }
    const std::string& saveClosetLookURL() const { return urls_["saveLookToCloset"]; }
    const std::string& deleteClosetLookURL() const { return urls_["deleteLookFromCloset"]; }
    const std::string& surveyURL() const { return urls_["survey"]; }
    const std::string& saveBinaryFileURL() const { return urls_["saveBinaryFile"]; }
    const std::string& loginURL() const { return urls_["login"]; }

private:
    Map<std::string> urls_;
};

} // namespace game
