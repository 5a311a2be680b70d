#include <cstdio>

#include "game/app/program.h"
#include "host/base/exception.h"
#include "host/base/text.h"
#include "host/program/program.h"

int main(int argc, char** argv) {
  try {
    host::Options options = host::Options::Parse(argc, argv);
    if (options.help) return std::puts(host::Options::Usage()) < 0;
    options.title = "Myrtle Isles";
    return host::Program::Run(options, game::MakeProgram);
  } catch (const host::ArgumentException& wrong) {
    std::fprintf(stderr, "%s\n", host::ToUtf8(wrong.Message()).c_str());
    return 2;
  }
}
