#pragma once

#include <cstddef>
#include <iterator>
#include <memory>
#include <ranges>
#include <string_view>
#include <utility>
#include <vector>

namespace game {

[[noreturn]] void ThrowNoSuchRow(std::string_view table, int index);

/// The rows of one table by entry number. An entry may be empty; going through the table skips
/// those. Rows never move, so pointers to them stay good until the table is read again.
template <typename Row>
class Table {
  using Entries = std::vector<std::unique_ptr<Row>>;

 public:
  class Iterator {
   public:
    using iterator_category = std::forward_iterator_tag;
    using value_type = Row;
    using difference_type = std::ptrdiff_t;

    Iterator() = default;
    Iterator(typename Entries::const_iterator at, typename Entries::const_iterator end)
        : at_(at), end_(end) {
      while (at_ != end_ && !*at_) ++at_;
    }
    Row& operator*() const { return **at_; }
    Row* operator->() const { return at_->get(); }
    Iterator& operator++() { return *this = Iterator(at_ + 1, end_); }
    Iterator operator++(int) { return std::exchange(*this, Iterator(at_ + 1, end_)); }
    bool operator==(const Iterator&) const = default;

   private:
    typename Entries::const_iterator at_;
    typename Entries::const_iterator end_;
  };

  /// `rowName` says in messages what a row is.
  explicit Table(std::string_view rowName) : rowName_(rowName) {}

  /// Raises `OutOfRangeException` where there is no row.
  Row& operator[](int index) const {
    Require(index);
    return *Find(index);
  }
  void Require(int index) const {
    if (!Has(index)) ThrowNoSuchRow(rowName_, index);
  }
  /// Null where there is no row.
  Row* Find(int index) const {
    return index >= 0 && index < size() ? entries_[static_cast<size_t>(index)].get() : nullptr;
  }
  bool Has(int index) const { return Find(index) != nullptr; }

  /// Empty entries count.
  int size() const { return static_cast<int>(entries_.size()); }
  bool empty() const { return entries_.empty(); }
  Iterator begin() const { return {entries_.begin(), entries_.end()}; }
  Iterator end() const { return {entries_.end(), entries_.end()}; }

  /// Takes the place of the row that stood there.
  Row& Put(int index, Row row) {
    if (index < 0) ThrowNoSuchRow(rowName_, index);
    if (index >= size()) entries_.resize(static_cast<size_t>(index) + 1);
    return *(entries_[static_cast<size_t>(index)] = std::make_unique<Row>(std::move(row)));
  }

 private:
  std::string_view rowName_;
  Entries entries_;
};

}  // namespace game

/// Its size counts the empty entries, which iterators pass over.
template <typename Row>
inline constexpr bool std::ranges::disable_sized_range<game::Table<Row>> = true;
