#pragma once

#include <cstdint>
#include <exception>
#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace velmo::loom {

class Image;
class Material;

struct LogListener {
  virtual ~LogListener() = default;
  virtual void OnRecvLog(const std::u16string& log) = 0;
};

/// The one channel for messages to the developer. They reach the console while `Config::PRINT` is
/// on; otherwise a call costs only its text. Messages go out as they are: whoever wants a prefix
/// writes it. Any thread may log; what records drawing belongs to the UI thread.
///
/// In a catch block: `Log::Info(u"load", e)`, which says "IllegalFile:load". What is logged as a
/// failure also reaches `host::Failures`; what is the ordinary way of things is logged as a text.
class Log {
 public:
  static void Print(std::u16string_view text);
  static void Println(std::u16string_view text) { Print(text); }

  /// Logs the message, then the failure in full. Answers the message with the failure's short name
  /// in front.
  static std::u16string Info(std::u16string_view text);
  static std::u16string Info(std::u16string_view text, const std::exception& failure);
  static void Info(const std::exception& failure);

  /// As `Info`, and tells the listener, also while nothing is printed.
  static std::u16string Error(std::u16string_view text);
  static std::u16string Error(std::u16string_view text, const std::exception& failure);
  static void Error(const std::exception& failure);
  /// None clears it. The listener is called on the thread that reports.
  static void SetListener(LogListener* listener);

  // A text that survives restarts; it grows until it is deleted. Callers wait for the UI thread.
  static constexpr std::u16string_view PREF_LOG = u"@PREF_LOG";
  static void Write(std::u16string_view text);
  static std::u16string Read();
  static void Delete();

  // How often was drawn with what, and which meshes where: recorded between start and end. What
  // was recorded stays until the next start.
  struct MeshLog {
    std::u16string Image;
    float X, Y, Z;
  };
  static inline bool IsLoggingDrawCall = false;
  static inline bool IsLoggingMesh = false;

  static void StartLogDrawCall();
  static void AddLogDrawCall(std::u16string_view name, int32_t count);
  static void AddLogDrawCall(const Image& image, int32_t count);
  static void AddLogDrawCall(const Material* material, int32_t count);
  static const std::map<std::u16string, int32_t, std::less<>>& EndLogDrawCall();
  static void StartLogMesh();
  static void AddLogMesh(std::u16string_view name, float x, float y, float z);
  static void AddLogMesh(const Image& image, float x, float y, float z);
  static const std::vector<MeshLog>& EndLogMesh();
};

}  // namespace velmo::loom
