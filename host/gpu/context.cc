/*
 * Sets up a GL context through EGL on Mesa's surfaceless platform. The constructor opens the
 * display, tries desktop OpenGL 3.3, then OpenGL ES 3.0, and makes the result current on the
 * calling thread; it throws if no display or context can be had. As there is no default surface,
 * drawing has to go to framebuffer objects.
 */
#include "host/gpu/context.h"

#include <epoxy/egl.h>

#include "host/base/exception.h"

namespace host {

// Defined here so that the header needs no EGL; the destructor stands in this file because
// `unique_ptr` needs the whole type to delete it.
struct HeadlessContext::Egl {
  EGLDisplay display = EGL_NO_DISPLAY;
  EGLContext context = EGL_NO_CONTEXT;
};

namespace {

// Each failed step returns EGL_NO_CONTEXT rather than throwing, so that the caller can try another
// API.
EGLContext CreateContext(EGLDisplay display, EGLenum api, EGLint renderable, int major, int minor) {
  // The bound API decides which kind of context `eglCreateContext` makes, so it is bound first.
  if (!eglBindAPI(api)) return EGL_NO_CONTEXT;
  // A surface type of 0 asks for no kind of surface; left out, it would default to configurations
  // that can draw to windows.
  const EGLint wanted[] = {EGL_SURFACE_TYPE, 0, EGL_RENDERABLE_TYPE, renderable, EGL_NONE};
  EGLConfig config = nullptr;
  EGLint count = 0;
  // The call also succeeds when nothing matches, hence the look at `count`.
  if (!eglChooseConfig(display, wanted, &config, 1, &count) || count == 0) return EGL_NO_CONTEXT;
  const EGLint version[] = {EGL_CONTEXT_MAJOR_VERSION, major, EGL_CONTEXT_MINOR_VERSION, minor,
                            EGL_NONE};
  return eglCreateContext(display, config, EGL_NO_CONTEXT, version);
}

}  // namespace

HeadlessContext::HeadlessContext() : egl_(std::make_unique<Egl>()) {
  egl_->display =
      eglGetPlatformDisplayEXT(EGL_PLATFORM_SURFACELESS_MESA, EGL_DEFAULT_DISPLAY, nullptr);
  if (egl_->display == EGL_NO_DISPLAY || !eglInitialize(egl_->display, nullptr, nullptr)) {
    throw InvalidOperationException(
        u"No way to draw without a window: EGL has no surfaceless display here. Install Mesa's "
        u"drivers (libegl1, libgl1-mesa-dri).");
  }
  egl_->context = CreateContext(egl_->display, EGL_OPENGL_API, EGL_OPENGL_BIT, 3, 3);
  if (egl_->context == EGL_NO_CONTEXT) {
    egl_->context = CreateContext(egl_->display, EGL_OPENGL_ES_API, EGL_OPENGL_ES3_BIT, 3, 0);
  }
  if (egl_->context == EGL_NO_CONTEXT ||
      !eglMakeCurrent(egl_->display, EGL_NO_SURFACE, EGL_NO_SURFACE, egl_->context)) {
    throw InvalidOperationException(u"Neither OpenGL 3.3 nor OpenGL ES 3.0 is available.");
  }
}

void HeadlessContext::Ensure() {
  static HeadlessContext* context = nullptr;  // never deleted, like the renderer that uses it
  if (!context) context = new HeadlessContext;
}

HeadlessContext::~HeadlessContext() {
  // Let go of first, because a context that is still current is only marked for destruction. The
  // display comes last, as both calls before it need it.
  eglMakeCurrent(egl_->display, EGL_NO_SURFACE, EGL_NO_SURFACE, EGL_NO_CONTEXT);
  eglDestroyContext(egl_->display, egl_->context);
  eglTerminate(egl_->display);
}

}  // namespace host
