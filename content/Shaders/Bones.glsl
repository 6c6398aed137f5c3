// Vertex attributes and skinning, with one bone per vertex.
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec3 outlineNormal;
layout(location = 3) in vec4 color;     // premultiplied
layout(location = 4) in vec4 surface;   // bone, gloss, glow, outline; 0 to 255

uniform vec4 bones[84];                  // the bone-to-world matrices of up to 28 bones, three rows each
uniform mat4 viewProjection;
uniform vec4 _ShakeSize;                 // sway: the displacement per unit of the vertex's height

vec3 skinPosition(vec3 point) {
    int row = int(surface.x) * 3;
    vec4 local = vec4(point, 1.0);
    return vec3(dot(bones[row], local), dot(bones[row + 1], local), dot(bones[row + 2], local))
        + _ShakeSize.xyz * point.y;
}

vec3 skinNormal(vec3 direction) {
    int row = int(surface.x) * 3;
    return normalize(
        vec3(dot(bones[row].xyz, direction), dot(bones[row + 1].xyz, direction), dot(bones[row + 2].xyz, direction)));
}
