// Flat things: particles in the world, the interface in the window.
layout(location = 0) in vec3 position;
layout(location = 1) in vec2 pictureAt;
layout(location = 2) in vec4 tint;

uniform mat4 viewProjection;

out vec2 at;
out vec4 color;

void main() {
    gl_Position = viewProjection * vec4(position, 1.0);
    at = pictureAt;
    color = tint;
}
