#include "Bones.glsl"

void main() { gl_Position = viewProjection * vec4(skinPosition(position), 1.0); }
