// Server addresses. Two built-in records list addresses by name, and each role (game, CDN, ...) selects one of them.
// Runtime changes are not persisted, and the network manager picks them up only in SetupConnectSettings.
#pragma once
#include <string>
#include <string_view>
#include <vector>
#include "runtime/base/fields.h"

namespace Norvane {

// Identifies a list entry by name or index.
struct ServerEntry {
    ServerEntry(const char* name) : name(name) {}
    ServerEntry(std::string_view name) : name(name) {}
    ServerEntry(const std::string& name) : name(name) {}
    ServerEntry(int index) : index(index) {}
    std::string_view name;
    int index = -1;
};

class ServerList {
public:
    FIELDS(serverNames, serverIPs)

    int GetServerIndex(ServerEntry entry) const;  // an unknown name selects the first entry
    void SetServerIPDontSave(int index, std::string_view address);

    std::vector<std::string> serverNames, serverIPs;  // full URLs: "https://host/path/"

protected:
    std::string Address(int index) const;
};

class NetworkConnectSettings : public ServerList {
public:
    FIELDS(BASE(ServerList), selectedServerIndex, selectedAssetBundleServerIndex, selectedCdnServerIndex,
           selectedSocketServerIndex, selectedLogServerIndex, selectedBillingServerIndex)
    void AfterRead();

    static NetworkConnectSettings& Instance();
    static std::string Server() { return Instance().Address(Instance().tmpServerIndex); }
    static std::string AssetBundleServer() { return Instance().Address(Instance().tmpAssetBundleServerIndex); }
    static std::string CdnServer() { return Instance().Address(Instance().tmpCdnServerIndex); }
    static std::string SocketServer() { return Instance().Address(Instance().tmpSocketServerIndex); }
    static std::string LogServer() { return Instance().Address(Instance().tmpLogServerIndex); }
    static std::string BillingServer() { return Instance().Address(Instance().tmpBillingServerIndex); }

    void SetServerIndex(ServerEntry entry) { tmpServerIndex = GetServerIndex(entry); }
    void SetAssetBundleServerIndex(ServerEntry entry) { tmpAssetBundleServerIndex = GetServerIndex(entry); }
    void SetCdnServerIndex(ServerEntry entry) { tmpCdnServerIndex = GetServerIndex(entry); }
    void SetSocketServerIndex(ServerEntry entry) { tmpSocketServerIndex = GetServerIndex(entry); }
    void SetLogServerIndex(ServerEntry entry) { tmpLogServerIndex = GetServerIndex(entry); }

    int selectedServerIndex = 0, selectedAssetBundleServerIndex = 0, selectedCdnServerIndex = 0, selectedSocketServerIndex = 0;
    int selectedLogServerIndex = 0, selectedBillingServerIndex = 0;  // not applied: these roles start with the first entry

private:
    int tmpServerIndex = 0, tmpAssetBundleServerIndex = 0, tmpCdnServerIndex = 0, tmpSocketServerIndex = 0;
    int tmpLogServerIndex = 0, tmpBillingServerIndex = 0;

public:
    // Unused interface (docs/architecture.md)
    void SetBillingServerIndex(ServerEntry entry) { tmpBillingServerIndex = GetServerIndex(entry); }
};

class NetworkConnectLogin : public ServerList {
public:
    FIELDS(BASE(ServerList), selectedServerIndex, selectedCdnServerIndex)
    void AfterRead();

    static NetworkConnectLogin& Instance();
    static std::string Server() { return Instance().Address(Instance().tmpServerIndex); }
    static std::string CdnServer() { return Instance().Address(Instance().tmpCdnServerIndex); }

    void SetServerIndex(ServerEntry entry) { tmpServerIndex = GetServerIndex(entry); }
    void SetCdnServerIndex(ServerEntry entry) { tmpCdnServerIndex = GetServerIndex(entry); }

    int selectedServerIndex = 0, selectedCdnServerIndex = 0;

private:
    int tmpServerIndex = 0, tmpCdnServerIndex = 0;
};

// For tests: both records are reloaded on next use.
void ForgetConnectSettings();

}  // namespace Norvane
