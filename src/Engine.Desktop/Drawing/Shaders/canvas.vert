layout(location = 0) in vec2 position;
layout(location = 1) in vec2 coordinate;
layout(location = 2) in vec4 colour;

uniform mat4 toPicture;

out vec2 texturePlace;
out vec4 tint;
out vec2 place;

void main()
{
    gl_Position = toPicture * vec4(position, 0.0, 1.0);
    texturePlace = coordinate;
    tint = vec4(colour.rgb * colour.a, colour.a);
    place = position;
}
