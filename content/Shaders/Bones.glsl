// What every mesh brings along. Light is worked out for corners, not for pixels: a figure's triangles are that small.
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec3 hull;
layout(location = 3) in vec4 color;     // premultiplied
layout(location = 4) in vec4 finish;     // bone, gloss, glow, ink; 0 to 255

uniform vec4 bones[84];                  // three rows for each of at most 28 bones, into the world
uniform mat4 viewProjection;

vec3 placed(vec3 point) {
    int row = int(finish.x) * 3;
    vec4 at = vec4(point, 1.0);
    return vec3(dot(bones[row], at), dot(bones[row + 1], at), dot(bones[row + 2], at));
}

vec3 turned(vec3 way) {
    int row = int(finish.x) * 3;
    return normalize(vec3(dot(bones[row].xyz, way), dot(bones[row + 1].xyz, way), dot(bones[row + 2].xyz, way)));
}
