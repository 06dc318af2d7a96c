#pragma once

#include <deque>

#include "Games/Table/TablePart.h"
#include "Games/Table/UITable.h"
#include "Shell/WebRequest.h"

namespace tables {

// Red envelopes: those to grab after another player's big win, who has grabbed one, and what the player got.
class RedEnvelopes : public TablePart {
  public:
    static void buildScene(SceneObject& panel);

    explicit RedEnvelopes(UITable& screen);

    void onUserOpenRedPackageCallback(int wRedID) override;
    void onUserRedPacketSuccessCallback(std::uint32_t dwUserID, int wKindID, int wRedID,
                                        const std::string& szName) override;

  private:
    void addEnvelope(int wRedID);
    void OnGetRedPackListCallback(const WebRequest::Reply& reply);
    void OnGetReceiveRedEnvelopInfo(const WebRequest::Reply& reply);
    Coroutine RedPackageAnimCoroutine();
    Coroutine scrollList();
    Coroutine ReceiveRedEnvelopCoroutine();

    UITable& screen_;
    std::deque<int> RedPackageId;                 // lists to show, one after another
    std::deque<std::string> ReceiveRedEnvelopId;  // amounts to show
    CoroutineHandle lists_, scroll_, grabs_;
    Tasks shown_;
};

}  // namespace tables
