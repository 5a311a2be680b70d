// Runs a fuzz target over the inputs that are kept, in builds without the fuzzer.

#include <cstddef>
#include <cstdint>
#include <cstdio>
#include <string>

#include "host/files/files.h"

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size);

int main(int, char** arguments) {
  const std::string folder = arguments[1];
  for (const std::string& name : host::ListFiles(folder)) {
    std::printf("%s\n", name.c_str());
    const host::Bytes input = *host::ReadFile(folder + "/" + name);
    LLVMFuzzerTestOneInput(input.data(), input.size());
  }
}
