in vec2 uv;
in vec4 color;

uniform sampler2D mainTexture;

out vec4 pixel;

void main() { pixel = texture(mainTexture, uv) * color; }
