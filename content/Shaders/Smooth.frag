// FXAA-like anti-aliasing: it finds edges by the luma gradient, and blurs along them, never across.
in vec2 uv;
in vec4 color;

uniform sampler2D mainTexture;
uniform vec2 pixelSize;

out vec4 pixel;

float luma(vec2 point) { return dot(texture(mainTexture, point).rgb, vec3(0.3, 0.59, 0.11)); }

void main() {
    vec3 center = texture(mainTexture, uv).rgb;
    float a = luma(uv + vec2(-0.5, -0.5) * pixelSize), b = luma(uv + vec2(0.5, -0.5) * pixelSize);
    float c = luma(uv + vec2(-0.5, 0.5) * pixelSize), d = luma(uv + vec2(0.5, 0.5) * pixelSize);
    vec2 across = vec2(b + d - a - c, c + d - a - b);
    float contrast = length(across);
    vec2 along = vec2(-across.y, across.x) / max(contrast, 0.001) * pixelSize;
    vec3 near = texture(mainTexture, uv + along * 0.6).rgb + texture(mainTexture, uv - along * 0.6).rgb;
    vec3 far = texture(mainTexture, uv + along * 1.8).rgb + texture(mainTexture, uv - along * 1.8).rgb;
    pixel = vec4(mix(center, center * 0.3 + near * 0.2 + far * 0.15, smoothstep(0.08, 0.3, contrast)), 1.0);
}
