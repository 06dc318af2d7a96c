#pragma once

#include "Games/Table/TablePart.h"
#include "Games/Table/UITable.h"
#include "Shell/WebRequest.h"

namespace tables {

// The broadcast strip over the table and the badge of open tasks. Both are asked for on entering, and
// again when a round's play begins.
class Broadcasts : public TablePart {
  public:
    // Some games have a button for the app's gold panel, too.
    static void buildScene(SceneObject& panel, bool goldPanel);

    // retry: seconds to the next request after a reply without news.
    Broadcasts(UITable& screen, int retry);

    void onRoundStart() override;
    void ResetAll() override;
    void ask();

  private:
    void OnGetGameMessageCallback(const WebRequest::Reply& reply);
    void OnRedPointDataCallback(const WebRequest::Reply& reply);
    Coroutine dealGameMsg(std::vector<WebRequest::Fields> news);

    UITable& screen_;
    const int retry_;
    int curMessageId = 0;
    Tasks news_;
};

}  // namespace tables
