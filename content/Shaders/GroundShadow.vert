// Lays a figure flat on the ground, away from the sun, into a picture of the ground.
#include "Bones.glsl"

uniform vec3 sun;
uniform vec4 area;     // x, z, width and depth of the ground that the picture shows

void main() {
    vec3 at = placed(position);
    vec2 ground = at.xz - sun.xz / sun.y * at.y;
    gl_Position = vec4((ground - area.xy) / area.zw * 2.0 - 1.0, 0.0, 1.0);
}
