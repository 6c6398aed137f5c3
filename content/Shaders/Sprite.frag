in vec2 at;
in vec4 colour;

uniform sampler2D picture;

out vec4 pixel;

void main() { pixel = texture(picture, at) * colour; }
