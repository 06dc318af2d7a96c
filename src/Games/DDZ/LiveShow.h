#pragma once

#include "Games/Table/TablePart.h"
#include "Games/Table/UITable.h"
#include "Shell/WebRequest.h"

namespace tables::DDZ {

// The live show beside the table, which rewards those who keep watching ("CCAV").
class LiveShow : public TablePart {
  public:
    static void buildScene(SceneObject& panel);

    explicit LiveShow(UITable& screen);
    ~LiveShow() override;

  private:
    void showButton(const std::string& shown);
    void OnClickLive();
    void OnClickVideoMode();
    void OnClickAudioMode();
    void OnGetLiveInfoCallback(const WebRequest::Reply& reply);
    void OnGetLiveGainOrangeCallback(const WebRequest::Reply& reply);
    Coroutine GainOrangeProcess(double delay);

    UITable& screen_;
    Tasks gain_orange_;
};

}  // namespace tables::DDZ
