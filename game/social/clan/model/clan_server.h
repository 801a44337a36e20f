// The commands that the clan view-model sends. A callback runs after the response has been merged, whatever its return code.
#pragma once
#include "game/ui/screen.h"

namespace game {

class IClanServer {
public:
    virtual ~IClanServer() = default;

    virtual void RequestGetClan(const UGetClan& u, Action<DGetClan&> callback) = 0;
    virtual void RequestSearchClan(const USearchClan& u, Action<DSearchClan&> callback) = 0;
    virtual void RequestRefreshSuggest(const URefreshSuggest& u, Action<DRefreshSuggest&> callback) = 0;
    virtual void RequestCreateClan(const UCreateClan& u, Action<DCreateClan&> callback) = 0;
    virtual void RequestJoinClan(const UJoinClan& u, Action<DJoinClan&> callback) = 0;
    virtual void RequestQuitClan(const UQuitClan& u, Action<DQuitClan&> callback) = 0;
    virtual void RequestClanDonate(const UClanDonate& u, Action<DClanDonate&> callback) = 0;
    virtual void RequestAuditMember(const UAuditMember& u, Action<DAuditMember&> callback) = 0;
    virtual void RequestExpelMember(const UExpelMember& u, Action<DExpelMember&> callback) = 0;
    virtual void RequestChangeLeader(const UChangeLeader& u, Action<DChangeLeader&> callback) = 0;
    virtual void RequestSubLeader(const USubLeader& u, Action<DSubLeader&> callback) = 0;
    virtual void RequestEditClan(const UEditClan& u, Action<DEditClan&> callback) = 0;
    virtual void RequestRelationship(const URelationship& u, Action<DRelationship&> callback) = 0;
};

class ClanServer : public IClanServer {
public:
    void RequestGetClan(const UGetClan& u, Action<DGetClan&> callback) override;
    void RequestSearchClan(const USearchClan& u, Action<DSearchClan&> callback) override;
    void RequestRefreshSuggest(const URefreshSuggest& u, Action<DRefreshSuggest&> callback) override;
    void RequestCreateClan(const UCreateClan& u, Action<DCreateClan&> callback) override;
    void RequestJoinClan(const UJoinClan& u, Action<DJoinClan&> callback) override;
    void RequestQuitClan(const UQuitClan& u, Action<DQuitClan&> callback) override;
    void RequestClanDonate(const UClanDonate& u, Action<DClanDonate&> callback) override;
    void RequestAuditMember(const UAuditMember& u, Action<DAuditMember&> callback) override;
    void RequestExpelMember(const UExpelMember& u, Action<DExpelMember&> callback) override;
    void RequestChangeLeader(const UChangeLeader& u, Action<DChangeLeader&> callback) override;
    void RequestSubLeader(const USubLeader& u, Action<DSubLeader&> callback) override;
    void RequestEditClan(const UEditClan& u, Action<DEditClan&> callback) override;
    void RequestRelationship(const URelationship& u, Action<DRelationship&> callback) override;

private:
    template <class U, class D> static void MakeRequest(const Command<U, D>& request, const U& u, Action<D&> callback) {
        request(u, std::move(callback));
    }
};

}  // namespace game
