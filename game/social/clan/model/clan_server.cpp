#include "game/social/clan/model/clan_server.h"

namespace game {

void ClanServer::RequestGetClan(const UGetClan& u, Action<DGetClan&> callback) {
    MakeRequest(ServerAPI::RequestGetClan, u, std::move(callback));
}

void ClanServer::RequestSearchClan(const USearchClan& u, Action<DSearchClan&> callback) {
    MakeRequest(ServerAPI::RequestSearchClan, u, std::move(callback));
}

void ClanServer::RequestRefreshSuggest(const URefreshSuggest& u, Action<DRefreshSuggest&> callback) {
    MakeRequest(ServerAPI::RequestRefreshSuggest, u, std::move(callback));
}

void ClanServer::RequestCreateClan(const UCreateClan& u, Action<DCreateClan&> callback) {
    MakeRequest(ServerAPI::RequestCreateClan, u, std::move(callback));
}

void ClanServer::RequestJoinClan(const UJoinClan& u, Action<DJoinClan&> callback) {
    MakeRequest(ServerAPI::RequestJoinClan, u, std::move(callback));
}

void ClanServer::RequestQuitClan(const UQuitClan& u, Action<DQuitClan&> callback) {
    MakeRequest(ServerAPI::RequestQuitClan, u, std::move(callback));
}

void ClanServer::RequestClanDonate(const UClanDonate& u, Action<DClanDonate&> callback) {
    MakeRequest(ServerAPI::RequestClanDonate, u, std::move(callback));
}

void ClanServer::RequestAuditMember(const UAuditMember& u, Action<DAuditMember&> callback) {
    MakeRequest(ServerAPI::RequestAuditMember, u, std::move(callback));
}

void ClanServer::RequestExpelMember(const UExpelMember& u, Action<DExpelMember&> callback) {
    MakeRequest(ServerAPI::RequestExpelMember, u, std::move(callback));
}

void ClanServer::RequestChangeLeader(const UChangeLeader& u, Action<DChangeLeader&> callback) {
    MakeRequest(ServerAPI::RequestChangeLeader, u, std::move(callback));
}

void ClanServer::RequestSubLeader(const USubLeader& u, Action<DSubLeader&> callback) {
    MakeRequest(ServerAPI::RequestSubLeader, u, std::move(callback));
}

void ClanServer::RequestEditClan(const UEditClan& u, Action<DEditClan&> callback) {
    MakeRequest(ServerAPI::RequestEditClan, u, std::move(callback));
}

void ClanServer::RequestRelationship(const URelationship& u, Action<DRelationship&> callback) {
    MakeRequest(ServerAPI::RequestRelationship, u, std::move(callback));
}

}  // namespace game
