#pragma once

namespace host {

/// Has the memory that the start will need come in large pages, where the system offers them.
/// Touching it in small ones, some twenty thousand, takes a third of the start on a virtual
/// machine. Only the first call counts, which should come before any thread is started.
void PrepareHeap();

}  // namespace host
