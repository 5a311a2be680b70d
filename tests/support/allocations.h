#pragma once

/// How often this test program has asked for memory.
int CountAllocations();
