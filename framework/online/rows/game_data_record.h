#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "javalib/bytes.h"

// This game keeps no rows with the service.
namespace velmo::loom {

class InputStream;
class OutputStream;

/// One of a player's rows in the service's table: values to write, and names whose values are
/// asked for. A value that came back hides one of the same name that was to be written.
class GameDataRecord {
 public:
  struct Data {
    std::u16string name_;
    std::optional<Bytes> value_;
    bool toset_ = false;     // to write; else asked for
    bool acquired_ = false;  // asked for, and answered
    bool operator==(const Data&) const = default;
  };

  GameDataRecord() = default;
  /// `insert` makes a new row on the server; without it one that is there is updated.
  GameDataRecord(int friendId, int number, bool insert)
      : friendId_(friendId), number_(number), isInsert_(insert) {}
  GameDataRecord(int friendId, int number, std::u16string_view list, bool insert);
  // The player's own row; a `FormatException` before the first login.
  GameDataRecord(int number, bool insert);
  GameDataRecord(int number, std::u16string_view list, bool insert);

  /// "a,b=1": asks for a, writes b.
  void AddList(std::u16string_view list);
  /// Asks for a value.
  void Add(std::u16string_view name);
  void Add(std::u16string_view name, std::optional<Bytes> data);
  void Add(std::u16string_view name, std::u16string_view value);
  void Add(std::u16string_view name, int64_t value);
  /// The answer to a name that was asked for.
  void Acquire(std::u16string_view name, std::optional<Bytes> data);

  bool Contains(std::u16string_view name) const { return Find(name) != nullptr; }
  std::optional<Bytes> GetData(std::u16string_view name) const;
  std::optional<std::u16string> GetString(std::u16string_view name) const;
  // The smallest number of the type when there is no value.
  int32_t GetInteger(std::u16string_view name) const;
  int64_t GetValue(std::u16string_view name) const;
  // False, with `def` in `to`, when the row doesn't contain the name.
  bool TryGetData(std::u16string_view name, std::optional<Bytes>& to,
                  std::optional<Bytes> def) const;
  bool TryGetString(std::u16string_view name, std::optional<std::u16string>& to,
                    std::optional<std::u16string> def) const;
  bool TryGetInteger(std::u16string_view name, int32_t& to, int32_t def) const;
  bool TryGetValue(std::u16string_view name, int64_t& to, int64_t def) const;

  int GetUserId() const { return userId_; }
  int GetFriendId() const { return friendId_; }
  int GetNumber() const { return number_; }
  bool IsInsert() const { return isInsert_; }
  /// After a request: whether the server answered for it.
  bool Exist() const { return exist_; }
  void SetExist(bool exist) { exist_ = exist; }
  std::vector<std::u16string> GetNames() const;
  bool IsEmpty() const { return dataSet_.empty(); }

  /// Only what is to be written, or only what is asked for. Names with a "." belong to other
  /// tables, and are never written.
  GameDataRecord Copy(bool to_set) const;
  GameDataRecord Copy() const { return Clone(); }
  GameDataRecord Clone() const;

  std::u16string ToString() const;
  void Serialize(OutputStream& os) const;
  void Deserialize(InputStream& stream);
  /// As a request carries it.
  void Pack(OutputStream& os) const;

  bool operator==(const GameDataRecord&) const = default;

 private:
  const Data* Find(std::u16string_view name) const;
  Data* FindEntry(std::u16string_view name, bool toset);

  int userId_ = -1, friendId_ = -1, number_ = 0;
  std::vector<Data> dataSet_;
  bool exist_ = true, isInsert_ = true;
};

}  // namespace velmo::loom
