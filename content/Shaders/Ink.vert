// The inverted-hull outline.
#include "Bones.glsl"

uniform float width;   // of the line, in world units
uniform float behind;  // depth bias: whole lines instead of dashes where shapes touch
uniform float _DepthBias; // of the mesh itself

void main() {
    gl_Position = viewProjection
        * vec4(skinPosition(position) + skinNormal(outlineNormal) * width * surface.w / 255.0, 1.0);
    gl_Position.z += (behind + _DepthBias) * gl_Position.w;
}
