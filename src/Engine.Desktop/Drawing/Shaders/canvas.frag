in vec2 texturePlace;
in vec4 tint;
in vec2 place;

uniform sampler2D surfacePicture;
uniform vec4 clip;

out vec4 result;

void main()
{
#ifdef CLIPPED
    if (place.x < clip.x || place.y < clip.y || place.x > clip.z || place.y > clip.w)
        discard;
#endif
    result = texture(surfacePicture, texturePlace) * tint;
}
