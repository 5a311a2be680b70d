#include "tests/support/allocations.h"

#include <atomic>
#include <cstdlib>
#include <new>

// On their own, so that the compiler does not see them beside the calls that they serve.

namespace {
std::atomic<int> allocations = 0;
}

int CountAllocations() {
  return allocations;
}

void* operator new(size_t size, const std::nothrow_t&) noexcept {
  ++allocations;
  return std::malloc(size);
}
void* operator new(size_t size) {
  if (void* memory = operator new(size, std::nothrow)) return memory;
  throw std::bad_alloc();
}
void operator delete(void* memory) noexcept {
  std::free(memory);
}
void operator delete(void* memory, size_t) noexcept {
  std::free(memory);
}
