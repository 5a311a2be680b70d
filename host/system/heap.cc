#include "host/system/heap.h"

#include <malloc.h>
#include <sys/mman.h>
#include <unistd.h>

#include <cstdint>
#include <cstdlib>
#include <utility>

namespace host {
namespace {

constexpr int kMegabyte = 1 << 20;
constexpr int kReserve = 192 * kMegabyte;      // only addresses, until they are used
constexpr int kLargestBlock = 32 * kMegabyte;  // the most that the allocator takes from its heap

uintptr_t EndOfHeap() {
  return reinterpret_cast<uintptr_t>(sbrk(0)) & -static_cast<uintptr_t>(getpagesize());
}

}  // namespace

void PrepareHeap() {
  static bool prepared = false;
  if (std::exchange(prepared, true)) return;
  // Workers and large pictures would otherwise get regions of their own, in small pages.
  mallopt(M_ARENA_MAX, 1);
  mallopt(M_MMAP_THRESHOLD, kLargestBlock);
  mallopt(M_TOP_PAD, kReserve);

  const uintptr_t from = EndOfHeap();
  void* volatile growth = std::malloc(kLargestBlock / 2);  // volatile, or it is optimised away
  // A refusal only leaves the pages small.
  madvise(reinterpret_cast<void*>(from), EndOfHeap() - from, MADV_HUGEPAGE);
  std::free(growth);
}

}  // namespace host
