// Darkens the ground by the shadow mask; five taps soften the edge.
in vec2 uv;
in vec4 color;

uniform sampler2D mainTexture;

out vec4 pixel;

void main() {
    const vec2 a = vec2(0.0045, 0.0012), b = vec2(-0.0018, 0.0030);
    float shadow = texture(mainTexture, uv).r * 0.28 + 0.18 * (
        texture(mainTexture, uv + a).r + texture(mainTexture, uv - a).r
        + texture(mainTexture, uv + b).r + texture(mainTexture, uv - b).r);
    pixel = color * shadow;
}
