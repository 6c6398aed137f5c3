// Projects a figure along the sun's direction into the ground's shadow mask.
#include "Bones.glsl"

uniform vec3 sun;
uniform vec4 area;     // x, z, width and depth of the ground that the mask covers

void main() {
    vec3 world = skinPosition(position);
    vec2 ground = world.xz - sun.xz / sun.y * world.y;
    gl_Position = vec4((ground - area.xy) / area.zw * 2.0 - 1.0, 0.0, 1.0);
}
