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
#endif
    pixel = vec4(shaded + sunlit * light, alpha);
}
