// Copies a texture of the same size as the render target, unfiltered. On a software rasterizer, filtering would take
// longer than the copy itself.
in vec2 uv;
in vec4 color;

uniform sampler2D mainTexture;

out vec4 pixel;

void main() { pixel = texelFetch(mainTexture, ivec2(uv * vec2(textureSize(mainTexture, 0))), 0); }
