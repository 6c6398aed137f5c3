in vec3 sunlit;
in vec3 shaded;
in float alpha;
#ifdef SUN_SHADOWS
in vec3 inSunView;
uniform sampler2D sunDepth;
uniform float texel;
#ifdef FINE_SHADOWS
const int reach = 3;
#else
const int reach = 1;
#endif
#endif
#ifdef DISSOLVE
uniform float Dissolve;
#endif

out vec4 pixel;

#ifdef SUN_SHADOWS
float chance(vec2 cell) { return fract(sin(dot(cell, vec2(127.1, 311.7))) * 43758.5453); }

float clouds(vec2 at) {
    vec2 cell = floor(at), part = smoothstep(0.0, 1.0, at - cell);
    return mix(
        mix(chance(cell), chance(cell + vec2(1, 0)), part.x),
        mix(chance(cell + vec2(0, 1)), chance(cell + vec2(1, 1)), part.x), part.y);
}

// Paints like a brush: broad and fine patches, and less light the farther away from the middle of the board.
float brush(vec2 at) {
    float patches = clouds(at * 14.0) * 0.5 + clouds(at * 37.0) * 0.3 + clouds(at * 210.0) * 0.2;
    return (0.88 + 0.24 * patches) * (1.04 - 0.34 * smoothstep(0.12, 0.42, length(at - 0.5)));
}
#endif

void main() {
#ifdef DISSOLVE
    if (fract(sin(dot(floor(gl_FragCoord.xy * 0.5), vec2(12.9898, 78.233))) * 43758.5453) < Dissolve) discard;
#endif
    float light = 1.0;
#ifdef SUN_SHADOWS
    light = 0.0;
    for (int x = -reach; x <= reach; x++)
        for (int y = -reach; y <= reach; y++)
            light += step(inSunView.z - 0.0012, texture(sunDepth, inSunView.xy + vec2(x, y) * texel).r);
    light /= float((2 * reach + 1) * (2 * reach + 1));
    // What lies outside the shadow map is lit.
    vec3 fromCenter = abs(inSunView - 0.5);
    light = max(light, step(0.498, max(fromCenter.x, max(fromCenter.y, fromCenter.z))));
#endif
    vec3 seen = shaded + sunlit * light;
#ifdef SUN_SHADOWS
    seen *= brush(inSunView.xy);
#endif
    pixel = vec4(seen, alpha);
}
