/*
 * Computes cross products and unit vectors, and streams a vector as x, y, z.
 */
#include "framework/util/geometry/vector3d.h"

#include "framework/util/math/fast_math.h"
#include "javalib/data_input_stream.h"
#include "javalib/data_output_stream.h"
#include "javalib/exceptions.h"

namespace velmo::loom {

// The new values are complete before they are assigned, so u or v may be this vector.
void Vector3D::Cross(const Vector3D& u, const Vector3D& v) {
  *this = {u.y * v.z - u.z * v.y, u.z * v.x - u.x * v.z, u.x * v.y - u.y * v.x};
}

void Vector3D::Normalize() {
  if (*this == Vector3D()) throw ArithmeticException();
  const float length = FastMath::Sqrt(y * y + x * x + z * z);
  if (length != 0) *this = *this / length;  // the squares of tiny numbers vanish
}

void Vector3D::Serialize(OutputStream& os) const {
  for (float value : {x, y, z}) DataOutputStream(os).WriteFloat(value);
}

void Vector3D::Deserialize(InputStream& stream) {
  // Pointers, so that the members are filled and not copies.
  for (float* value : {&x, &y, &z}) *value = DataInputStream(stream).ReadFloat();
}

}  // namespace velmo::loom
