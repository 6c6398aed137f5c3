// A picture on a mesh, unlit. A bitmap's first row is its top, while texture coordinates count from the bottom.
in vec2 uv;

uniform sampler2D mainTexture;
uniform vec4 _MainTex_ST; // scale, then offset
uniform vec4 Tint;

out vec4 pixel;

void main() {
    vec2 at = uv * _MainTex_ST.xy + _MainTex_ST.zw;
    pixel = texture(mainTexture, vec2(at.x, 1.0 - at.y)) * vec4(Tint.rgb * Tint.a, Tint.a);
}
