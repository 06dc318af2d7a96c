#pragma once

#include <cstdint>
#include <functional>
#include <string>

namespace tables {

// Modal questions and notices over everything else, one after another. Each stands on the scene's "UITip"
// ("UITip/Text", "UITip/OK", "UITip/Cancel") until one of its buttons is clicked; what would say the same as
// one of them isn't added. They go with their scene.
class UITipManager {
  public:
    using Answer = std::function<void()>;
    // Each gives the tip's number, by which it can be taken back unanswered.
    static std::uint64_t ShowTip(const std::string& text, const std::string& okText,
                                 const std::string& cancelText, Answer onOk = {}, Answer onCancel = {});
    static std::uint64_t ShowConfirmTip(const std::string& text, const std::string& okText, Answer onOk = {});
    static std::uint64_t ShowConfirm(const std::string& text, Answer onOk = {}) {
        return ShowConfirmTip(text, "确定", std::move(onOk));
    }
    // Asks before something is spent: the second tap of a double tap that brought the question is no answer.
    static std::uint64_t AskToSpend(const std::string& text, const std::string& okText,
                                    const std::string& cancelText, Answer onOk, Answer onCancel = {});
    static void Withdraw(std::uint64_t tip);
    // Whether it still waits for its answer.
    static bool Stands(std::uint64_t tip);
};

// Covers everything while the player waits for a reply ("UIWaiting"), but not for ever.
class UIWaiting {
  public:
    static constexpr double longest = 15;  // seconds
    static constexpr auto text = "请稍候…";
    static void Show();
    static void Close();
};

// A short notice that hides by itself ("UIToast").
class UIToast {
  public:
    static void Show(const std::string& text);
};

}  // namespace tables
