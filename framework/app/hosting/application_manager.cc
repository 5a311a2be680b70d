/*
 * Answers which game runs and how it was started, from the one HostedApplication that booting
 * writes. A null module there stands for the root application, which the name and module lookups
 * replace with MAIN_MODULE.
 */
#include "framework/app/hosting/application_manager.h"

#include "framework/app/hosting/hosted_application.h"
#include "framework/util/reflection/type_info.h"

namespace velmo::loom {

HostedApplication& HostedApplication::Get() {
  static HostedApplication hosted;
  return hosted;
}

const CodeModule* ApplicationManager::Current() {
  return HostedApplication::Get().module;
}

std::string ApplicationManager::CurrentAssemblyName() {
  // Read once, because the atomic could change between the test and the use.
  const CodeModule* current = Current();
  return current ? current->Name() : std::string(MAIN_MODULE);
}

const CodeModule* ApplicationManager::EntryModule() {
  const CodeModule* current = Current();
  return current ? current : CodeModule::Load(MAIN_MODULE);
}

int ApplicationManager::BootArg() {
  return HostedApplication::Get().argument;
}
BootFlags ApplicationManager::BootFlag() {
  return HostedApplication::Get().flags;
}
void ApplicationManager::ResetBootFlag() {
  HostedApplication::Get().flags = BootFlags::Default;
}

}  // namespace velmo::loom
