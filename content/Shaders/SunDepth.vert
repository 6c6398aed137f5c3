#include "Bones.glsl"

void main() { gl_Position = viewProjection * vec4(placed(position), 1.0); }
