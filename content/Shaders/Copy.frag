// Copies a picture of the target's own size. On a software rasterizer, filtering would cost more than the copy.
in vec2 uv;
in vec4 color;

uniform sampler2D mainTexture;

out vec4 pixel;

void main() { pixel = texelFetch(mainTexture, ivec2(uv * vec2(textureSize(mainTexture, 0))), 0); }
