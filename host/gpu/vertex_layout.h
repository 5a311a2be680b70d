#pragma once

namespace host {

/// Tells the bound vertex array that its bound buffer holds one `Vertex` after another. All draws
/// share this layout, since a change of it costs the driver more than a small draw does.
void DeclareVertexLayout();

}  // namespace host
