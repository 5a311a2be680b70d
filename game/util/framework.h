#pragma once

// The game speaks the framework's names as its own; where both have a name, the game's wins. The
// classes that nearly every header mentions are declared here, so that none needs to include them.

namespace velmo::loom {

class Canvas;
class FormBase;
class Graphics;
class Image;
class InputStream;
class JarInflater;
class OutputStream;
class Property;
class ResourceManager;
class Seb;
class Sprite;
class SurfaceBase;
class TouchComponent;
class TouchEvent;
class TouchOption;

}  // namespace velmo::loom

namespace game {

using namespace velmo::loom;

}  // namespace game
