/*
 * Keeps a pointer to the installed context without owning it; `Install` with null makes `Get`
 * raise again.
 */
#include "game/util/lib/lib_context.h"

#include "javalib/exceptions.h"

namespace game {
namespace {

LibContext* installed = nullptr;

}  // namespace

LibContext& LibContext::Get() {
  if (!installed) throw InvalidOperationException(u"The game's state is not set up yet.");
  return *installed;
}

void LibContext::Install(LibContext* context) {
  installed = context;
}

}  // namespace game
