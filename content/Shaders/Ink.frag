out vec4 pixel;

void main() { pixel = vec4(0.13, 0.09, 0.15, 1.0); }
