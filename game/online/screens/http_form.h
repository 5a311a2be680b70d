#pragma once

#include <any>
#include <functional>
#include <map>
#include <string>

#include "game/online/screens/worker.h"
#include "game/screens/base/my_form_base.h"

namespace game {

/// Runs one request on a worker behind a turning wheel, closes, and hands the result to a step on
/// the UI thread. The request may outlive the screen, so it must own whatever it uses.
class HttpForm final : public MyFormBase {
 public:
  static constexpr int FORMID_HTTP = 909;

  /// What the request leaves for the result step.
  struct ResultData {
    void Add(const std::u16string& key, std::any value) { data_[key] = std::move(value); }
    bool HasKey(const std::u16string& key) const { return data_.contains(key); }
    /// None for a key that holds no such thing.
    template <typename T>
    const T* Get(const std::u16string& key) const {
      return HasKey(key) ? std::any_cast<T>(&data_.at(key)) : nullptr;
    }

    bool Succeed = false;
    std::u16string Error;
    std::exception_ptr Exception;
    std::map<std::u16string, std::any> data_;
  };
  using HttpMethod = std::function<void(ResultData&)>;

  /// Either may be empty. A request fails by raising.
  HttpForm(HttpMethod connectMethod, HttpMethod resultMethod);

  /// Before it is pushed.
  void SetConnectMethod(HttpMethod method) { connectMethod_ = std::move(method); }
  void SetResultMethod(HttpMethod method) { resultMethod_ = std::move(method); }

  /// The wheel, for any screen that waits.
  static void DrawConnect(Graphics& g);

  bool Init() override;
  bool Update() override;
  void Draw(Graphics& g) override;
  bool CheckMainWindow() override { return false; }
  std::u16string ToString() const override { return u"HttpForm"; }

  /// A failure is told to the player in place of the result step.
  bool ProcessError = true;

 private:
  void HandOver(bool succeeded);

  HttpMethod connectMethod_, resultMethod_;
  const std::shared_ptr<ResultData> resultData_ = std::make_shared<ResultData>();
  Worker worker_;
};

}  // namespace game
