// Takes the stairs out of edges: where neighbours differ, it blends along the edge and never across it.
in vec2 at;
in vec4 color;

uniform sampler2D picture;
uniform vec2 pixelSize;

out vec4 pixel;

float light(vec2 place) { return dot(texture(picture, place).rgb, vec3(0.3, 0.59, 0.11)); }

void main() {
    vec3 own = texture(picture, at).rgb;
    float a = light(at + vec2(-0.5, -0.5) * pixelSize), b = light(at + vec2(0.5, -0.5) * pixelSize);
    float c = light(at + vec2(-0.5, 0.5) * pixelSize), d = light(at + vec2(0.5, 0.5) * pixelSize);
    vec2 across = vec2(b + d - a - c, c + d - a - b);
    float contrast = length(across);
    vec2 along = vec2(-across.y, across.x) / max(contrast, 0.001) * pixelSize;
    vec3 near = texture(picture, at + along * 0.6).rgb + texture(picture, at - along * 0.6).rgb;
    vec3 far = texture(picture, at + along * 1.8).rgb + texture(picture, at - along * 1.8).rgb;
    pixel = vec4(mix(own, own * 0.3 + near * 0.2 + far * 0.15, smoothstep(0.08, 0.3, contrast)), 1.0);
}
