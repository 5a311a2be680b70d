#pragma once

#include <chrono>
#include <string>
#include <vector>

namespace host {

/// What other threads hand over to the program. The first three calls may come from any thread, the
/// others from the program's own.
class Mailbox {
 public:
  struct Message {
    std::string name;
    std::u16string text;
  };

  static void Send(Message message);
  /// Work waits for the program's thread, and ends its wait.
  static void ReportWork();
  /// The next frame is wanted at once.
  static void OrderFrame();

  /// Empties the box.
  static std::vector<Message> TakeMessages();
  static void WaitForWork(std::chrono::steady_clock::time_point latest);
  static bool IsFrameOrdered();
  /// Fulfils the order, if there is one.
  static void BeginFrame();
};

}  // namespace host
