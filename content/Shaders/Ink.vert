#include "Bones.glsl"

uniform float width;   // of the line, in world units
uniform float behind;  // sets the line back a little: whole lines instead of dashes where shapes touch

void main() {
    gl_Position = viewProjection * vec4(placed(position) + turned(hull) * width * finish.w / 255.0, 1.0);
    gl_Position.z += behind * gl_Position.w;
}
