#pragma once

#include <functional>
#include <string>

namespace tables {

// Modal notices over everything else. The newest stands on the scene's "UITip" ("UITip/Text", "UITip/OK",
// "UITip/Cancel") until one of its buttons is clicked.
class UITipManager {
  public:
    using Answer = std::function<void()>;
    static void ShowTip(const std::string& text, const std::string& okText, const std::string& cancelText,
                        Answer onOk = {}, Answer onCancel = {});
    static void ShowConfirmTip(const std::string& text, const std::string& okText, Answer onOk = {});
    static void ShowConfirm(const std::string& text, Answer onOk = {}) {
        ShowConfirmTip(text, "确定", std::move(onOk));
    }
};

// Covers everything while the player waits for a reply ("UIWaiting"), but not for ever.
class UIWaiting {
  public:
    static void Show();
    static void Close();
};

// A short notice that hides by itself ("UIToast").
class UIToast {
  public:
    static void Show(const std::string& text);
};

}  // namespace tables
