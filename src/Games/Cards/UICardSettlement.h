#pragma once

#include <string>

#include "Games/Table/ResultScreen.h"
#include "Shell/ScriptPanel.h"

namespace tables {

// The settlement of a card table's round, with its ways on: the next round, another table, or out.
class UICardSettlement : public UISettlement {
  public:
    using UISettlement::UISettlement;

    virtual void OnClickNext();
    void OnClickChangeTable();
    void OnClickQuitRoom();

  protected:
    Ref<SceneObject> need(const std::string& path) const { return ScriptPanel(*root_).need(path); }

    bool isRecord = false;
};

}  // namespace tables
