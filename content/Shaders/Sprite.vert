// Textured quads: particles in the world, the UI in the window.
layout(location = 0) in vec3 position;
layout(location = 1) in vec2 vertexUv;
layout(location = 2) in vec4 tint;

uniform mat4 viewProjection;

out vec2 uv;
out vec4 color;

void main() {
    gl_Position = viewProjection * vec4(position, 1.0);
    uv = vertexUv;
    color = tint;
}
