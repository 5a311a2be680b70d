/*
 * Parses the command line, registers the configuration and lets the host run the application,
 * whose result becomes the exit code.
 */
#include <cstdio>

#include "demo/application.h"
#include "demo/demo_config.h"
#include "host/base/exception.h"
#include "host/base/text.h"
#include "host/program/program.h"

int main(int argc, char** argv) {
  try {
    const host::Options options = host::Options::Parse(argc, argv);
    // puts is negative only on failure, so printed help exits with 0 and a failed print with 1.
    if (options.help) return std::puts(host::Options::Usage()) < 0;
    DemoConfig::Register();
    return host::Program::Run(options, [] { return std::make_unique<demo::Application>(); });
  } catch (const host::ArgumentException& wrong) {
    std::fprintf(stderr, "%s\n", host::ToUtf8(wrong.Message()).c_str());
    return 2;
  }
}
