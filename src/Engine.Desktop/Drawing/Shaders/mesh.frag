#extension GL_ARB_texture_gather : enable

in vec4 inSun;
in vec3 inShade;
in vec3 shadowPlace;
in vec2 texturePlace;
in vec3 place;

uniform sampler2D surfacePicture;
uniform sampler2D shadowMap;

out vec4 result;

uniform float mapSize;

// Four points of the map that meet in a corner, 1 in the sun, 0 in the shadow: the upper left one first, then clockwise.
vec4 sunAround(vec2 corner)
{
#ifdef GL_ARB_texture_gather
    return step(vec4(shadowPlace.z), textureGather(shadowMap, corner / mapSize));
#else
    vec4 depth;
    for (int i = 0; i < 4; i++)
        depth[i] = texture(shadowMap, (corner + vec2(i == 1 || i == 2 ? 0.5 : -0.5, i < 2 ? 0.5 : -0.5)) / mapSize).r;
    return step(vec4(shadowPlace.z), depth);
#endif
}

// Points of the map around this one, the outer ones weighed by how near they are.
float sunlight()
{
    vec2 spot = shadowPlace.xy * mapSize - 0.5;
    vec2 far = fract(spot);
    vec2 corner = floor(spot);
#ifdef QUICK
    // Nine points would take a machine without a graphics card a quarter of its time.
    vec4 a = sunAround(corner + 1.0);
    vec2 rows = mix(a.wx, a.zy, far.x);
    return mix(rows.x, rows.y, far.y);
#else
    vec2 near = 1.0 - far;
    vec4 a = sunAround(corner);
    vec4 b = sunAround(corner + vec2(2.0, 0.0));
    vec4 c = sunAround(corner + vec2(0.0, 2.0));
    vec4 d = sunAround(corner + 2.0);
    vec4 rows = vec4(a.w, a.x, c.w, c.x) * near.x + vec4(a.z, a.y, c.z, c.y) + vec4(b.w, b.x, d.w, d.x)
        + vec4(b.z, b.y, d.z, d.y) * far.x;
    return dot(rows, vec4(near.y, 1.0, 1.0, far.y)) / 9.0;
#endif
}

#ifdef WATER
uniform vec3 eye;
uniform vec3 fogColour;
uniform float time;

#ifdef MIRROR
in vec4 seen;

// What stands on the banks, where it would be seen without waves; they shake it.
vec3 withBanks(vec3 water, vec2 shake)
{
    vec2 spot = seen.xy / seen.w * 0.5 + 0.5 + shake * 0.006;
    vec4 bank = texture(surfacePicture, vec2(spot.x, 1.0 - spot.y));
    return mix(water, bank.rgb, bank.a * 0.6);
}
#endif

// Two sets of waves bend each other, so that no pattern shows. Their crests catch the sun, and where the water is seen flat it
// mirrors the sky.
vec3 withWaves(vec3 water, float sun)
{
    vec2 spot = place.xz * vec2(0.62, 0.34);
    spot += 0.45 * vec2(sin(spot.y * 1.7 + time * 0.5), sin(spot.x * 1.3 - time * 0.4));
    spot += 0.22 * vec2(sin(spot.y * 3.7 - time * 0.7), sin(spot.x * 3.1 + time * 0.6));
    float wave = sin(spot.x * 3.3 + spot.y * 1.1 + time * 0.3) * sin(spot.y * 3.9 - spot.x * 0.8 - time * 0.5);
    // Lines along the crests, here and there.
    float crest = smoothstep(0.14, 0.0, abs(wave - 0.35)) * smoothstep(0.1, 0.9, sin(spot.x * 1.9 - spot.y * 2.3 + time * 0.2))
        * (0.3 + 0.7 * sun);
#ifdef MIRROR
    water = withBanks(water, vec2(wave, sin(spot.y * 5.0 + time)));
#endif
    float flatness = pow(1.0 - normalize(eye - place).y, 3.0);
    return mix(water * (0.97 + 0.07 * wave), fogColour, 0.03 + 0.55 * flatness) + 0.13 * crest;
}
#endif

void main()
{
    vec4 colour = inSun;
#ifdef LIT
    float sun = sunlight();
    colour.rgb = mix(inShade, colour.rgb, sun);
#endif
#ifdef WATER
    colour.rgb = withWaves(colour.rgb, sun);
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
