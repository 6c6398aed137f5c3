// Extrudes a mesh along its normals, for outlines, silhouettes and halos.
#include "Bones.glsl"

uniform float width;      // the width of the line, in world units
uniform float behind;     // the depth offset behind the mesh
uniform float _DepthBias; // the depth bias of the mesh itself

void main() {
    gl_Position = viewProjection
        * vec4(skinPosition(position) + skinNormal(outlineNormal) * width * surface.w / 255.0, 1.0);
    gl_Position.z += (behind + _DepthBias) * gl_Position.w;
}
