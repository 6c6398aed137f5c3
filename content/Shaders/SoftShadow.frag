// Darkens the ground where its picture shows a shadow; five looks soften the edge.
in vec2 at;
in vec4 color;

uniform sampler2D picture;

out vec4 pixel;

void main() {
    const vec2 a = vec2(0.0045, 0.0012), b = vec2(-0.0018, 0.0030);
    float shadow = texture(picture, at).r * 0.28 + 0.18 * (
        texture(picture, at + a).r + texture(picture, at - a).r + texture(picture, at + b).r + texture(picture, at - b).r);
    pixel = color * shadow;
}
