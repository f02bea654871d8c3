in vec4 inSun;
in vec3 inShade;
in vec3 shadowPlace;
in vec2 texturePlace;
in vec3 place;

uniform sampler2D surfacePicture;
uniform sampler2D shadowMap;

out vec4 result;

float sunlight()
{
    vec2 texel = vec2(1.0 / 2048.0);
    float lit = 0.0;
    for (int x = -1; x <= 1; x++)
        for (int y = -1; y <= 1; y++)
            lit += step(shadowPlace.z, texture(shadowMap, shadowPlace.xy + vec2(x, y) * texel).r);
    return lit / 9.0;
}

void main()
{
    vec4 colour = inSun;
#ifdef LIT
    colour.rgb = mix(inShade, colour.rgb, sunlight());
#endif
#ifdef TEXTURED
    vec4 picture = texture(surfacePicture, texturePlace);
    colour = vec4(colour.rgb * picture.rgb, 1.0) * vec4(vec3(colour.a), colour.a * picture.a);
#else
    colour.rgb *= colour.a;
#endif
#ifdef GLOW
    colour.a = 0.0;
#endif
    result = colour;
}
